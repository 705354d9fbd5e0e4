// A window of the program: loaded once, shown and hidden, and unloaded, which it can refuse.
#pragma once

#include <QPointer>
#include <QWidget>

class Window : public QWidget {
  Q_OBJECT

 public:
  // The name is the one that the whole program, its tests and its tools find the window by.
  explicit Window(const QString& name);

  // Makes the window ready without showing it. Runs once, however often it is called.
  void Load();
  // Loads it when needed and brings it up.
  void Present();
  // False when the window refuses. One that is unloading already is left alone.
  bool Unload();

  bool IsLoaded() const { return state_ == State::Loaded; }
  bool IsUnloading() const { return state_ == State::Unloading; }

 signals:
  void Unloaded();

 protected:
  virtual void OnLoad() {}
  // What a closing window must still do. False keeps it open.
  virtual bool OnUnload() { return true; }

  void closeEvent(QCloseEvent* event) override;

 private:
  enum class State { NotLoaded, Loaded, Unloading, Unloaded };
  State state_ = State::NotLoaded;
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
