#include "platform/controls/resting.h"

#include <QPointer>
#include <QVariant>

#include "platform/controls/control.h"

void SetResting(QWidget* control, bool resting) {
  constexpr char HadFocus[] = "hadFocus";
  if (IsEnabled(control) != resting) return;
  QWidget* window = control->window();
  const QPointer<QWidget> focused = window->focusWidget();
  control->setEnabled(!resting);
  if (resting) {
    const bool lost = focused && control->isAncestorOf(focused);
    control->setProperty(HadFocus, lost ? QVariant::fromValue(focused) : QVariant());
    if (lost) window->setFocus();
  } else if (const auto before = control->property(HadFocus).value<QPointer<QWidget>>()) {
    if (focused == window && before->isVisible()) before->setFocus();
  }
}
