// What an alarm looks like in the rest of a unit's status: an open switch, a locked compressor, a dead
// sensor.
#pragma once

#include "simulator/reported_bytes.h"

class AlarmSigns {
 public:
  // Before a unit does anything: takes back the signs of an alarm that is over.
  void TakeBackOld(ReportedBytes& status);
  // Behind all that it did: puts the signs of its alarm over it.
  void Show(ReportedBytes& status) const;

 private:
  int alarm_ = 0;
};
