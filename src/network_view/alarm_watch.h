// Watches the alarms that each unit keeps: notes when a new one was first seen, and marks units whose new
// alarms need someone.
#pragma once

#include <optional>

#include <QObject>

#include "core/shared_state.h"

class AlarmWatch : public QObject {
 public:
  AlarmWatch();

  // One look at the units. The first one remembers where a unit's ring stands, and only what comes later is
  // new. Some units must be asked, which takes time on the line: a look that lasts too long ends, and the
  // next one goes on behind the last unit.
  void Look();

 private:
  void Look(Address unit);
  void NoteNew(Address unit, int pointer);
  std::optional<int> ReadPointer(Address unit);
  std::optional<bool> NeedsAttention(Address unit, const QList<int>& places);

  enum { Unknown = 0, Outdated = -1 };  // the alarms were cleared, and the last status is older
  struct Ring {
    int read = Unknown;     // its pointer when its new pages were read last
    int seen = Unknown;     // and when it was seen last
    bool isMarked = false;  // for what was seen since, by the unit's own state
  };
  ToldByUnits<Ring> rings_;
  Address lastUnit_ = LastUnit;
};

// The places of a ring that were filled while its pointer went from one value to another, the newest first.
QList<int> NewAlarmPlaces(int earlierPointer, int pointer);
