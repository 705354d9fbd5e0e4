// A window that comes up: under a pointer that is still clicking, on a screen that is too low for it, or
// while a box waits for an answer.
#include <QApplication>
#include <QMessageBox>
#include <QMouseEvent>
#include <QPushButton>
#include <QScreen>
#include <QScrollArea>
#include <QVBoxLayout>
#include <QWindow>

#include "platform/low_screen.h"
#include "tests/platform/controls_support.h"

static void ClickAtTime(QWidget& control, int milliseconds) {
  const QPoint place = control.mapTo(control.window(), control.rect().center());
  for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
    QMouseEvent event(type, place, control.window()->mapToGlobal(place), Qt::LeftButton,
                      type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton, {});
    event.setTimestamp(milliseconds);
    QApplication::sendEvent(control.window()->windowHandle(), &event);
  }
}

TEST_F(ControlsTest, TheSecondHalfOfADoubleClickDoesNothingInTheWindowThatTheFirstHasOpened) {
  auto& opens = Show(new QPushButton(window));
  window = new Window("frmNext");
  auto& next = Show(new QPushButton(window));
  int time = 0;
  QObject::connect(&next, &QPushButton::clicked, [&] { heard.append(time); });
  ClickAtTime(opens, 5000);
  for (const int each : {5150, 5700, 5800}) ClickAtTime(next, time = each);
  EXPECT_EQ(heard, (QList<int>{5700, 5800}));
}

TEST_F(ControlsTest, AWindowScrollsOnlyWhereTheScreenIsTooLowForIt) {
  const int free = window->screen()->availableSize().height();
  for (const int height : {free - 100, free + 100}) {
    auto* tall = new Window("frmTall");
    auto* button = new QPushButton;
    button->setMinimumHeight(height);
    (new QVBoxLayout(tall))->addWidget(button);
    tall->Present();
    Elapse(10);
    EXPECT_LE(tall->height(), free);
    EXPECT_TRUE(button->isVisible());
    EXPECT_EQ(tall->findChild<QScrollArea*>() != nullptr, height > free);
  }
}

TEST_F(ControlsTest, AWindowOfAFixedSizeKeepsItsContentsAsTheyAreAndScrollsToo) {
  const int free = window->screen()->availableSize().height();
  for (const auto& [height, hasLayout] :
       {std::pair(free - 100, false), {free + 100, false}, {free + 100, true}}) {
    auto* tall = new Window("frmFixed");
    tall->setFixedSize(300, height);
    auto* lowest = new QPushButton(tall);
    lowest->setGeometry(10, height - 30, 80, 20);
    if (hasLayout) (new QVBoxLayout(tall))->addWidget(lowest, 0, Qt::AlignBottom);
    tall->Present();
    Elapse(10);
    EXPECT_LE(tall->height(), free);
    EXPECT_EQ(Contents(*tall).size(), QSize(300, height));
    EXPECT_GT(lowest->y(), height - 50);
    if (auto* scrolling = tall->findChild<QScrollArea*>()) scrolling->ensureWidgetVisible(lowest);
    EXPECT_FALSE(lowest->visibleRegion().isEmpty());
  }
}

TEST_F(ControlsTest, ABoxThatWaitsForAnAnswerStaysInFrontOfAWindowThatComesUp) {
  QMessageBox box;
  box.setWindowModality(Qt::ApplicationModal);
  box.show();
  (new Window("frmNext"))->Present();
  Elapse(10);
  EXPECT_EQ(QApplication::activeWindow(), &box);
}
