#include "status/demand.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "status/zone_source.h"

namespace {

struct Row {
  const char* title;
  const char* value;
};
const Row Rows[] = {
    {"lblunitstatus(0)", "lblDemand(0)"},  {"lblunitstatus(1)", "lblDemand(1)"},
    {"lblunitstatus(2)", "lblDemand(2)"},  {"lblunitstatus(28)", "lblDemand(3)"},
    {"lblunitstatus(29)", "lblDemand(4)"}, {"lblunitstatus(3)", "lblDemand(5)"},
    {"lblunitstatus(4)", "lblDemand(6)"},  {"lblunitstatus(30)", "lblDemand(7)"},
    {"lblunitstatus(31)", "lblDemand(8)"}, {"lblunitstatus(5)", "lblDemand(9)"},
};

// Names the rows from the top and hides those that have no name.
void NameRows(Screen& screen, const char* frame, const QList<const char*>& names) {
  screen["fraustatus(0)"].caption = QLatin1String(frame);
  auto name = names.begin();
  for (const Row& row : Rows) {
    ScreenCell& title = screen[row.title];
    title.visible = title.enabled = screen[row.value].visible = name != names.end();
    title.caption = name != names.end() ? QLatin1String(*name++) : QLatin1String();
  }
}

void ShowOccupied(Screen& screen, bool occupied) {
  ShowState(screen, "lblDemand(0)", "OCP", occupied ? Yes : No);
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
  const Row* row = Rows;
  for (const ThermostatInput& input : inputs)
    ShowState(screen, (++row)->value, input.designator, input.on ? On : Off);
  screen["lblunitstatus(17)"].visible = screen["lblSensors(5)"].visible = true;
  screen["lblunitstatus(17)"].enabled = KnowsZoneSensor(unit);
  if (KnowsZoneSensor(unit)) screen.Say("lblSensors(5)", OwnZoneTemperature(unit), "A2");
}

void ShowSensor(Screen& screen, Address unit, const ZoneSource& source) {
  const ZoneTexts zone = ReadZone(unit, source.slot);
  const char* temperature = GetDeviceType(unit) == NTCType ? "Zone Temperature" : "Zone Temp";
  if (zone.zoning) {
    NameRows(screen, "Comfort Sensor Zoning",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH", "Damper Position",
              "VAV Box Fan", "VAV Box Heat"});
    screen.Say("lblDemand(6)", zone.damper);
    ShowState(screen, "lblDemand(7)", nullptr, zone.boxFan);
    ShowState(screen, "lblDemand(8)", nullptr, zone.boxHeat);
  } else {
    NameRows(screen, "Comfort Sensor",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH"});
  }
  const int occupancy = GetZoneStatusByte3(unit - 1, source.slot);
  if (HasZoneReported(unit - 1, source.slot))
    ShowOccupied(screen, source.relayed ? occupancy & 0x40 : occupancy);
  else
    screen.Say("lblDemand(0)", {});
  screen.Say("lblDemand(1)", zone.temperature);
  screen.Say("lblDemand(2)", zone.heatSetpoint);
  screen.Say("lblDemand(3)", zone.coolSetpoint);
  screen.Say("lblDemand(4)", zone.co2);
  screen.Say("lblDemand(5)", zone.humidity);
}

void ShowOwnInputs(Screen& screen, Address unit) {
  ShowOccupied(screen, IsOccupied(unit));
  if (!KnowsZoneSensor(unit)) {
    screen.Enable({"lblunitstatus(1)", "lblunitstatus(2)", "lblunitstatus(28)"}, false);
    return;
  }
  screen.Say("lblDemand(1)", OwnZoneTemperature(unit), "A2");
  screen.Say("lblDemand(2)", TemperatureText(GetHeatingSetpoint(unit)));
  screen.Say("lblDemand(3)", TemperatureText(GetCoolingSetpoint(unit)));
}

}  // namespace

bool HasFourStageThermostat(Address unit) {
  return GetVersionText(unit) >= "5.00" && IsFourStageThermostat(unit);
}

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
  return GetDeviceType(unit) == NTCType || GetVersionText(unit) >= "3.00";
}

QString OwnZoneTemperature(Address unit) {
  return SensorText(GetZoneSensorRaw(unit), GetZoneSensorTemperature(unit));
}

void ShowDemand(Screen& screen, Address unit, int zone) {
  screen["fraustatus(0)"].visible = zone > 0;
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
