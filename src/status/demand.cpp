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
void NameRows(Cells& cells, const char* frame, std::initializer_list<const char*> names) {
  cells["fraustatus(0)"].caption = QLatin1String(frame);
  auto name = names.begin();
  for (const Row& row : Rows) {
    Cell& title = cells[row.title];
    title.visible = title.enabled = cells[row.value].visible = name != names.end();
    title.caption = name != names.end() ? QLatin1String(*name++) : QLatin1String();
  }
}

void ShowOccupied(Cells& cells, bool occupied) {
  ShowState(cells, "lblDemand(0)", "OCP", occupied ? Yes : No);
}

// With an FS board, the main board no longer sees the first two stages.
struct StagedInput {
  const char* designator;
  StatusBit mainBoard;
  StatusBit fsBoard = mainBoard;
};
const StagedInput FourStageInputs[] = {
    {"W1", IsW1InputOn, IsFSBoardW1InputOn},
    {"W2", IsW2InputOn, IsFSBoardW2InputOn},
    {"W3", IsW3InputOn},
    {"W4", IsW4InputOn},
    {"Y1", IsY1InputOn, IsFSBoardY1InputOn},
    {"Y2", IsY2InputOn, IsFSBoardY2InputOn},
    {"Y3", IsY3InputOn},
    {"Y4", IsY4InputOn},
    {"G", IsGInputOn},
};
const StagedInput TwoStageInputs[] = {
    {"W1", IsW1InputOn}, {"W2", IsW2InputOn}, {"Y1", IsY1InputOn}, {"Y2", IsY2InputOn}, {"G", IsGInputOn},
};

template <size_t Count>
void ShowThermostat(Cells& cells, Address unit, const StagedInput (&inputs)[Count]) {
  ShowOccupied(cells, IsOccupied(unit));
  const bool fsBoard = IsFSBoardPresent(unit);
  for (size_t i = 0; i < Count; ++i) {
    const StatusBit& bit = fsBoard ? inputs[i].fsBoard : inputs[i].mainBoard;
    ShowState(cells, Rows[i + 1].value, inputs[i].designator, bit(unit) ? On : Off);
  }
  cells["lblunitstatus(17)"].visible = cells["lblSensors(5)"].visible = true;
  if (GetVersionText(unit) < "3.00") return;
  const int raw = GetZoneSensorRaw(unit);
  cells.Say("lblSensors(5)", SensorText(raw, GetZoneSensorTemperature(unit)), "A2");
}

void ShowSensor(Cells& cells, Address unit, const ZoneSource& source) {
  const ZoneTexts zone = ReadZone(unit, source.slot);
  const char* temperature = GetDeviceType(unit) == NTCType ? "Zone Temperature" : "Zone Temp";
  if (zone.zoning) {
    NameRows(cells, "Comfort Sensor Zoning",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH", "Damper Position",
              "VAV Box Fan", "VAV Box Heat"});
    cells.Say("lblDemand(6)", zone.damper);
    ShowState(cells, "lblDemand(7)", nullptr, zone.boxFan);
    ShowState(cells, "lblDemand(8)", nullptr, zone.boxHeat);
  } else {
    NameRows(cells, "Comfort Sensor",
             {"Occupied", temperature, "Heat Setpoint", "Cool Setpoint", "CO2", "RH"});
  }
  const int occupancy = GetZoneStatusByte3(unit - 1, source.slot);
  ShowOccupied(cells, source.relayed ? occupancy & 0x40 : occupancy);
  cells.Say("lblDemand(1)", zone.temperature);
  cells.Say("lblDemand(2)", zone.heatSetpoint);
  cells.Say("lblDemand(3)", zone.coolSetpoint);
  cells.Say("lblDemand(4)", zone.co2);
  cells.Say("lblDemand(5)", zone.humidity);
}

void ShowOwnInputs(Cells& cells, Address unit) {
  ShowOccupied(cells, IsOccupied(unit));
  if (GetDeviceType(unit) != NTCType && GetVersionText(unit) < "3.00") {
    cells["lblunitstatus(2)"].enabled = cells["lblunitstatus(28)"].enabled = false;
    return;
  }
  const int raw = GetZoneSensorRaw(unit);
  cells.Say("lblDemand(1)", SensorText(raw, GetZoneSensorTemperature(unit)), "A2");
  cells.Say("lblDemand(2)", TemperatureText(GetHeatingSetpoint(unit)));
  cells.Say("lblDemand(3)", TemperatureText(GetCoolingSetpoint(unit)));
}

}  // namespace

void ShowDemand(Cells& cells, Address unit, int zone) {
  cells["fraustatus(0)"].visible = zone > 0;
  if (GetDeviceType(unit) != NTCType) {
    if (GetVersionText(unit) >= "5.00" && IsFourStageThermostat(unit)) {
      NameRows(cells, "Four Stage TStat",
               {"Occupied", "Heat 1 (W1)", "Heat 2 (W2)", "Heat 3 (W3)", "Heat 4 (W4)", "Cool 1 (Y1)",
                "Cool 2 (Y2)", "Cool 3 (Y3)", "Cool 4 (Y4)", "Blower (G)"});
      return ShowThermostat(cells, unit, FourStageInputs);
    }
    if (GetSystemModeCode(unit) == 0) {
      NameRows(cells, "Thermostat",
               {"Occupied", "Heat 1 (W1)", "Heat 2 (W2)", "Cool 1 (Y1)", "Cool 2 (Y2)", "Blower (G)"});
      return ShowThermostat(cells, unit, TwoStageInputs);
    }
  }
  NameRows(cells, "Zone Sensor", {"Occupied", "Zone Temperature", "Heat Setpoint", "Cool Setpoint"});
  if (zone == 0) return;
  const ZoneSource source = FindZoneSource(unit, zone);
  if (source.hasData)
    ShowSensor(cells, unit, source);
  else if (!source.IsSensor())
    ShowOwnInputs(cells, unit);
}
