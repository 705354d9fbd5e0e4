// Another master on the bus: it announces itself, and lends the bus to whoever asks.
#pragma once

#include <functional>

#include "bus/frame.h"
#include "platform/timer.h"

class BusMaster {
 public:
  BusMaster(Address address, std::function<void(const Frame&)> say);

  void Start();  // somebody has come to the bus
  void Stop() { announcements_.SetEnabled(false); }
  void Hear(const Frame& frame);
  void AnnounceSoon();  // whoever held the bus has stopped, because this master talked

 private:
  static constexpr int Period = 3000, FirstAfter = 1000, SoonAfter = 100;

  const Address address_;
  std::function<void(const Frame&)> say_;
  Timer announcements_;
};
