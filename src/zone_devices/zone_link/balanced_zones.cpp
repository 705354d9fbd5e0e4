#include "zone_devices/zone_link/balanced_zones.h"

#include <QMap>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/roll_call.h"
#include "bus/zone_commands.h"
#include "core/unit_zones.h"
#include "output_tests/expected_state.h"
#include "platform/clock.h"
#include "zone_devices/zone_link/forced_units.h"

namespace {

enum class Zone {
  Free,      // not told by this tool: at its maximum all the same, it purges
  Told,      // and not heard since
  Held,      // as it reports in spite of Normal
  Released,  // as it has reported since Normal
};
PerUnit<PerZone<Zone>> zones;
QMap<Address, DamperMode> units;  // whose windows have told a mode: the last one of each

Receipt told;      // the last command
bool ends = true;  // by that one
int repeats = 0;   // of Normal

bool Owes(Zone zone) { return zone == Zone::Told || zone == Zone::Held; }

bool HasAny(Address unit, Zone state) {
  return std::ranges::any_of(ZonesThatReport(unit), [=](int slot) { return zones[unit][slot] == state; });
}

QList<ZoneContact> All(Zone state) {
  QList<ZoneContact> found;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    for (const int slot : ZonesThatReport(unit))
      if (zones[unit][slot] == state) found << SensorInSlot(unit, slot);
  }
  return found;
}

// The first zone that has heard Normal speaks for its unit, and for the zones that are polled later.
bool HasHeard(Address unit) {
  return HasAny(unit, Zone::Released) || !(HasAny(unit, Zone::Told) || HasAny(unit, Zone::Held));
}

bool IsOver(Address unit) {
  return units.value(unit, DamperMode::Maximum) == DamperMode::Normal && told.Left() && HasHeard(unit) &&
         !HasAny(unit, Zone::Held);
}

void Forget(Address unit) {
  units.remove(unit);
  ForgetForcedInputs(unit);
}

void ForgetWhatIsOver() {
  for (const Address unit : units.keys())
    if (IsOver(unit)) Forget(unit);
}

// All zones hear a command, also those that aren't known yet.
void BeginAnew() {
  ForgetWhatIsOver();
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    for (int slot = 0; slot < UnitsInBlock; ++slot) {
      Zone& zone = zones[unit][slot];
      const bool purges = !Owes(zone) && ReportedMode(unit, slot) == DamperMode::Maximum;
      zone = purges ? Zone::Free : Zone::Told;
    }
  }
}

// By somebody else, and Normal would end that too.
bool IsAnyHeldAgain(std::optional<Address> ofUnit = {}) {
  return std::ranges::any_of(All(Zone::Released), [=](const ZoneContact& zone) {
    return ofUnit.value_or(zone.unit) == zone.unit &&
           ReportedMode(zone.unit, zone.slot) != DamperMode::Normal;
  });
}

// Its neighbours tell whether somebody else holds a zone, and where it has none, all others.
bool IsHeldWithOthers(Address unit) {
  return HasAny(unit, Zone::Released) ? IsAnyHeldAgain(unit) : IsAnyHeldAgain();
}

void Repeat() {
  if (++repeats > MostRepeats) return;
  for (const Address unit : units.keys(DamperMode::Normal))
    if (!HasHeard(unit)) RepeatThermostatInputs(unit);
  told = SendFrame(High, DamperCommand({}, DamperMode::Normal, {}));
}

constexpr int TimeToAnswer = 3000;
Receipt askedAgain;
bool isNormalElsewhere = false;        // as a zone that was released has said since
int timesAsked = 0, lastAnswered = 0;  // the released zones

// Somebody else may have begun to hold them all. Those that were released tell that first: one of the same
// unit, and another in turn, since any of them can have died. Where all have, nobody tells.
void AskAgain(const ZoneContact& held) {
  const QList<ZoneContact> released = All(Zone::Released);
  isNormalElsewhere = timesAsked - lastAnswered >= released.size();
  QList<Frame> questions;
  if (const auto own = std::ranges::find(released, held.unit, &ZoneContact::unit); own != released.end())
    questions << StatusQuestion(*own);
  if (!released.isEmpty()) {
    const Frame next = StatusQuestion(released[timesAsked++ % released.size()]);
    if (!questions.contains(next)) questions << next;
  }
  for (const Frame& question : questions) SendFrame(High, question);
  askedAgain = SendFrame(High, StatusQuestion(held));
}

// Normal is repeated only right after a released zone has said that nobody holds it.
void OnHeld(const ZoneContact& zone) {
  if (askedAgain.Waits()) return;
  if (TellsOf(Clock::Milliseconds(), askedAgain, TimeToAnswer)) {
    AskAgain(zone);
  } else if (isNormalElsewhere && !IsAnyHeldAgain()) {
    Repeat();
  }
}

void OnZoneStatus(Address unit, int number) {
  Zone& zone = zones[unit][number - 1];
  const DamperMode mode = ReportedMode(unit, number - 1);
  if (zone == Zone::Released) {
    isNormalElsewhere |= mode == DamperMode::Normal;
    lastAnswered = timesAsked;
  }
  if (!ends || told.Waits() || !Owes(zone)) return;
  if (mode == DamperMode::Normal) {
    if (std::exchange(zone, Zone::Released) == Zone::Held) repeats = 0;
    if (IsOver(unit) && !HasAny(unit, Zone::Told)) Forget(unit);
  } else if (IsHeldWithOthers(unit)) {
    zone = Zone::Told;
  } else if (HadTimeToObey(told)) {
    zone = Zone::Held;
    OnHeld(SensorInSlot(unit, number - 1));
  }
}

QList<Frame> LastQuestion(int turn) {
  if (!ends || IsAnyHeldAgain()) return {};
  QList<ZoneContact> inDoubt;
  if (repeats <= MostRepeats) inDoubt = All(Zone::Held);
  for (const ZoneContact& zone : All(Zone::Told))
    if (units.contains(zone.unit) && !HasHeard(zone.unit)) inDoubt << zone;
  if (inDoubt.isEmpty()) return {};
  return {StatusQuestion(inDoubt[turn % inDoubt.size()])};
}

// One of those that haven't been polled since may have missed Normal, and to ask them all would take long.
constexpr int LongestSweep = 600'000;
bool WereAllPolledSince() {
  return All(Zone::Told).isEmpty() || TellsOf(Clock::Milliseconds(), told, LongestSweep);
}

}  // namespace

void NoteZonesTold(Address unit, DamperMode mode, const Receipt& command) {
  [[maybe_unused]] static const auto once =
      QObject::connect(&OnBus(), &BusEvents::ZoneStatusArrived, &OnZoneStatus);
  const bool hadEnded = std::exchange(ends, mode == DamperMode::Normal);
  if (hadEnded && ends && !units.contains(unit)) return;
  BeginAnew();
  units[unit] = mode;
  told = command;
  repeats = 0;
}

void NoteZonesLeft(Address unit, DamperMode mode) {
  for (PerZone<Zone>& each : zones) std::ranges::fill(each, Zone::Told);
  NoteZonesTold(unit, mode);
}

DamperMode ModeOfZones(Address unit) {
  DamperMode mode = DamperMode::Normal;
  for (const int slot : PresentSlots(unit)) {
    const Zone zone = zones[unit][slot];
    const DamperMode reported = ReportedMode(unit, slot);
    const bool isBelieved = ends && zone == Zone::Told;  // to have obeyed
    const bool purges = !Owes(zone) && reported == DamperMode::Maximum;
    if (!isBelieved && !purges) mode = std::max(mode, reported);
  }
  return mode;
}

QList<Address> UnitsWithHeldZones() {
  if (MayAskDevices()) KeepAsking(&LastQuestion);
  if (ends && MayAskDevices() && !WereAllPolledSince()) {
    if (const QList<ZoneContact> released = All(Zone::Released); !released.isEmpty())
      CallDevice(StatusQuestion(released.first()));  // somebody else may have begun to hold them
    if (!IsAnyHeldAgain()) SendFrame(High, DamperCommand({}, DamperMode::Normal, {}));
  }
  ForgetWhatIsOver();
  for (const ZoneContact& zone : All(Zone::Held)) units.insert(zone.unit, {});
  zones = {};  // from now on nothing is repeated
  return std::exchange(units, {}).keys();
}
