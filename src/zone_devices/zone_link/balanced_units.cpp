#include "zone_devices/zone_link/balanced_units.h"

#include <QMap>
#include <QSet>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/zone_commands.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "output_tests/expected_state.h"
#include "platform/clock.h"
#include "zone_devices/zone_link/forced_units.h"

namespace {

constexpr int TimeToObey = 9000;  // who says sooner that the dampers are held may not have got to it yet
constexpr int MostRepeats = 2;
constexpr int LastQuestions = 3;    // without an answer
constexpr int ZoneLinkItself = -1;  // beside the slots of the zones

struct Balancing {
  ZoneContact link = {};
  DamperMode mode = DamperMode::Normal;
  Receipt told = {};               // the last command to the dampers
  bool ends = false;               // by that one, or by somebody else's
  int repeats = 0;                 // of Normal
  QSet<int> free = {}, held = {};  // who has said so since
  Receipt lastQuestion = {};
  int silentTurns = 0;  // at the end of the program

  bool IsRelayed() const { return link.road == Road::ThroughUnit; }
  bool HadTimeToObey() const { return TellsOf(Clock::Milliseconds(), told, TimeToObey); }
};
QMap<Address, Balancing> balancing;

// Who can tell whether it is over.
QList<int> Witnesses(const Balancing& unit) {
  return unit.IsRelayed() ? QList<int>{ZoneLinkItself} : ZonesThatReport(unit.link.unit);
}

// The command is one for all zones, so the first that has heard it speaks for those that are polled later.
bool IsOver(const Balancing& unit) {
  return unit.ends && unit.told.Left() && unit.held.isEmpty() &&
         (!unit.free.isEmpty() || Witnesses(unit).isEmpty());
}

void Forget(Address unit) {
  balancing.remove(unit);
  ForgetForcedInputs(unit);
}

Frame QuestionToLink(const ZoneContact& link) {
  return FrameFor(link, GroupNetworkService, NetworkService::AskZoneLinkData);
}

Frame NextQuestion(const Balancing& unit) {
  if (unit.IsRelayed()) return QuestionToLink(unit.link);
  QList<int> zones = Witnesses(unit);
  zones.removeIf(
      [&](int slot) { return unit.held.isEmpty() ? unit.free.contains(slot) : !unit.held.contains(slot); });
  const int next = zones.isEmpty() ? 0 : zones[unit.silentTurns % zones.size()];
  return StatusQuestion(SensorInSlot(unit.link.unit, next));
}

void Ask(Balancing& unit) {
  if (unit.lastQuestion.Waits()) return;
  unit.lastQuestion = SendFrame(High, NextQuestion(unit));
  ++unit.silentTurns;
}

void Repeat(Balancing& unit, const ZoneLinkState& state) {
  if (++unit.repeats > MostRepeats) return;
  if (!unit.IsRelayed() && unit.free.isEmpty()) RepeatThermostatInputs(unit.link.unit);
  unit.told = SendFrame(High, DamperCommand(unit.link, DamperMode::Normal, state));
}

void Hear(Balancing& unit, int witness, bool isHeld, const ZoneLinkState& state = {}) {
  if (!unit.told.Left()) return;
  unit.silentTurns = 0;
  if (isHeld) {
    if (unit.ends && (!unit.HadTimeToObey() || unit.free.contains(witness))) return;
    unit.held.insert(witness);
    if (unit.ends) Repeat(unit, state);
    return;
  }
  unit.held.remove(witness);
  unit.ends |= unit.IsRelayed() && unit.HadTimeToObey();  // else the unit itself is still to be released
  if (unit.ends) unit.free.insert(witness);
  if (std::ranges::all_of(Witnesses(unit), [&](int each) { return unit.free.contains(each); }))
    Forget(unit.link.unit);
}

void OnFrame(const Frame& heard) {
  const auto unit = balancing.find(heard.sender);
  if (unit == balancing.end() || !unit->IsRelayed() || !IsAnswer(QuestionToLink(unit->link), heard)) return;
  ZoneLinkState state;
  StoreBytes(state, Unwrapped(heard).data);
  if (const auto mode = DamperModeIn(state)) Hear(*unit, ZoneLinkItself, *mode != DamperMode::Normal, state);
}

bool IsZoneHeld(Address unit, int slot, DamperMode mode) {
  const int reported = GetZoneModeCode(unit - 1, slot);
  return reported == ZoneModeFor(DamperMode::Minimum) || reported == ZoneModeFor(mode);
}

void OnZoneStatus(Address address, int zone) {
  const auto unit = balancing.find(address);
  if (unit == balancing.end()) return;
  const bool isHeld = IsZoneHeld(address, zone - 1, unit->mode);
  if (!unit->IsRelayed()) return Hear(*unit, zone - 1, isHeld);
  // Its zone link is to say so itself, which nobody asks once the window has closed.
  if (isHeld && unit->ends && unit->HadTimeToObey() && unit->repeats <= MostRepeats) Ask(*unit);
}

bool IsInDoubt(const Balancing& unit) {
  const qsizetype patience = std::max<qsizetype>(LastQuestions, Witnesses(unit).size());
  if (unit.told.Dropped() || unit.silentTurns > patience || unit.repeats > MostRepeats) return false;
  return unit.ends ? !IsOver(unit) : unit.IsRelayed() && unit.held.isEmpty();
}

void AwaitLastReports() {
  for (Balancing& unit : balancing) {
    unit.silentTurns = 0;
    if (!unit.ends) unit.held.clear();  // it may have been ended since, by another unit of the same zone link
  }
  const auto ask = [] {
    for (Balancing& unit : balancing)
      if (IsInDoubt(unit)) Ask(unit);
  };
  KeepAsking(ask, [] { return std::ranges::none_of(balancing, &IsInDoubt); });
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

void NoteBalancingBegun(const ZoneContact& link, DamperMode mode) {
  [[maybe_unused]] static const bool once = [] {
    QObject::connect(&OnBus(), &BusEvents::FrameHeard, &OnFrame);
    QObject::connect(&OnBus(), &BusEvents::ZoneStatusArrived, &OnZoneStatus);
    return true;
  }();
  AskAtEnd(&UnitsLeftInBalancing);
  // Units can share their zones' bus, or their zone link: repeating the Normal of one would end this.
  for (const Address other : balancing.keys()) {
    balancing[other].repeats = MostRepeats;
    if (IsOver(balancing[other])) Forget(other);
  }
  balancing[link.unit] = {.link = link, .mode = mode};
}

void NoteDampersTold(Address unit, DamperMode mode, const Receipt& command) {
  const auto known = balancing.find(unit);
  if (known == balancing.end()) return;
  const bool ends = mode == DamperMode::Normal;
  *known = {.link = known->link, .mode = ends ? known->mode : mode, .told = command, .ends = ends};
}

DamperMode ModeOfZones(Address unit) {
  const auto known = balancing.constFind(unit);
  if (known != balancing.constEnd())
    return known->ends && !known->held.isEmpty() ? known->mode : DamperMode::Normal;
  const bool isBalanced = std::ranges::any_of(
      PresentSlots(unit), [unit](int slot) { return IsZoneHeld(unit, slot, DamperMode::Minimum); });
  return isBalanced ? DamperMode::Minimum : DamperMode::Normal;
}
