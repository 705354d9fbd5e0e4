// Another master on the bus: it announces itself, and lends the bus to whoever asks.
#pragma once

#include <functional>

#include "bus/line/frame.h"
#include "platform/timer.h"

class BusMaster {
 public:
  BusMaster(Address address, std::function<void(const Frame&)> say);

  void Start();  // somebody has come to the bus
  void Stop() { announcements_.SetEnabled(false); }
  void Hear(const Frame& frame);
  void AnnounceSoon();  // whoever held the bus has stopped, because this master talked

  std::function<void()> asksBefore = [] {};  // each announcement

 private:
  static constexpr int FirstAfter = 1000, SoonAfter = 100;

  // From 3 to 5 s and never regular, or the same part of the tool's sweep would always be cut off.
  int NextPeriod() { return period_ = 3000 + (period_ * 7 + 313) % 2000; }

  const Address address_;
  std::function<void(const Frame&)> say_;
  int period_ = 0;
  Timer announcements_;
};
