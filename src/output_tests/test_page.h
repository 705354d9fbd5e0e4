// The test of one device, from the entry until it is left. Each entry makes a new one, so that nothing of
// another device can be in it. No handler of a page waits, and its timers end with it.
#pragma once

#include <QObject>
#include <functional>

#include "bus/line/send.h"
#include "output_tests/page_table.h"
#include "ui/device_panel.h"

class ScrollBar;

class TestPage : public QObject {
 public:
  ~TestPage() override;

  // Before its device is given back, while something can still be sent.
  virtual void End() {}

  // Shows what is known now. Runs by itself after every frame that is heard, and every click.
  void Refresh();

  // Until the user goes elsewhere. What still waits then is taken back.
  Receipt Send(const Frame& frame);

  // A bar's handler gets the user's changes only, and gives the receipt of what it sent, if anything. That
  // frame is taken back when the next value comes: a held arrow is faster than the bus.
  ScrollBar& AddBar(const QString& name, int minimum, int maximum, std::function<Receipt(int)> changed);
  void OnClick(const QString& button, std::function<void()> clicked);

  void Say(const QString& text) { emit panel_.Said(text); }

  template <class Kind>
  Kind& Control(const QString& name) const {
    return *widget_->findChild<Kind*>(name);
  }

 protected:
  TestPage(DevicePanel& panel, const PageTable& table);

  virtual Screen Now(const Screen& before) const = 0;

  // The text stands, and the hourglass with it, until the other one ends the wait. That is said once.
  void SayWaiting(const QString& text);
  void SayReady(const QString& text);

  void OnStatusOf(Address unit, std::function<void()> arrived);

 private:
  DevicePanel& panel_;
  QWidget* const widget_;
  const Screen start_;
  std::optional<Screen> shown_;
  QList<Receipt> sent_;
  bool waiting_ = false;
};
