// The window's record of the focus, and the keys that click a button.
#include <QApplication>
#include <QKeyEvent>
#include <QMenuBar>
#include <QPushButton>

#include "platform/window.h"

namespace {

// Qt moves the focus before it delivers the click that caused it. Eats that click, up to its release.
class ClickEater : public QObject {
 public:
  ClickEater() {
    qApp->installEventFilter(this);
    // A key moved the focus when no click follows at once.
    QMetaObject::invokeMethod(
        this,
        [this] {
          if (!eating_) delete this;
        },
        Qt::QueuedConnection);
  }

  bool eventFilter(QObject* object, QEvent* event) override {
    if (!object->isWidgetType()) return false;
    switch (event->type()) {
      case QEvent::MouseButtonPress:
      case QEvent::MouseButtonDblClick:
        if (eating_) break;  // the release went elsewhere, and this is another click
        eating_ = true;
        return true;
      case QEvent::MouseMove:
        return eating_;
      case QEvent::MouseButtonRelease:
        deleteLater();
        return std::exchange(eating_, false);
      default:
        return false;
    }
    deleteLater();
    return eating_ = false;
  }

 private:
  bool eating_ = false;
};

}  // namespace

void Window::OnValidate(QWidget* control, std::function<bool()> accepts) {
  validators_[control] = std::move(accepts);
}

void Window::OnFocusMoved(QWidget* control) {
  if (validating_ || control == focused_ || state_ != State::Loaded) return;
  if (qobject_cast<QMenuBar*>(control)) return;  // opening a menu leaves no control
  const QPointer<QWidget> entered = control;
  if (!focused_ || MayLeave(focused_)) focused_ = entered;
}

bool Window::MayLeave(QWidget* control) {
  const auto found = validators_.find(control);
  if (found == validators_.end()) return true;
  if (!control->isVisible() || !control->isEnabled()) return true;  // the focus could not come back
  const auto accepts = found->second;
  validating_ = true;
  const bool accepted = accepts();
  if (!accepted) {
    control->setFocus();
    new ClickEater;
  }
  validating_ = false;
  return accepted;
}

void Window::keyPressEvent(QKeyEvent* event) {
  QAbstractButton* button = nullptr;
  if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) {
    button = qobject_cast<QPushButton*>(focusWidget());
    if (!button) button = defaultButton_;
  } else if (event->key() == Qt::Key_Escape) {
    button = cancelButton_;
  }
  if (button && !button->isVisible())
    button = nullptr;  // what can't be clicked by mouse, no key clicks either
  button ? button->click() : QWidget::keyPressEvent(event);
}
