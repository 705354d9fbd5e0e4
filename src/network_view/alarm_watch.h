// Watches the alarms that each unit keeps: notes when a new one was first seen, and marks units whose new
// alarms need someone.
#pragma once

#include <optional>

#include "core/shared_state.h"

class AlarmWatch {
 public:
  // Remembers where each unit's ring stands, so that only what comes later is new.
  void Begin();

  // One look at all units. Asks them where that is needed, and so waits.
  void Look();

  // The unit's alarms were cleared.
  void Forget(Address unit) { LastAlarmPointer_[unit] = 0; }

 private:
  void Look(Address unit);
  std::optional<int> ReadPointer(Address unit);
  std::optional<bool> NeedsAttention(Address unit, const QList<int>& places);

  PerUnit<int> LastAlarmPointer_;  // 0: not known yet
};

// The places of a ring that were filled while its pointer went from one value to another, the newest first.
QList<int> NewAlarmPlaces(int earlierPointer, int pointer);
