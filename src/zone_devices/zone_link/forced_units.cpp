#include "zone_devices/zone_link/forced_units.h"

#include "bus/bus_events.h"
#include "bus/send.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

constexpr int ForcedInputs = IsOccupied.mask | IsGInputOn.mask;

struct Record {
  int SavedThermostatInputs = 0;
  DamperMode mode = DamperMode::Normal;
  Receipt sent;
  bool statusIsForced = false;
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

}  // namespace

void SaveThermostatInputs(Address unit) {
  Record& record = RecordOf(unit);
  if (!record.statusIsForced) record.SavedThermostatInputs = InputsInStatus(unit);
}

Receipt SendThermostatInputs(Address unit, DamperMode mode) {
  Record& record = RecordOf(unit);
  const bool forced = mode != DamperMode::Normal;
  const QByteArray inputs(1, static_cast<char>(forced ? ForcedInputs : record.SavedThermostatInputs));
  record.mode = mode;
  record.statusIsForced |= forced;
  return record.sent = SendBusMessage(High, unit, GroupUnitTest, UnitTest::SetThermostatInputs, inputs);
}

DamperMode ModeSentTo(Address unit) { return RecordOf(unit).mode; }
