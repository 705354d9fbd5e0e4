#include "orva/pending_resets.h"

#include "bus/unit_commands.h"
#include "core/orva_blocks.h"
#include "platform/clock.h"

QList<Address> PendingResets::Units() {
  QList<Address> units;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit)
    if (OrvaChanged[unit]) units.append(unit);
  return units;
}

bool PendingResets::SendInTurn(const QList<Address>& units, double seconds) {
  for (const Address unit : units) {
    inTurn_ = unit;
    const bool left = ResetController(unit).WaitUntilLeft();
    inTurn_ = 0;
    if (!left) return false;
    OrvaChanged[unit] = false;
    WaitSeconds(seconds);
  }
  return true;
}

void PendingResets::QueueAll() {
  for (const Address unit : Units())
    if (unit != inTurn_) ResetController(unit);
}
