#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/versions.h"
#include "core/zone_tables.h"
#include "status/demand.h"
#include "status/report/report_writer.h"
#include "status/zone_source.h"

namespace {

QString YesNo(bool yes) { return yes ? "Yes" : "No"; }

// Numbers are printed with room for a sign, and a blank behind them.
QString NumberText(int number) { return Number(number).text; }

void WriteThermostat(ReportWriter& report) {
  const Address unit = report.Unit();
  report.Heading(HasFourStageThermostat(unit) ? "4 STAGES THERMOSTAT" : "THERMOSTAT");
  report.Row("Occupied: ", YesNo(IsOccupied(unit)));
  for (const ThermostatInput& input : ReadThermostat(unit))
    report.Row(QString(input.designator) + ": ", input.on ? "ON" : "OFF");
  if (IsFrom(unit, FirstWith::LongStatus)) report.Row("Zone Sensor: ", OwnZoneTemperature(unit));
}

void WriteZoneSensor(ReportWriter& report) {
  const Address unit = report.Unit();
  const auto degrees = [](double fahrenheit) {
    return NumberText(DisplayDegrees(fahrenheit)) + TemperatureUnitText();
  };
  report.Heading("ZONE SENSOR");
  if (KnowsZoneSensor(unit)) {
    const bool missing = OwnZoneTemperature(unit) == NoValue;
    report.Row("Zone Temperature (A2): ", missing ? NoValue : degrees(GetZoneSensorTemperature(unit)));
    report.Row("Cool Setpoint: ", degrees(GetCoolingSetpoint(unit)));
    report.Row("Heat Setpoint: ", degrees(GetHeatingSetpoint(unit)));
  }
  report.Row("Occupied: ", YesNo(IsOccupied(unit)));
}

struct SensorRows {
  bool box = true;  // the damper and the VAV box
  bool occupied = true;
};

void WriteSensor(ReportWriter& report, int slot, int descriptionSlot, SensorRows rows) {
  const Address unit = report.Unit();
  const ZoneTexts zone = ReadZone(unit, slot);
  report.Row("Description: ", ZoneDescriptions[unit][descriptionSlot]);
  report.Row("Status: ", GetZoneStateText(unit, slot));
  report.Row("Mode: ", GetZoneModeText(unit, slot));
  report.Row("Zone Temperature: ", zone.temperature);
  report.Row("Cool Setpoint: ", zone.coolSetpoint);
  report.Row("Heat Setpoint: ", zone.heatSetpoint);
  report.Row("CO2: ", zone.co2);
  report.Row("RH: ", zone.humidity);
  const auto reportedRow = [&](const char* label, const QString& value) {
    report.Row(label, HasZoneReported(unit, slot) ? value : QString());
  };
  if (rows.box) {
    reportedRow("Damper: ", zone.damper);
    reportedRow("VAV Box Fan: ", zone.boxFan.word);
    reportedRow("VAV Box Heat: ", zone.boxHeat.word);
  }
  if (rows.occupied) reportedRow("Occupied: ", YesNo(GetZoneStatusByte3(unit, slot) & 0x40));
}

QString SensorHeading(Address unit, int slot) {
  return RunsZoning(unit, slot) ? "COMFORT SENSOR ZONING (CSZ)" : "COMFORT SENSOR (CS)";
}

void WriteAllZones(ReportWriter& report) {
  for (int slot = 0; slot < UnitsInBlock; ++slot) {
    if (!ZonePresent[report.Unit()][slot]) continue;
    report.Heading(SensorHeading(report.Unit(), slot) + " - Zone " + NumberText(slot + 1));
    WriteSensor(report, slot, slot, {});
    report.Blank();
  }
}

void WriteOwnSensor(ReportWriter& report, bool isNTC) {
  const int slot = OwnSensorSlot(report.Unit());
  report.Heading(SensorHeading(report.Unit(), slot));
  const bool all = RunsZoning(report.Unit(), slot) || (isNTC && report.OnPaper());
  WriteSensor(report, slot, 0, {all, all || report.OnPaper()});
}

// The unit tells itself. Behind a network controller it may not know of its sensors, but the controller does,
// and knows best when there is none.
Zones ZonesInReport(Address unit) {
  if (NetworkControllerMaster && PresentSlots(unit).isEmpty()) return Zones::None;
  const int config = GetZoneDeviceConfig(unit);
  if (config & ZoneLinkBit) return Zones::Numbered;
  if (NetworkControllerMaster) return ZonesOf(unit, AsOnStatusTab);
  return config & OwnSensorBit ? Zones::OwnSensor : Zones::None;
}

}  // namespace

void WriteDemand(ReportWriter& report) {
  const Address unit = report.Unit();
  const bool isNTC = GetDeviceType(unit) == NTCType;
  // On paper, a thermostat control always tells of its zones.
  const bool byMode = !isNTC || !report.OnPaper();
  if (byMode && (HasFourStageThermostat(unit) || GetSystemModeCode(unit) == LocalThermostat))
    return WriteThermostat(report);
  const Zones zones = ZonesInReport(unit);
  if (zones == Zones::Numbered) return WriteAllZones(report);
  if (zones == Zones::OwnSensor) return WriteOwnSensor(report, isNTC);
  WriteZoneSensor(report);
}
