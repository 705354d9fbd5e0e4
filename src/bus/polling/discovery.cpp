#include "bus/polling/discovery.h"

#include "bus/bus_events.h"
#include "bus/polling/polling.h"
#include "bus/polling/search.h"
#include "bus/polling/unit_questions.h"
#include "bus/polling/zone_questions.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "platform/timer.h"

namespace {

constexpr int Period = 100;
constexpr double Creep = 0.09;  // percent in each period, while no unit is complete yet

double crept = 0;
int shownPercent = 0;

void ShowProgress(double percent) {
  const int shown = static_cast<int>(RoundHalfEven(std::min(percent, 100.0)));
  if (shown == shownPercent) return;
  shownPercent = shown;
  emit OnBus().ConnectProgress(shown);
}

bool AreZonesFound(Address unit) {
  const bool hasLeft = IsOffline(unit);  // since it was found
  if (hasLeft || ZoneDeviceIsSilent(unit) || IsNeverAskedForZones(unit)) return true;
  if (NetworkControllerMaster) return ZoneDeviceFlag[unit] == ZonesKnown;
  return ZonesOf(unit, AsAwaited) != Zones::Numbered || ZoneDeviceKind[unit] != ZonesUnknown;
}

bool IsNetworkComplete() {
  int units = 0;
  int complete = 0;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!IsPolled(unit)) continue;
    ++units;
    if (HasHadItsPolls(unit) || (PolledDataLevel(unit) > NothingKnown && AreZonesFound(unit))) ++complete;
  }
  const double percent = complete == 0 ? crept += Creep : 10 + 90.0 * complete / units;
  ShowProgress(std::max<double>(percent, shownPercent));
  return complete == units;
}

bool IsSingleUnitComplete() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!IsPolled(unit)) continue;
    if (HasHadItsPolls(unit)) return true;
    const int level = GetDataLevel(unit);
    if (level >= ShortStatusKnown) return AreZonesFound(unit);
    ShowProgress(level >= VersionKnown ? 75 : level == DeviceTypeKnown ? 50 : 25);
  }
  return false;
}

void OnTick() {
  if (SingleUnitSearchPending) return;
  if (!(SingleControllerMode ? IsSingleUnitComplete() : IsNetworkComplete())) return;
  ShowProgress(100);
  StopWatchingDiscovery();
  NetworkEstablished = true;
  emit OnBus().DiscoveryComplete();
}

Timer progress(Period, &OnTick);

}  // namespace

void WatchDiscovery() {
  if (progress.Enabled()) return;
  crept = shownPercent = 0;
  progress.SetEnabled(true);
}

void StopWatchingDiscovery() { progress.SetEnabled(false); }
