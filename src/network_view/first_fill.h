// Tells when every unit of a new connection has reported, with the zones behind it, or has had its chance.
#pragma once

#include "core/byte_tables.h"

class FirstFill {
 public:
  // Judges each unit anew; true when none is still being polled for the first time.
  bool IsComplete();

 private:
  enum Verdict { NotJudged, Polled, Done };
  static Verdict Judge(Address unit, Verdict earlier);
  PerUnit<Verdict> verdicts_;
};
