#include "diagnostic/display_contrast.h"

#include <QApplication>
#include <QFrame>
#include <QGroupBox>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "ui/screen.h"

namespace {

// What keeps a colour of its own in both schemes.
const struct {
  const char* control;
  std::optional<Color> fore;
  std::optional<Color> back;
} OwnColours[] = {
    {"lblError(3)", {}, White}, {"lblError(5)", {}, White}, {"lstErrors", {}, White},
    {"ORVAList", {}, White},    {"lblscroll(12)", Red, {}}, {"lblscroll(13)", Red, {}},
};

void SetStatusContrast(QWidget* window, Color fore, Color back) {
  StatusForeColor = fore;
  for (Label* label : window->findChildren<Label*>()) {
    // Blue and red say something.
    if (ForeColor(label) != Blue && ForeColor(label) != Red) SetForeColor(label, fore);
  }
  for (QGroupBox* frame : window->findChildren<QGroupBox*>()) SetBackColor(frame, back);
  if (auto* message = window->findChild<Label*>("lblmsg")) SetBackColor(message, back);
  for (const auto& row : OwnColours) {
    auto* control = window->findChild<QWidget*>(row.control);
    if (!control) continue;
    if (row.fore) SetForeColor(control, *row.fore);
    if (row.back) SetBackColor(control, *row.back);
  }
}

}  // namespace

void ShowHighContrast(QWidget* window) { SetStatusContrast(window, Black, White); }

void ShowRegularContrast(QWidget* window) {
  SetStatusContrast(window, Black, ToColor(QApplication::palette().color(QPalette::Button)));
}
