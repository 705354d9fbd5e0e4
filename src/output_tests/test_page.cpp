#include "output_tests/test_page.h"

#include <QAbstractButton>
#include <QLayout>

#include "bus/bus_events.h"
#include "output_tests/expected_state.h"
#include "platform/controls/scroll_bar.h"
#include "platform/window.h"

TestPage::TestPage(DevicePanel& panel, const PageTable& table)
    : panel_(panel), widget_(MakePage(table)), start_(StartOf(table)) {
  panel.layout()->addWidget(widget_);
  connect(&OnBus(), &BusEvents::FrameHeard, this, &TestPage::Refresh);
}

TestPage::~TestPage() {
  for (const Receipt& frame : sent_) Withdraw(frame);
  // A bar that is being dragged would tell of a change when it goes.
  for (QObject* control : widget_->findChildren<QObject*>()) control->disconnect(this);
  widget_->setParent(nullptr);
  DeleteWhenIdle(widget_);  // its drop-down menu may be open
}

void TestPage::Refresh() {
  ShowChanges(widget_, shown_, Now(shown_.value_or(start_)));
  widget_->show();
}

Receipt TestPage::Send(const Frame& frame) {
  sent_.removeIf([](const Receipt& earlier) { return !earlier.Waits(); });
  sent_.append(SendFrame(High, frame));
  return sent_.last();
}

ScrollBar& TestPage::AddBar(const QString& name, int minimum, int maximum,
                            std::function<Receipt(int)> changed) {
  auto& bar = Control<ScrollBar>(name);
  bar.SetRange(minimum, maximum);
  bar.SetSteps(1, 5);
  connect(&bar, &ScrollBar::Scrolled, this, &TestPage::Refresh);
  connect(&bar, &ScrollBar::Changed, this, [this, &bar, changed, last = Receipt()](int value) mutable {
    if (!bar.isEnabled()) return;  // in the middle of a drag, by a refresh
    if (const Receipt frame = changed(value)) Withdraw(std::exchange(last, frame));
    Refresh();
  });
  return bar;
}

void TestPage::OnClick(const QString& button, std::function<void()> clicked) {
  connect(&Control<QAbstractButton>(button), &QAbstractButton::clicked, this, [this, clicked] {
    clicked();
    Refresh();
  });
}

void TestPage::SayWaiting(const QString& text) {
  waiting_ = true;
  Say(text);
  emit panel_.HourglassKept(true);
}

void TestPage::SayReady(const QString& text) {
  if (!std::exchange(waiting_, false)) return;
  Say(text);
  emit panel_.HourglassKept(false);
}

void TestPage::OnStatusOf(Address unit, std::function<void()> arrived) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, [this, unit, arrived](const Frame& frame) {
    if (frame.sender != unit || !IsStoredStatus(frame)) return;
    arrived();
    Refresh();
  });
}
