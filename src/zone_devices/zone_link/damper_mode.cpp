#include "zone_devices/zone_link/damper_mode.h"

#include "bus/zone_commands.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "output_tests/expected_state.h"
#include "platform/clock.h"

namespace {

constexpr int TimeToObey = 9000;
constexpr Address AllZones = FirstZoneDevice - 1;

// Where the zone link's state tells how its two inputs and two relays are being tested.
constexpr int TestModeBytes[] = {1, 3, 5, 7};

}  // namespace

QList<int> ZonesThatReport(Address unit) {
  QList<int> zones = PresentSlots(unit);
  zones.removeIf([unit](int slot) { return !HasZoneReported(unit, slot); });
  return zones;
}

DamperMode ReportedMode(Address unit, int slot) {
  const int reported = GetZoneModeCode(unit, slot);
  if (reported == ZoneModeFor(DamperMode::Minimum)) return DamperMode::Minimum;
  return reported == ZoneModeFor(DamperMode::Maximum) ? DamperMode::Maximum : DamperMode::Normal;
}

bool HadTimeToObey(const Receipt& command) { return TellsOf(Clock::Milliseconds(), command, TimeToObey); }

Frame StateQuestion(const ZoneContact& link) {
  return FrameFor(link, GroupNetworkService, NetworkService::AskZoneLinkData);
}

void AskState(const ZoneContact& link) {
  if (!IsWaiting(High, StateQuestion(link))) SendFrame(High, StateQuestion(link));
}

Frame DamperCommand(const ZoneContact& link, DamperMode mode, const ZoneLinkState& state) {
  if (link.road == Road::Straight) return {AllZones, GroupSystemMode, ZoneModeFor(mode)};
  QByteArray data(1, static_cast<char>(mode));
  for (const int byte : TestModeBytes) data += static_cast<char>(state[byte]);
  return FrameFor(link, GroupNetworkService, NetworkService::SetZoneLinkModes, data);
}
