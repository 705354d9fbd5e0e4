#include "zone_devices/zone_link/forced_units.h"

#include <QMap>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "phone_book/current_network.h"
#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

constexpr int ForcedInputs = IsOccupied.mask | IsGInputOn.mask;
constexpr int LookAgain = 50;

struct Record {
  int SavedThermostatInputs = 0;
  DamperMode mode = DamperMode::Normal;
  Receipt sent;
  bool statusIsForced = false;
  bool keptIsRead = false;
};

int InputsInStatus(Address unit) { return GetStatusByteChecked(unit, IsOccupied.byte); }

// A status that comes after Normal may have been on its way already, and the unit may have missed the
// command.
bool IsSeenReleased(Address unit, const Record& record) {
  return record.mode == DamperMode::Normal && record.sent.Left() && InputsInStatus(unit) != ForcedInputs;
}

class Records : public QObject {
 public:
  Records() {
    connect(&OnBus(), &BusEvents::StatusArrived, this, [this](Address unit) {
      if (IsSeenReleased(unit, of[unit])) of[unit].statusIsForced = false;
    });
  }
  PerUnit<Record> of;
};

Record& RecordOf(Address unit) {
  static Records records;
  return records.of[unit];
}

// The setting has an entry "unit:mode:inputs" for each unit that is forced, with blanks between them.
// Networks without a name share one setting, and the first of them that gets a name takes it along. So their
// entries end with a "?": they may be about another site.
QStringList KeptEntries() {
  return ReadSetting(BalancingSetting(NetworkName)).toString().split(' ', Qt::SkipEmptyParts);
}

void Keep(Address unit, DamperMode mode, int inputs = 0) {
  const QStringList before = KeptEntries();
  QStringList entries = before;
  entries.removeIf([unit](const QString& entry) { return entry.section(':', 0, 0).toInt() == unit; });
  const char* doubt = BalancingSetting(NetworkName) == BalancingSetting({}) ? ":?" : "";
  if (mode != DamperMode::Normal)
    entries << QString("%1:%2:%3%4").arg(unit).arg(static_cast<int>(mode)).arg(inputs).arg(doubt);
  if (entries == before || WriteSetting(BalancingSetting(NetworkName), entries.join(' '))) return;
  const QString result = mode == DamperMode::Normal
                             ? "After a new start, controller %1 will seem to be in air balancing still."
                             : "Click Normal before Zelvo ends, or the thermostat inputs that controller %1 "
                               "had before air balancing may be lost.";
  PostMessageBox("The settings could not be saved. Is the disk full?\n" + result.arg(unit),
                 "ZL ORVA & Air Balancing", MessageIcon::Error);
}

// The zones tell, when they run in another mode.
bool IsOfAnotherSite(Address unit, DamperMode mode) {
  QList<int> reported = PresentSlots(unit);
  reported.removeIf([unit](int slot) { return !HasZoneReported(unit - 1, slot); });
  return !reported.isEmpty() && std::ranges::none_of(reported, [=](int slot) {
    return GetZoneModeCode(unit - 1, slot) == ZoneModeFor(mode);
  });
}

// A unit that doesn't run as it was forced to has been reset or released since: its inputs are its own.
void TakeKept(Address unit, Record& record) {
  for (const QString& entry : KeptEntries()) {
    const auto field = [&](int place) { return entry.section(':', place, place).toInt(); };
    const auto mode = static_cast<DamperMode>(field(1));
    if (field(0) != unit || (mode != DamperMode::Minimum && mode != DamperMode::Maximum)) continue;
    if (entry.endsWith('?') && IsOfAnotherSite(unit, mode)) continue;
    record.mode = mode;
    record.SavedThermostatInputs = field(2);
    record.statusIsForced = (InputsInStatus(unit) & ForcedInputs) == ForcedInputs;
    NoteBalancingBegun(unit);
  }
}

QMap<Address, Receipt> balancing;  // with the Normal that is on its way to the zones, if one is

void ForgetWhenLeft(Address unit) {
  const Receipt normal = balancing.value(unit);
  if (normal.Waits()) Clock::After(LookAgain, [unit] { ForgetWhenLeft(unit); });
  if (!normal.Left()) return;
  balancing.remove(unit);
  Keep(unit, DamperMode::Normal);
}

QString UnitsLeftInBalancing() {
  for (const Address unit : balancing.keys()) ForgetWhenLeft(unit);
  if (balancing.isEmpty()) return {};
  return "Air balancing may still be in force: " + ControllerNames(balancing.keys()) +
         ".\nTo end it, connect again and click Normal on the zone link's Air Balancing tab.";
}

}  // namespace

void NoteBalancingBegun(Address unit) {
  balancing[unit] = {};
  AskAtEnd(&UnitsLeftInBalancing);
}

void NoteBalancingEnds(Address unit, const Receipt& normal) {
  if (balancing.contains(unit)) balancing[unit] = normal;
  ForgetWhenLeft(unit);
}

void SaveThermostatInputs(Address unit) {
  Record& record = RecordOf(unit);
  if (!std::exchange(record.keptIsRead, true)) TakeKept(unit, record);
  if (!record.statusIsForced) record.SavedThermostatInputs = InputsInStatus(unit);
}

Receipt SendThermostatInputs(Address unit, DamperMode mode) {
  Record& record = RecordOf(unit);
  const bool forced = mode != DamperMode::Normal;
  const QByteArray inputs(1, static_cast<char>(forced ? ForcedInputs : record.SavedThermostatInputs));
  record.mode = mode;
  record.statusIsForced |= forced;
  if (forced) Keep(unit, mode, record.SavedThermostatInputs);
  return record.sent = SendBusMessage(High, unit, GroupUnitTest, UnitTest::SetThermostatInputs, inputs);
}

DamperMode ModeSentTo(Address unit) { return RecordOf(unit).mode; }
