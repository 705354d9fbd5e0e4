#include "zone_devices/zone_link/balanced_units.h"

#include <QMap>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/questions.h"
#include "bus/zone_commands.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "output_tests/expected_state.h"
#include "platform/clock.h"
#include "zone_devices/zone_link/forced_units.h"

namespace {

constexpr int TimeToObey = 9000;  // who says sooner that the dampers are held may not have got to it yet
constexpr int MostRepeats = 2;
constexpr int ZoneLinkItself = -1;  // among witnesses; the others are zones, by their slots

struct Balancing {
  ZoneContact link = {};
  bool toMaximum = false;               // at some time: else a zone that purges does so by itself
  Receipt told = {};                    // the last command to the dampers
  bool ends = false;                    // by that one, or by somebody else's
  QMap<int, DamperMode> reported = {};  // by each witness since then
  int repeats = 0;                      // of Normal

  bool IsRelayed() const { return link.road == Road::ThroughUnit; }
  bool HadTimeToObey() const { return TellsOf(Clock::Milliseconds(), told, TimeToObey); }
  DamperMode HeldIn() const { return std::ranges::max(reported.values() << DamperMode::Normal); }
  bool IsHeld() const { return HeldIn() != DamperMode::Normal; }
};
QMap<Address, Balancing> balancing;

// Who is told the mode, and reports it.
QList<int> Witnesses(const Balancing& unit) {
  return unit.IsRelayed() ? QList<int>{ZoneLinkItself} : ZonesThatReport(unit.link.unit);
}

// The command is one for all zones, so the first that has heard it speaks for those that are polled later.
bool IsOver(const Balancing& unit) {
  const bool isKnown = !unit.reported.isEmpty() || (unit.told.Left() && Witnesses(unit).isEmpty());
  return unit.ends && isKnown && !unit.IsHeld();
}

void Forget(Address unit) {
  balancing.remove(unit);
  ForgetForcedInputs(unit);
}

// Units can share their zones' bus, or their zone link: the Normal of one would end the balancing of another.
bool MayRepeat(const Balancing& unit) {
  return unit.repeats <= MostRepeats && std::ranges::all_of(balancing, &Balancing::ends);
}

void Repeat(Balancing& unit, const ZoneLinkState& state) {
  if (!MayRepeat(unit) || ++unit.repeats > MostRepeats) return;
  if (!unit.reported.values().contains(DamperMode::Normal)) RepeatThermostatInputs(unit.link.unit);
  unit.told = SendFrame(High, DamperCommand(unit.link, DamperMode::Normal, state));
}

void Hear(Balancing& unit, int witness, DamperMode mode, const ZoneLinkState& state = {}) {
  const bool isHeld = mode != DamperMode::Normal;
  if (unit.told.Waits() || (unit.ends && isHeld && !unit.HadTimeToObey())) return;
  unit.reported[witness] = mode;
  unit.ends |= !isHeld && unit.IsRelayed() && unit.HadTimeToObey();  // else the unit itself is still forced
  if (unit.ends && isHeld) return Repeat(unit, state);
  const auto hasReported = [&](int each) { return unit.reported.contains(each); };
  if (IsOver(unit) && std::ranges::all_of(Witnesses(unit), hasReported)) Forget(unit.link.unit);
}

void OnFrame(const Frame& heard) {
  const auto unit = balancing.find(heard.sender);
  if (unit == balancing.end() || !unit->IsRelayed() || !IsAnswer(StateQuestion(unit->link), heard)) return;
  ZoneLinkState state;
  StoreBytes(state, Unwrapped(heard).data);
  if (const auto mode = DamperModeIn(state)) Hear(*unit, ZoneLinkItself, *mode, state);
}

DamperMode ModeOfZone(Address unit, int slot, bool toMaximum) {
  const int reported = GetZoneModeCode(unit, slot);
  if (reported == ZoneModeFor(DamperMode::Minimum)) return DamperMode::Minimum;
  return toMaximum && reported == ZoneModeFor(DamperMode::Maximum) ? DamperMode::Maximum : DamperMode::Normal;
}

void OnZoneStatus(Address address, int zone) {
  const auto unit = balancing.find(address);
  if (unit == balancing.end()) return;
  const DamperMode mode = ModeOfZone(address, zone - 1, unit->toMaximum);
  if (!unit->IsRelayed()) return Hear(*unit, zone - 1, mode);
  // Its zone link is to say so itself, which nobody asks once the window has closed.
  const bool isLost = mode != DamperMode::Normal && unit->ends && unit->HadTimeToObey();
  if (isLost && MayRepeat(*unit)) AskState(unit->link);
}

bool IsInDoubt(const Balancing& unit) {
  if (!unit.ends) return unit.IsRelayed() && !unit.IsHeld();
  return unit.IsHeld() ? MayRepeat(unit) : unit.reported.isEmpty() && !Witnesses(unit).isEmpty();
}

Frame LastQuestion(const Balancing& unit, int turn) {
  if (unit.IsRelayed()) return StateQuestion(unit.link);
  const QList<int> zones = unit.IsHeld() ? unit.reported.keys(unit.HeldIn()) : Witnesses(unit);
  return StatusQuestion(SensorInSlot(unit.link.unit, zones[turn % zones.size()]));
}

void AwaitLastReports() {
  for (Balancing& unit : balancing)
    if (!unit.ends) unit.reported.clear();  // it may have been ended since, by another unit of the same link
  KeepAsking([](int turn) {
    QList<Frame> questions;
    for (const Balancing& unit : balancing)
      if (IsInDoubt(unit)) questions << LastQuestion(unit, turn);
    return questions;
  });
}

QString UnitsLeftInBalancing() {
  if (MayAskDevices()) AwaitLastReports();
  for (const Address unit : balancing.keys())
    if (IsOver(balancing[unit])) Forget(unit);
  const QList<Address> left = std::exchange(balancing, {}).keys();
  if (left.isEmpty()) return {};
  return "Air balancing may still be in force: " + ControllerNames(left) +
         ".\nTo end it, connect again and click Normal on the zone link's Air Balancing tab.";
}

}  // namespace

void NoteDampersTold(const ZoneContact& link, DamperMode mode, const Receipt& command) {
  [[maybe_unused]] static const bool once = [] {
    QObject::connect(&OnBus(), &BusEvents::FrameHeard, &OnFrame);
    QObject::connect(&OnBus(), &BusEvents::ZoneStatusArrived, &OnZoneStatus);
    return true;
  }();
  AskAtEnd(&UnitsLeftInBalancing);
  const bool ends = mode == DamperMode::Normal;
  if (ends && !balancing.contains(link.unit)) return;
  Balancing& unit = balancing[link.unit];
  const bool toMaximum = unit.toMaximum || mode == DamperMode::Maximum;
  unit = {.link = link, .toMaximum = toMaximum, .told = command, .ends = ends};
}

DamperMode ModeOfZones(Address unit) {
  if (const auto known = balancing.constFind(unit); known != balancing.constEnd()) return known->HeldIn();
  const bool isBalanced = std::ranges::any_of(
      PresentSlots(unit), [unit](int slot) { return ModeOfZone(unit, slot, false) == DamperMode::Minimum; });
  return isBalanced ? DamperMode::Minimum : DamperMode::Normal;
}
