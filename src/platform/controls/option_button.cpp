#include "platform/controls/option_button.h"

OptionButton::OptionButton(const QString& text, QWidget* parent) : QRadioButton(text, parent) {
  connect(this, &QRadioButton::toggled, this, [this](bool on) {
    if (on) emit Chosen();
  });
}

void OptionButton::SetChosen(bool chosen) {
  setAutoExclusive(chosen);
  setChecked(chosen);
  setAutoExclusive(true);
}
