#include "zone_devices/zone_link/forced_units.h"

#include <algorithm>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "phone_book/current_network.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

constexpr int ForcedInputs = IsOccupied.mask | IsGInputOn.mask;
const QString Title = "ZL ORVA & Air Balancing";

struct Record {
  std::optional<int> SavedThermostatInputs = {};  // nothing of a unit that was replaced since
  DamperMode mode = DamperMode::Normal;
  Receipt sent = {};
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
    connect(&OnBus(), &BusEvents::UnitIdentified, this, [this](Address unit, Identified news) {
      if (news != Identified::Replaced) return;
      of[unit] = {.keptIsRead = true};
      ForgetForcedInputs(unit);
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
  PostMessageBox("The settings could not be saved. Is the disk full?\n" + result.arg(unit), Title,
                 MessageIcon::Error);
}

// Balancing has ended since, or they are those of another site.
bool ZonesDeny(Address unit, DamperMode mode) {
  const QList<int> reported = ZonesThatReport(unit);
  return !reported.isEmpty() && std::ranges::none_of(reported, [=](int slot) {
    return GetZoneModeCode(unit, slot) == ZoneModeFor(mode);
  });
}

bool RunsSoByItself(Address unit) {
  const QString text =
      "Zelvo left controller %1 in air balancing. Its zones report that this has ended, but the controller "
      "still runs as for air balancing: occupied, and with its blower on.\n\nDoes it do so by itself? If you "
      "click No, Normal gives it back the thermostat inputs that it had before.";
  return ShowMessage(text.arg(unit), Title, MessageIcon::Question, Buttons::YesNo) == Answer::Yes;
}

// A unit that doesn't run as it was forced to has been reset or released since: its inputs are its own.
std::optional<DamperMode> TakeKept(Address unit, Record& record) {
  for (const QString& entry : KeptEntries()) {
    const auto field = [&](int place) { return entry.section(':', place, place).toInt(); };
    const auto mode = static_cast<DamperMode>(field(1));
    if (field(0) != unit || (mode != DamperMode::Minimum && mode != DamperMode::Maximum)) continue;
    const int now = InputsInStatus(unit), before = field(2);
    const bool isForced = (now & ForcedInputs) == ForcedInputs, isDenied = ZonesDeny(unit, mode);
    if (isDenied && entry.endsWith('?')) continue;
    if (isDenied && (!isForced || now == before || RunsSoByItself(unit))) {
      Keep(unit, DamperMode::Normal);
      continue;
    }
    record.mode = isDenied ? DamperMode::Normal : mode;
    record.SavedThermostatInputs = before;
    record.statusIsForced = isForced;
    return mode;
  }
  return {};
}

}  // namespace

std::optional<DamperMode> SaveThermostatInputs(Address unit) {
  Record& record = RecordOf(unit);
  std::optional<DamperMode> kept;
  if (!std::exchange(record.keptIsRead, true)) kept = TakeKept(unit, record);
  if (!record.statusIsForced) record.SavedThermostatInputs = InputsInStatus(unit);
  return kept;
}

Receipt SendThermostatInputs(Address unit, DamperMode mode) {
  Record& record = RecordOf(unit);
  const bool forced = mode != DamperMode::Normal;
  if (!record.SavedThermostatInputs) record.SavedThermostatInputs = InputsInStatus(unit);
  const QByteArray inputs(1, static_cast<char>(forced ? ForcedInputs : *record.SavedThermostatInputs));
  record.mode = mode;
  record.statusIsForced |= forced;
  if (forced) Keep(unit, mode, *record.SavedThermostatInputs);
  return record.sent = SendBusMessage(High, unit, GroupUnitTest, UnitTest::SetThermostatInputs, inputs);
}

void RepeatThermostatInputs(Address unit) {
  if (RecordOf(unit).statusIsForced) SendThermostatInputs(unit, DamperMode::Normal);
}

void ForgetForcedInputs(Address unit) { Keep(unit, DamperMode::Normal); }

DamperMode ModeSentTo(Address unit) { return RecordOf(unit).mode; }
