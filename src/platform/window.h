// A window of the program: loaded once, shown and hidden, and unloaded, which it can refuse.
#pragma once

#include <QAbstractButton>
#include <QPointer>
#include <functional>
#include <map>

// Tells the windows that are loaded from now on from those before.
using WindowMark = int;
WindowMark MarkWindows();

// Closes the boxes and dialogs that are open, and the windows loaded since the mark, the newest first.
void DismissWindows(WindowMark since = 0);

class Window : public QWidget {
  Q_OBJECT

 public:
  // The name is the one that the whole program, its tests and its tools find the window by.
  explicit Window(const QString& name);

  // Makes the window ready without showing it. Runs once, however often it is called.
  void Load();
  // Loads it when needed and brings it up.
  void Present();
  // The same over another window; no other window takes input until this one is closed.
  void PresentOver(QWidget* owner);
  // False when the window refuses. One that is unloading already is left alone.
  bool Unload();

  bool IsLoaded() const { return state_ == State::Loaded; }
  // It is being dismissed: it can't refuse, asks nothing, and no longer comes up.
  bool MustClose() const { return mustClose_; }

  // The window keeps its own record of which control has the focus: this runs when another control of this
  // window takes over, not when another window or program does, nor when the window closes.
  // False keeps the focus where it is, and the click that would have taken it does nothing else.
  void OnValidate(QWidget* control, std::function<bool()> accepts);

  // What Enter and Escape click. Enter on a button clicks that one.
  void SetDefaultButton(QAbstractButton* button) { defaultButton_ = button; }
  void SetCancelButton(QAbstractButton* button) { cancelButton_ = button; }

 signals:
  void Unloaded();

 protected:
  virtual void OnLoad() {}
  // What a closing window must still do. False keeps it open.
  virtual bool OnUnload() { return true; }
  // Before any of the dismissed windows is unloaded; also when this one waits in its OnUnload already.
  virtual void OnDismissed() {}

  void closeEvent(QCloseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  friend void DismissWindows(WindowMark since);
  void OnFocusMoved(QWidget* control);
  bool MayLeave(QWidget* control);

  enum class State { NotLoaded, Loaded, Unloading, Unloaded };
  State state_ = State::NotLoaded;
  WindowMark loadedAt_ = 0;
  bool mustClose_ = false;

  std::map<QWidget*, std::function<bool()>> validators_;
  QPointer<QWidget> focused_;
  bool validating_ = false;
  QPointer<QAbstractButton> defaultButton_, cancelButton_;
};

// The loaded window with that name, or nothing. One that is unloading is not found.
Window* FindWindow(const QString& name);

// Unloads the window with that name; one that isn't loaded is skipped and not created.
void UnloadWindow(const QString& name);

// Deletes the widget from the outermost event loop, when none of its handlers can be on the stack.
void DeleteWhenIdle(QWidget* widget);

// The place of a window that exists only while it is loaded:
//   WindowSlot<NetworkView> networkView_;  networkView_.Open().Present();
template <class T>
class WindowSlot {
 public:
  // The window, created and loaded when there is none.
  template <class... Arguments>
  T& Open(Arguments&&... arguments) {
    if (!Get()) window_ = new T(std::forward<Arguments>(arguments)...);
    window_->Load();
    return *window_;
  }
  // The window while it is loaded, else nothing.
  T* Get() const { return window_ && window_->IsLoaded() ? window_.data() : nullptr; }

 private:
  QPointer<T> window_;
};
