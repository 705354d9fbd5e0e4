#include "bus/line/receipt.h"

#include "platform/clock.h"

// A full queue empties in less on a quiet bus.
constexpr int LongestWait = 60'000;

bool Receipt::Waits() const {
  const auto givenUp = givenUp_.lock();
  return givenUp && !*givenUp;
}

bool Receipt::WaitUntilLeft() const {
  WaitUntil([this] { return !Waits(); }, LongestWait);
  if (const auto givenUp = givenUp_.lock()) *givenUp = true;
  return Left();
}

Receipt Receipt::Stub::Counterpart() const {
  Receipt receipt;
  receipt.givenUp_ = givenUp_;
  receipt.leftAt_ = leftAt_;
  return receipt;
}

void Receipt::Stub::Stamp() const { *leftAt_ = Clock::Milliseconds(); }
