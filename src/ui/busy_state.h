// Whether something goes on that the user mustn't cut short: the window stays open and some of its commands
// rest meanwhile.
#pragma once

#include <functional>

class BusyState {
 public:
  explicit BusyState(std::function<void()> changed) : changed_(std::move(changed)) {}
  operator bool() const { return locks_ > 0; }

 private:
  friend class BusyLock;
  void Count(int step) {
    const bool before = *this;
    locks_ += step;
    if (before != *this) changed_();
  }

  int locks_ = 0;
  std::function<void()> changed_;
};

// Holds the window busy as long as it exists, whichever way its owner is left.
class BusyLock {
 public:
  explicit BusyLock(BusyState& state) : state_(state) { state_.Count(1); }
  ~BusyLock() { state_.Count(-1); }
  BusyLock(const BusyLock&) = delete;
  BusyLock& operator=(const BusyLock&) = delete;

 private:
  BusyState& state_;
};
