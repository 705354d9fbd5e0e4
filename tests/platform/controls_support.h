// A window on the screen, in which a test shows one control after another.
#pragma once

#include <QWheelEvent>

#include "tests/support/support.h"

class ControlsTest : public ToolTest {
 protected:
  template <class Control>
  Control& Show(Control* control) {
    control->resize(300, 200);
    window->resize(400, 300);
    window->Present();
    control->show();
    Elapse(10);
    return *control;
  }

  // Turns the wheel over a control, from a mouse that never clicked it.
  static void Wheel(QWidget& control) {
    QWheelEvent event(QPointF(5, 5), control.mapToGlobal(QPointF(5, 5)), {}, {0, -120}, Qt::NoButton, {},
                      Qt::NoScrollPhase, false);
    QApplication::sendEvent(&control, &event);
  }

  Window* window = new Window("frmTest");
  QList<int> heard;
};
