#include "platform/controls/scroll_bar.h"

#include <QWheelEvent>
#include <algorithm>
#include <cstdlib>

namespace {

bool FitsSixteenBits(int number) { return number >= -32768 && number <= 32767; }

}  // namespace

ScrollBar::ScrollBar(Qt::Orientation orientation, QWidget* parent) : QScrollBar(orientation, parent) {
  setFocusPolicy(Qt::StrongFocus);
  setTracking(false);
  // As Qt sets it up, the left arrow key moves a lying bar to the right.
  if (orientation == Qt::Horizontal) setInvertedControls(false);
  QScrollBar::setRange(0, maximum_);
  connect(this, &QScrollBar::valueChanged, this, [this](int position) { emit Changed(ValueAt(position)); });
  connect(this, &QScrollBar::sliderMoved, this, [this](int position) { emit Scrolled(ValueAt(position)); });
}

int ScrollBar::ValueAt(int position) const {
  return maximum_ < minimum_ ? minimum_ - position : minimum_ + position;
}

int ScrollBar::Value() const { return ValueAt(sliderPosition()); }

bool ScrollBar::SetRange(int minimum, int maximum) {
  if (!FitsSixteenBits(minimum) || !FitsSixteenBits(maximum)) return false;
  const int before = Value();
  const int after = std::clamp(before, std::min(minimum, maximum), std::max(minimum, maximum));
  {
    const QSignalBlocker silent(this);  // the position changes with the range, the value perhaps not
    minimum_ = minimum;
    maximum_ = maximum;
    QScrollBar::setRange(0, std::abs(maximum - minimum));
    QScrollBar::setValue(std::abs(after - minimum));
  }
  if (after != before) emit Changed(after);
  return true;
}

bool ScrollBar::SetValue(int value) {
  if (value < std::min(minimum_, maximum_) || value > std::max(minimum_, maximum_)) return false;
  QScrollBar::setValue(std::abs(value - minimum_));
  return true;
}

bool ScrollBar::SetSteps(int small, int large) {
  if (small < 1 || large < 1 || !FitsSixteenBits(small) || !FitsSixteenBits(large)) return false;
  setSingleStep(small);
  setPageStep(large);
  return true;
}

void ScrollBar::wheelEvent(QWheelEvent* event) {
  hasFocus() ? QScrollBar::wheelEvent(event) : event->ignore();
}
