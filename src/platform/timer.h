// A timer as the windows know it: an interval, enabled or not, and a handler that never runs inside itself.
#pragma once

#include <functional>
#include <memory>

#include "platform/clock.h"

class Timer {
 public:
  Timer(int interval, std::function<void()> tick);  // created switched off
  ~Timer();
  Timer(const Timer&) = delete;
  Timer& operator=(const Timer&) = delete;

  void SetInterval(int milliseconds);  // starts the period anew; 0 never ticks
  void SetEnabled(bool enabled);       // enabling a running timer changes nothing
  void Restart();                      // enabled, with a whole period before the next tick
  bool Enabled() const { return enabled_; }

 private:
  void Schedule(int distance);
  void OnDue();

  int interval_;
  bool enabled_ = false;
  bool running_ = false;  // the handler is on the stack
  bool missed_ = false;   // a tick fell due meanwhile
  Clock::AlarmId alarm_ = 0;
  std::function<void()> tick_;
  std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
};
