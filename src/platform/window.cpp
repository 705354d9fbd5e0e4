#include "platform/window.h"

#include <QApplication>
#include <QCloseEvent>
#include <QDialog>
#include <QMouseEvent>
#include <QScreen>
#include <QWindow>

#include "platform/clock.h"
#include "platform/low_screen.h"

namespace {

QList<Window*>& LoadedWindows() {
  static QList<Window*> windows;
  return windows;
}

WindowMark windowsLoaded = 0;
QList<QPointer<QWidget>> condemned;
bool deletionDue = false;

void DeleteCondemned() {
  deletionDue = false;
  if (!IsOutermostEventLoop()) {
    deletionDue = true;
    Clock::After(50, &DeleteCondemned);
    return;
  }
  for (const auto& widget : std::exchange(condemned, {})) delete widget.data();
}

// The first half of a double click may bring up another window, where the second would hit whatever lies
// under the pointer: the tab that puts a unit in test, for one.
class StrayClicks : public QObject {
  bool eventFilter(QObject* window, QEvent* event) override {
    if (event->type() != QEvent::MouseButtonPress && event->type() != QEvent::MouseButtonDblClick)
      return false;
    const quint64 time = static_cast<QMouseEvent*>(event)->timestamp();
    if (pressed_ && window != pressed_ && time - pressedAt_ < quint64(QApplication::doubleClickInterval()))
      return true;
    pressed_ = window;
    pressedAt_ = time;
    return false;
  }

  const QObject* pressed_ = nullptr;  // only compared: it may be gone
  quint64 pressedAt_ = 0;
};

}  // namespace

Window::Window(const QString& name) {
  setObjectName(name);
  connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* now) {
    if (now && now->window() == this) OnFocusMoved(now);
  });
}

void Window::Load() {
  if (state_ != State::NotLoaded) return;
  state_ = State::Loaded;
  loadedAt_ = windowsLoaded++;
  LoadedWindows().append(this);
  connect(this, &QObject::destroyed, [this] { LoadedWindows().removeAll(this); });
  OnLoad();
}

void Window::Present() {
  Load();
  if (state_ != State::Loaded || mustClose_) return;
  if (isMinimized()) showNormal();
  if (!isVisible()) ScrollIfTooHigh(this);
  // In the middle of the screen, unless the window or the user has put it elsewhere.
  if (!isVisible() && !testAttribute(Qt::WA_Moved)) {
    if (!testAttribute(Qt::WA_Resized)) adjustSize();
    const QRect free = screen()->availableGeometry();
    move(free.center() - rect().center());
  }
  show();
  static StrayClicks* const strayClicks = new StrayClicks;
  windowHandle()->installEventFilter(strayClicks);
  raise();
  activateWindow();
  // A box that waits for an answer would lie hidden behind this window, which does nothing until it has one.
  if (QWidget* box = QApplication::activeModalWidget(); box && box != this) {
    box->raise();
    box->activateWindow();
  }
}

void Window::PresentOver(QWidget* owner) {
  Load();
  setWindowModality(Qt::ApplicationModal);
  winId();  // makes the handle, by which the system keeps one window over the other
  windowHandle()->setTransientParent(owner->window()->windowHandle());
  Present();
}

bool Window::Unload() {
  if (state_ != State::Loaded) return state_ != State::NotLoaded;  // on its way already, or never loaded
  state_ = State::Unloading;
  if (!OnUnload() && !mustClose_) {
    state_ = State::Loaded;
    return false;
  }
  state_ = State::Unloaded;
  LoadedWindows().removeAll(this);
  hide();
  emit Unloaded();
  DeleteWhenIdle(this);
  return true;
}

void Window::closeEvent(QCloseEvent* event) {
  event->ignore();  // Unload hides and deletes the window itself
  Unload();
}

Window* FindWindow(const QString& name) {
  for (Window* window : LoadedWindows()) {
    if (window->objectName() == name && window->IsLoaded()) return window;
  }
  return nullptr;
}

void UnloadWindow(const QString& name) {
  if (Window* window = FindWindow(name)) window->Unload();
}

WindowMark MarkWindows() { return windowsLoaded; }

void DismissWindows(WindowMark since) {
  for (QWidget* widget : QApplication::topLevelWidgets()) {
    if (auto* dialog = qobject_cast<QDialog*>(widget); dialog && dialog->isVisible()) dialog->reject();
  }
  QList<QPointer<Window>> dismissed;
  for (Window* window : LoadedWindows()) {
    if (window->loadedAt_ >= since && !std::exchange(window->mustClose_, true)) dismissed.prepend(window);
  }
  for (const auto& window : dismissed) {
    if (window) window->OnDismissed();
  }
  for (const auto& window : dismissed) {
    if (window) window->Unload();
  }
}

void DeleteWhenIdle(QWidget* widget) {
  condemned.append(widget);
  if (deletionDue) return;
  deletionDue = true;
  Clock::After(0, &DeleteCondemned);
}
