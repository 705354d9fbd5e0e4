#include "orva/pending_resets.h"

#include <QHash>
#include <algorithm>
#include <utility>

#include "bus/left_undone.h"
#include "bus/roll_call.h"
#include "bus/unit_commands.h"
#include "core/orva_blocks.h"
#include "platform/clock.h"

namespace {

// The program may end before anybody clears the flag of such a unit.
QHash<Address, Receipt> queued;
// Those of the running turn that didn't answer. The program may end before the box that names them.
QList<Address> offline;

QString UnitsWithoutReset() {
  QList<Address> units;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit)
    if (offline.contains(unit) || (OrvaChanged[unit] && !queued.value(unit).Left())) units << unit;
  if (units.isEmpty()) return {};
  return "These controllers have new parameters and still need a reset: " + ControllerNames(units) +
         ".\nConnect again and use Reset Controller on each of them.";
}

}  // namespace

PendingResets::PendingResets() { AskAtEnd(&UnitsWithoutReset); }

QList<Address> PendingResets::Units() {
  QList<Address> units;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit)
    if (OrvaChanged[unit]) units.append(unit);
  return units;
}

// They are asked beforehand, since not every caller waits until they have started.
bool PendingResets::SendInTurn(const QList<Address>& units, double seconds) {
  const Attendance attendance = CallControllers(units);
  offline = attendance.offline;
  const bool allLeft = std::ranges::all_of(units, [seconds](Address unit) {
    const Receipt reset = queued[unit] = ResetController(unit);
    const bool left = reset.WaitUntilLeft();
    queued.remove(unit);
    if (!left) return false;
    OrvaChanged[unit] = false;
    WaitSeconds(seconds);
    return true;
  });
  if (!std::exchange(offline, {}).isEmpty()) {
    SayLeftUndone(
        attendance.OfflineText() +
            " New parameters take effect only at a reset: use Reset Controller when contact is back.",
        "ORVA Parameters");
  }
  return allLeft && attendance.AllAnswered();
}

void PendingResets::QueueAll() {
  for (const Address unit : Units())
    if (!queued.contains(unit)) queued[unit] = ResetController(unit);
}
