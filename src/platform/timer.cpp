#include "platform/timer.h"

Timer::Timer(int interval, std::function<void()> tick) : interval_(interval), tick_(std::move(tick)) {}

Timer::~Timer() {
  *alive_ = false;
  Clock::Cancel(alarm_);
}

void Timer::Schedule(int distance) {
  Clock::Cancel(alarm_);
  missed_ = false;
  if (enabled_ && interval_ > 0) alarm_ = Clock::After(distance, [this] { OnDue(); });
}

void Timer::SetInterval(int milliseconds) {
  interval_ = milliseconds;
  Schedule(interval_);
}

void Timer::SetEnabled(bool enabled) {
  if (enabled == enabled_) return;
  enabled_ = enabled;
  Schedule(interval_);
}

void Timer::Restart() {
  enabled_ = true;
  Schedule(interval_);
}

void Timer::OnDue() {
  if (running_) {
    missed_ = true;
    return;
  }
  Schedule(interval_);
  running_ = true;
  const auto alive = alive_;
  const auto tick = tick_;  // the handler may delete the timer, and itself with it
  tick();
  if (!*alive) return;
  running_ = false;
  if (missed_) Schedule(0);
}
