#include "platform/low_screen.h"

#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QVBoxLayout>

#include "platform/controls/control.h"

namespace {

constexpr int RoomForFrame = 32;
const QString ScrollAreaName = "scrolledWindow";

QScrollArea* MakeScrollArea(QWidget* window, QWidget* contents) {
  auto* scrolling = Named(ScrollAreaName, new QScrollArea(window));
  scrolling->setFocusPolicy(Qt::NoFocus);
  scrolling->setWidgetResizable(true);
  scrolling->setWidget(contents);
  return scrolling;
}

// Of a fixed size, or with controls that have their places: so the contents keep their size.
void ScrollAsItIs(QWidget* window) {
  const QSize size = window->minimumSize();
  auto* contents = new QWidget;
  contents->setFixedSize(size);
  if (QLayout* layout = window->layout()) contents->setLayout(layout);
  for (QWidget* control : window->findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
    if (control->isWindow()) continue;
    const bool hidden = control->isHidden();
    control->setParent(contents);
    control->setHidden(hidden);
  }
  QScrollArea* scrolling = MakeScrollArea(window, contents);
  scrolling->setFrameShape(QFrame::NoFrame);
  SetBackColor(scrolling->verticalScrollBar(), 0xF0F0F0);  // the window may be black
  const int room = window->screen()->availableSize().height() - RoomForFrame;
  window->setFixedSize(size.width() + scrolling->verticalScrollBar()->sizeHint().width(), room);
  scrolling->resize(window->size());
}

}  // namespace

void ScrollIfTooHigh(QWidget* window) {
  if (window->findChild<QScrollArea*>(ScrollAreaName)) return;
  QLayout* layout = window->layout();
  const bool keepsSize = !layout || window->minimumSize() == window->maximumSize();
  const QSize least = keepsSize ? window->minimumSize() : window->minimumSizeHint();
  if (least.height() + RoomForFrame <= window->screen()->availableSize().height()) return;
  if (keepsSize) return ScrollAsItIs(window);
  if (layout->sizeConstraint() == QLayout::SetFixedSize) return;
  QWidget* menuBar = layout->menuBar();
  layout->setMenuBar(nullptr);
  auto* contents = new QWidget;
  contents->setLayout(layout);

  auto* whole = new QVBoxLayout(window);
  whole->setContentsMargins({});
  whole->setMenuBar(menuBar);
  whole->addWidget(MakeScrollArea(window, contents));
  window->setMinimumSize(0, 0);
  window->setWindowState(Qt::WindowMaximized);
}

QWidget& Contents(QWidget& window) {
  const auto* scrolling = window.findChild<QScrollArea*>(ScrollAreaName);
  return scrolling ? *scrolling->widget() : window;
}
