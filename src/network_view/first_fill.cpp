#include "network_view/first_fill.h"

#include "bus/polling/polled_units.h"
#include "bus/polling/polling.h"
#include "bus/polling/unit_questions.h"
#include "bus/polling/zone_questions.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/zone_contact.h"

namespace {

constexpr int LongestWaitForBus = 60'000;  // some master may never lend it

// Whether the zones behind the unit are there, as far as its configuration says that there are any.
bool ZonesReported(Address unit) {
  const Zones zones = ZonesOf(unit, AsAwaited);
  if (zones == Zones::None) return true;
  const bool linked = zones == Zones::Numbered || OwnSensorOf(unit).road == Road::ThroughUnit;
  const int discovery = ZoneDeviceKind[unit];
  return ZonePolled[unit] && (!linked || discovery == ZonesKnown || discovery == ZonesPolled);
}

}  // namespace

FirstFill::Verdict FirstFill::Judge(Address unit, Verdict earlier) {
  if (!UnitPresent[unit] || HasHadItsPolls(unit)) return Done;
  if (HasFallenSilent(unit) || ZoneDeviceIsSilent(unit)) return Done;
  const int level = GetDataLevel(unit);
  if (level != ShortStatusKnown && level != StatusKnown) return Polled;
  if (IsNeverAskedForZones(unit)) return Done;
  if (!NetworkControllerMaster) return ZonesReported(unit) ? Done : Polled;
  if (ZoneDeviceFlag[unit] != ZonesKnown) return earlier;
  return ZonePolled[unit] ? Done : Polled;
}

bool FirstFill::IsComplete() {
  bool complete = true;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    verdicts_[unit] = Judge(unit, verdicts_[unit]);
    complete = complete && verdicts_[unit] != Polled;
  }
  if (IsPolling()) lastPolling_ = Clock::Milliseconds();
  return complete || Clock::Milliseconds() - lastPolling_ > LongestWaitForBus;
}
