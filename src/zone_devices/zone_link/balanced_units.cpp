#include "zone_devices/zone_link/balanced_units.h"

#include <QMap>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "orva/values/orva_device.h"
#include "phone_book/current_network.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

constexpr int ForcedInputs = IsOccupied.mask | IsGInputOn.mask;

struct Balancing {
  DamperMode mode = DamperMode::Normal;
  Receipt normal = {};   // the command that ends it
  bool wasTold = false;  // by the zone link
};
// Of each unit whose zones were told Minimum or Maximum. After Normal it stays for as long as the unit runs
// as one that is forced, which only those behind a network controller are: it may have missed the command.
QMap<Address, Balancing> balancings;
ToldByUnits<std::optional<int>> SavedThermostatInputs;

int InputsNow(Address unit) { return GetStatusByteChecked(unit, IsOccupied.byte); }

QString ControllerAt(Address unit) {
  const OrvaDevice controller = OrvaDevice::Controller(unit);
  return QString("%1/%2").arg(controller.type).arg(controller.version.trimmed());
}

// The setting has an entry "unit:mode:inputs:controller" for each unit, with blanks between them. Networks
// without a name share one setting, and the first of them that gets a name takes it along.
QStringList KeptEntries() {
  return ReadSetting(BalancingSetting(NetworkName)).toString().split(' ', Qt::SkipEmptyParts);
}

void Keep(Address unit, const QString& entry, const QString& otherwise) {
  const QStringList before = KeptEntries();
  QStringList entries = before;
  entries.removeIf([unit](const QString& each) { return each.section(':', 0, 0).toInt() == unit; });
  if (!entry.isEmpty()) entries << entry;
  if (entries == before || WriteSetting(BalancingSetting(NetworkName), entries.join(' '))) return;
  PostMessageBox("The settings could not be saved. Is the disk full?\n" + otherwise.arg(unit),
                 "ZL ORVA & Air Balancing", MessageIcon::Error);
}

void ForgetKept(Address unit) {
  Keep(unit, {}, "After a new start, controller %1 may seem to be in air balancing still.");
}

// When Normal has left, the settings need the unit no more.
void Settle(Address unit) {
  const auto last = balancings.find(unit);
  if (last == balancings.end() || ModeInForce(unit) != DamperMode::Normal) return;
  if (std::exchange(*last, {}).normal.Left()) ForgetKept(unit);
  if (InputsNow(unit) != ForcedInputs) balancings.erase(last);
}

QString LeftInBalancing() {
  QList<Address> units = balancings.keys();
  std::ranges::for_each(units, &Settle);
  units.removeIf([](Address unit) { return ModeInForce(unit) == DamperMode::Normal; });
  if (units.isEmpty()) return {};
  return "Air balancing may still be in force: " + ControllerNames(units) +
         ".\nTo end it, connect again and click Normal on the zone link's Air Balancing tab.";
}

void Note(Address unit, const Balancing& last) {
  [[maybe_unused]] static const auto once = QObject::connect(&OnBus(), &BusEvents::StatusArrived, &Settle);
  AskAtEnd(&LeftInBalancing);
  balancings[unit] = last;
}

}  // namespace

DamperMode ReportedMode(Address unit, int slot) {
  const auto found = std::ranges::find(ZoneModes, GetZoneModeCode(unit, slot));
  return found == std::end(ZoneModes) ? DamperMode::Normal : static_cast<DamperMode>(found - ZoneModes);
}

void NoteBalanced(const ZoneContact& link, DamperMode mode) {
  const Address unit = link.unit;
  Note(unit, {mode});
  if (link.road == Road::ThroughUnit) return;
  const int inputs = InputsFor(unit, DamperMode::Normal);
  SavedThermostatInputs[unit] = inputs;
  const QString entry = QString("%1:%2:%3:").arg(unit).arg(static_cast<int>(mode)).arg(inputs);
  Keep(unit, entry + ControllerAt(unit),
       "Click Normal before Zelvo ends, or the thermostat inputs that controller %1 had before air balancing "
       "may be lost.");
}

void NoteNormal(Address unit, const Receipt& command) { Note(unit, {ModeInForce(unit), command}); }

// It may report the old mode for a while.
void NoteTold(Address unit, DamperMode mode) {
  const auto last = balancings.find(unit);
  if (last == balancings.end()) return;
  if (mode != DamperMode::Normal) {
    last->wasTold = true;
  } else if (last->wasTold) {
    balancings.erase(last);
  }
}

DamperMode ModeInForce(Address unit) {
  const Balancing last = balancings.value(unit);
  return last.normal.Left() ? DamperMode::Normal : last.mode;
}

// An entry counts while the unit runs as forced and is the same controller. Else somebody has ended that
// balancing, or it was another site's.
void SaveThermostatInputs(Address unit) {
  if (balancings.contains(unit)) return;
  SavedThermostatInputs[unit] = InputsNow(unit);
  for (const QString& entry : KeptEntries()) {
    const QStringList fields = entry.split(':');
    const auto mode = static_cast<DamperMode>(fields.value(1).toInt());
    if (fields[0].toInt() != unit || (mode != DamperMode::Minimum && mode != DamperMode::Maximum)) continue;
    const QString controller = fields.value(3);  // earlier versions have kept none
    const bool isSame = controller.isEmpty() || controller == ControllerAt(unit);
    if (!isSame || InputsNow(unit) != ForcedInputs) return ForgetKept(unit);
    Note(unit, {mode});
    SavedThermostatInputs[unit] = fields.value(2).toInt();
  }
}

int InputsFor(Address unit, DamperMode mode) {
  if (mode != DamperMode::Normal) return ForcedInputs;
  return SavedThermostatInputs[unit].value_or(InputsNow(unit));
}
