// A scroll bar whose range may run backwards, and that refuses a value outside it instead of bending it.
#pragma once

#include <QScrollBar>

class ScrollBar : public QScrollBar {
  Q_OBJECT

 public:
  explicit ScrollBar(Qt::Orientation orientation, QWidget* parent = nullptr);

  // All numbers are 16-bit. These give false, and change nothing, for a number that doesn't fit.
  // A value that a new range leaves outside moves to the nearer end.
  bool SetRange(int minimum, int maximum);
  bool SetMinimum(int minimum) { return SetRange(minimum, maximum_); }
  bool SetValue(int value);
  bool SetSteps(int small, int large);  // 1 to 32767

  int Minimum() const { return minimum_; }  // at the left or upper end
  int Maximum() const { return maximum_; }
  int Value() const;

 signals:
  void Changed(int value);   // when the bar is let go, for each step, and from code
  void Scrolled(int value);  // while it is dragged

 protected:
  void wheelEvent(QWheelEvent* event) override;

 private:
  // Qt's own range runs from 0 at the left or upper end.
  using QScrollBar::setMaximum;
  using QScrollBar::setMinimum;
  using QScrollBar::setRange;
  using QScrollBar::setValue;
  using QScrollBar::value;
  using QScrollBar::valueChanged;

  int ValueAt(int position) const;

  int minimum_ = 0;
  int maximum_ = 32767;
};
