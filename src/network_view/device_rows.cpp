#include "network_view/device_rows.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "status/zone_source.h"

using namespace DeviceColumn;

namespace {

QString TwoDigits(int number) { return QString::number(number).rightJustified(2, '0'); }

DeviceRow ControllerRow(Address unit) {
  const int type = GetDeviceType(unit);
  DeviceRow row{unit, 0, GridRow(Count, GridCell{.text = {}, .foreColor = Blue, .bold = true})};
  row.cells[AD].text = TwoDigits(unit);
  row.cells[Type].text = GetDeviceClassName(type) + "-" + GetUnitTypeName(type, unit);
  return row;
}

void ShowUnitState(GridCell& cell, Address unit, GridFill fill) {
  const QString state = GetUnitStateText(unit);
  if (state.isEmpty()) return;
  const bool alarm = DeviceAlarmFlag[unit];
  const bool trouble = alarm || state == "Lockout";
  cell.text = !alarm ? state : fill == GridFill::First ? "Alarm!" : "Alarm";
  cell.backColor = trouble ? Red : Green;
  cell.foreColor = trouble ? White : Black;
}

// Of a rooftop or thermostat control.
DeviceRow UnitRow(Address unit, GridFill fill) {
  DeviceRow row = ControllerRow(unit);
  GridRow& cells = row.cells;
  if (HasSentStatus(unit) && HasBoard(GetDeviceType(unit), EconomizerBoard))
    cells[OADamper].text = WholeText(GetEconDamperPosition(unit)) + "%";
  cells[RAT].text = SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit));
  cells[DAT].text = SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit));
  ShowUnitState(cells[Status], unit, fill);
  return row;
}

DeviceRow BCRow(Address unit) {
  DeviceRow row = ControllerRow(unit);
  row.cells[Description].text = ZoneDescriptions[unit][0];
  row.cells[Status].text = IsOffline(unit) ? "Offline" : DeviceAlarmFlag[unit] ? "Alarm" : "Online";
  return row;
}

QString UnitHumidity(Address unit) {
  const int raw = GetIndoorRHRaw(unit);
  if (raw == 0) return NoValue;
  return raw == 1 ? QString("Err") : WholeText(GetIndoorRH(unit)) + "%";
}

QString UnitCO2(Address unit) {
  const QString ppm = WholeText(GetCO2Level(unit));
  return ppm == "0" ? NoValue : ppm + " ppm";
}

QString UnitSetpoint(Address unit, const StatusValue& setpoint) {
  constexpr double None = 100;
  const double value = setpoint(unit);
  return GetSystemModeCode(unit) == LocalThermostat || value == None ? NoValue : TemperatureText(value);
}

DeviceRow ZoneRow(Address unit, int zone, const QString& kind, const QString& description) {
  DeviceRow row{unit, zone, GridRow(Count)};
  row.cells[Type].text = kind + " " + TwoDigits(zone);
  row.cells[Description].text = description;
  return row;
}

QString StateAndMode(Address unit, int slot) {
  if (!HasZoneReported(unit, slot)) return {};
  return GetZoneStateText(unit, slot) + ", " + GetZoneModeText(unit, slot);
}

// A zone with a comfort sensor, whose data lie in that slot.
DeviceRow SensorRow(Address unit, int slot, int zone, const QString& description) {
  const ZoneTexts sensor = ReadZone(unit, slot);
  DeviceRow row = ZoneRow(unit, zone, sensor.zoning ? "CSZ" : "CS", description);
  GridRow& cells = row.cells;
  cells[CSP].text = sensor.coolSetpoint;
  cells[ZON].text = sensor.temperature;
  cells[HSP].text = sensor.heatSetpoint;
  cells[RH].text = sensor.humidity;
  cells[CO2].text = sensor.co2;
  if (sensor.zoning) cells[Damper].text = sensor.damper;
  cells[Status].text = sensor.zoning ? StateAndMode(unit, slot) : GetUnitStateText(unit);
  return row;
}

// The unit's own comfort sensor. What it doesn't measure the unit may.
DeviceRow OwnSensorRow(Address unit) {
  const int slot = OwnSensorSlot(unit);
  DeviceRow row = SensorRow(unit, slot, 1, ZoneDescriptions[unit][0]);
  if (row.cells[RH].text == NoValue) row.cells[RH].text = UnitHumidity(unit);
  if (row.cells[CO2].text == NoValue) row.cells[CO2].text = UnitCO2(unit);
  return row;
}

// A unit without a comfort sensor: its own zone sensor and set points.
DeviceRow PlainZoneRow(Address unit, GridFill fill) {
  DeviceRow row = ZoneRow(unit, 1, "ZON", NetworkControllerMaster ? QString() : ZoneDescriptions[unit][0]);
  GridRow& cells = row.cells;
  cells[CSP].text = UnitSetpoint(unit, GetCoolingSetpoint);
  cells[ZON].text = SensorText(GetZoneSensorRaw(unit), GetZoneSensorTemperature(unit));
  cells[HSP].text = UnitSetpoint(unit, GetHeatingSetpoint);
  cells[RH].text = UnitHumidity(unit);
  cells[CO2].text = UnitCO2(unit);
  ShowUnitState(cells[Status], unit, fill);
  return row;
}

QList<DeviceRow> ZoneRows(Address unit, GridFill fill) {
  const bool refresh = fill == GridFill::Refresh;
  const Zones zones = ZonesOf(unit, AsListed);
  if (zones == Zones::None) return {PlainZoneRow(unit, fill)};
  if (zones == Zones::Numbered) {
    QList<DeviceRow> rows;
    for (const int slot : PresentSlots(unit)) {
      rows.append(SensorRow(unit, slot, slot + 1,
                            NetworkControllerMaster ? QString() : ZoneDescriptions[unit][slot]));
      if (refresh && !NetworkControllerMaster) rows.last().cells[Status].text = GetZoneStateText(unit, slot);
    }
    return rows;
  }
  const int own = OwnSensorSlot(unit);
  DeviceRow row = OwnSensorRow(unit);
  if (refresh && NetworkControllerMaster) row.cells[Status].text = StateAndMode(unit, own);
  return {row};
}

}  // namespace

QList<DeviceRow> DeviceRows(Address unit, GridFill fill) {
  if (!UnitPresent[unit]) return {};
  const int type = GetDeviceType(unit);
  if (type == BCType) return {BCRow(unit)};
  if (!IsControllerType(type)) return {};
  return QList{UnitRow(unit, fill)} + ZoneRows(unit, fill);
}

QList<Grid::Column> DeviceColumns(ColumnSpacing spacing) {
  const int number = spacing == ColumnSpacing::Usual ? 900 : 690;
  return {{"AD", 500},     {"Type", 2350},  {"Description", 2100}, {"CSP", number},    {"ZON", number},
          {"HSP", number}, {"RH", number},  {"CO2", 900},          {"Damper", number}, {"OA Damper", 1050},
          {"RAT", number}, {"DAT", number}, {"Status", 2100}};
}
