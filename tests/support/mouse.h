// The mouse as the window system reports it: Qt itself finds the control, and tells a double click from two.
#pragma once

#include <QTest>
#include <QWidget>

class Mouse {
 public:
  explicit Mouse(QWidget& control) : control_(control), window_(control.window()->windowHandle()) {}

  // Places are those within the control.
  void Click(QPoint place, Qt::MouseButton button, Qt::KeyboardModifiers keys = {}) {
    QTest::mouseClick(window_, button, keys, InWindow(place));
  }
  void DoubleClick(QPoint place) { QTest::mouseDClick(window_, Qt::LeftButton, {}, InWindow(place)); }
  void DoubleClick() { DoubleClick(control_.rect().center()); }
  void Drag(QPoint from, QPoint to) {
    QTest::mousePress(window_, Qt::LeftButton, {}, InWindow(from));
    QTest::mouseMove(window_, InWindow((from + to) / 2));
    QTest::mouseMove(window_, InWindow(to));
    QTest::mouseRelease(window_, Qt::LeftButton, {}, InWindow(to));
  }

 private:
  QPoint InWindow(QPoint place) const { return control_.mapTo(control_.window(), place); }

  QWidget& control_;
  QWindow* window_;
};
