// The one answer that the window waits for. A later wait takes the place of an earlier one, whose end then
// means nothing any more.
#pragma once

#include "platform/timer.h"

class ReplyWait {
 public:
  ReplyWait(std::function<void()> changed, std::function<void()> gaveUp)
      : changed_(std::move(changed)), tmrNoResponse_(10'000, [this, gaveUp = std::move(gaveUp)] {
          End(asker_);
          gaveUp();
        }) {}

  void Begin(const void* asker) {
    asker_ = asker;
    tmrNoResponse_.Restart();
    changed_();
  }
  void End(const void* asker) {
    if (!asker_ || asker != asker_) return;
    asker_ = nullptr;
    tmrNoResponse_.SetEnabled(false);
    changed_();
  }
  operator bool() const { return asker_; }

 private:
  std::function<void()> changed_;
  const void* asker_ = nullptr;
  Timer tmrNoResponse_;
};
