// Whether something goes on that mustn't be disturbed, and what changes when it begins and ends. Several can
// hold it at a time: it ends with the last of them.
#pragma once

#include <functional>

class BusyState {
 public:
  explicit BusyState(std::function<void()> changed) : changed_(std::move(changed)) {}
  operator bool() const { return holders_ > 0; }

  void Hold() { Count(1); }
  void Release() { Count(-1); }

 private:
  void Count(int step) {
    const bool before = *this;
    holders_ += step;
    if (before != *this) changed_();
  }

  int holders_ = 0;
  std::function<void()> changed_;
};

// Holds it as long as it exists, whichever way its owner is left.
class BusyLock {
 public:
  explicit BusyLock(BusyState& state) : state_(state) { state_.Hold(); }
  ~BusyLock() { state_.Release(); }
  BusyLock(const BusyLock&) = delete;
  BusyLock& operator=(const BusyLock&) = delete;

 private:
  BusyState& state_;
};
