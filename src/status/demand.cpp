#include "status/demand.h"

#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "core/zone_tables.h"
#include "status/status_fields.h"
#include "status/zone_source.h"

using namespace StatusTab;

namespace {

// Names the rows from the top and hides those that have no name.
void NameRows(Screen& screen, const char* frame, const QList<const char*>& names) {
  screen[DemandFrame].caption = QLatin1String(frame);
  auto name = names.begin();
  for (const Field& row : DemandRows) {
    ScreenCell& title = screen[row.title];
    title.visible = title.enabled = screen[row.value].visible = name != names.end();
    title.caption = name != names.end() ? QLatin1String(*name++) : QLatin1String();
  }
}

void ShowOccupied(Screen& screen, bool occupied) {
  ShowState(screen, Occupied.value, "OCP", occupied ? Yes : No);
}

// With an FS board, the main board no longer sees the first two stages.
struct StagedInput {
  const char* title;
  const char* designator;
  StatusBit mainBoard;
  StatusBit fsBoard = mainBoard;
};
const StagedInput FourStageInputs[] = {
    {"Heat 1 (W1)", "W1", IsW1InputOn, IsFSBoardW1InputOn},
    {"Heat 2 (W2)", "W2", IsW2InputOn, IsFSBoardW2InputOn},
    {"Heat 3 (W3)", "W3", IsW3InputOn},
    {"Heat 4 (W4)", "W4", IsW4InputOn},
    {"Cool 1 (Y1)", "Y1", IsY1InputOn, IsFSBoardY1InputOn},
    {"Cool 2 (Y2)", "Y2", IsY2InputOn, IsFSBoardY2InputOn},
    {"Cool 3 (Y3)", "Y3", IsY3InputOn},
    {"Cool 4 (Y4)", "Y4", IsY4InputOn},
    {"Blower (G)", "G", IsGInputOn},
};
const StagedInput TwoStageInputs[] = {
    {"Heat 1 (W1)", "W1", IsW1InputOn}, {"Heat 2 (W2)", "W2", IsW2InputOn},
    {"Cool 1 (Y1)", "Y1", IsY1InputOn}, {"Cool 2 (Y2)", "Y2", IsY2InputOn},
    {"Blower (G)", "G", IsGInputOn},
};

void ShowThermostat(Screen& screen, Address unit) {
  const QList<ThermostatInput> inputs = ReadThermostat(unit);
  QList<const char*> titles{"Occupied"};
  for (const ThermostatInput& input : inputs) titles << input.title;
  NameRows(screen, HasFourStageThermostat(unit) ? "Four Stage TStat" : "Thermostat", titles);
  ShowOccupied(screen, IsOccupied(unit));
  const Field* row = DemandRows;
  for (const ThermostatInput& input : inputs)
    ShowState(screen, (++row)->value, input.designator, input.on ? On : Off);
  screen[OwnZoneSensor.title].visible = screen[OwnZoneSensor.value].visible = true;
  screen[OwnZoneSensor.title].enabled = KnowsZoneSensor(unit);
  if (KnowsZoneSensor(unit)) screen.Say(OwnZoneSensor.value, OwnZoneTemperature(unit), "A2");
}

void ShowSensor(Screen& screen, Address unit, const ZoneSource& source) {
  const ZoneTexts zone = ReadZone(unit, source.slot);
  const char* temperature = GetDeviceType(unit) == NTCType ? "Zone Temperature" : "Zone Temp";
  if (zone.zoning) {
    NameRows(screen, "Comfort Sensor Zoning",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH", "Damper Position",
              "VAV Box Fan", "VAV Box Heat"});
    screen.Say(ZoneDamper.value, zone.damper);
    ShowState(screen, BoxFan.value, nullptr, zone.boxFan);
    ShowState(screen, BoxHeat.value, nullptr, zone.boxHeat);
  } else {
    NameRows(screen, "Comfort Sensor",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH"});
  }
  const int occupancy = GetZoneStatusByte3(unit, source.slot);
  if (HasZoneReported(unit, source.slot))
    ShowOccupied(screen, source.relayed ? occupancy & 0x40 : occupancy);
  else
    screen.Say(Occupied.value, {});
  screen.Say(ZoneTemperature.value, zone.temperature);
  screen.Say(HeatSetpoint.value, zone.heatSetpoint);
  screen.Say(CoolSetpoint.value, zone.coolSetpoint);
  screen.Say(ZoneCO2.value, zone.co2);
  screen.Say(ZoneHumidity.value, zone.humidity);
}

void ShowOwnInputs(Screen& screen, Address unit) {
  ShowOccupied(screen, IsOccupied(unit));
  if (!KnowsZoneSensor(unit)) {
    screen.Enable({ZoneTemperature.title, HeatSetpoint.title, CoolSetpoint.title}, false);
    return;
  }
  screen.Say(ZoneTemperature.value, OwnZoneTemperature(unit), "A2");
  screen.Say(HeatSetpoint.value, TemperatureText(GetHeatingSetpoint(unit)));
  screen.Say(CoolSetpoint.value, TemperatureText(GetCoolingSetpoint(unit)));
}

}  // namespace

QList<ThermostatInput> ReadThermostat(Address unit) {
  QList<ThermostatInput> inputs;
  if (!HasFourStageThermostat(unit)) {
    for (const StagedInput& input : TwoStageInputs)
      inputs.append({input.title, input.designator, input.mainBoard(unit)});
    return inputs;
  }
  const auto board = IsFSBoardPresent(unit) ? &StagedInput::fsBoard : &StagedInput::mainBoard;
  for (const StagedInput& input : FourStageInputs)
    inputs.append({input.title, input.designator, (input.*board)(unit)});
  return inputs;
}

bool KnowsZoneSensor(Address unit) {
  return GetDeviceType(unit) == NTCType || IsFrom(unit, FirstWith::LongStatus);
}

QString OwnZoneTemperature(Address unit) {
  return SensorText(GetZoneSensorRaw(unit), GetZoneSensorTemperature(unit));
}

void ShowDemand(Screen& screen, Address unit, int zone) {
  screen[DemandFrame].visible = zone > 0;
  // A four-stage thermostat counts in every mode.
  if (GetDeviceType(unit) != NTCType &&
      (HasFourStageThermostat(unit) || GetSystemModeCode(unit) == LocalThermostat))
    return ShowThermostat(screen, unit);

  NameRows(screen, "Zone Sensor", {"Occupied", "Zone Temperature", "Heat Setpoint", "Cool Setpoint"});
  if (zone == 0) return;
  const ZoneSource source = FindZoneSource(unit, zone);
  if (source.hasData)
    ShowSensor(screen, unit, source);
  else if (!source.IsSensor())
    ShowOwnInputs(screen, unit);
}
