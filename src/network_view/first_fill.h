// Tells when every unit of a new connection has reported, with the zones behind it, or has had its chance.
#pragma once

#include "core/byte_tables.h"
#include "platform/clock.h"

class FirstFill {
 public:
  // Judges each unit anew; true when none is still being polled for the first time, or polling stands still.
  bool IsComplete();

 private:
  enum Verdict { NotJudged, Polled, Done };
  static Verdict Judge(Address unit, Verdict earlier);
  PerUnit<Verdict> verdicts_;
  qint64 lastPolling_ = Clock::Milliseconds();
};
