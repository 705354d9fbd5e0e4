// New parameters take effect at a reset. This sends it to the units that are flagged in OrvaChanged, and
// clears a unit's flag when its reset has left. Those that never get theirs are named at the end.
#pragma once

#include <QList>

#include "core/address.h"

class PendingResets {
 public:
  PendingResets();

  static QList<Address> Units();

  // Each unit's turn comes so long after the reset before has left. False at the first one that doesn't
  // leave, and when a unit hasn't answered. Those that are offline are named in a box.
  bool SendInTurn(const QList<Address>& units, double seconds);

  // For the end of the program, which may come in the middle of a turn: no unit is reset twice.
  void QueueAll();
};
