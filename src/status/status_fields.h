// The controls of the Status tab, by what they show.
#pragma once

namespace StatusTab {

struct Field {
  const char* value;
  const char* title;  // grey where the unit doesn't have the part
};

// What these rows show depends on what runs the unit: a thermostat has its inputs below Occupied.
inline constexpr const char* DemandFrame = "fraustatus(0)";
inline constexpr Field DemandRows[] = {
    {"lblDemand(0)", "lblunitstatus(0)"},  {"lblDemand(1)", "lblunitstatus(1)"},
    {"lblDemand(2)", "lblunitstatus(2)"},  {"lblDemand(3)", "lblunitstatus(28)"},
    {"lblDemand(4)", "lblunitstatus(29)"}, {"lblDemand(5)", "lblunitstatus(3)"},
    {"lblDemand(6)", "lblunitstatus(4)"},  {"lblDemand(7)", "lblunitstatus(30)"},
    {"lblDemand(8)", "lblunitstatus(31)"}, {"lblDemand(9)", "lblunitstatus(5)"}};
inline constexpr Field Occupied = DemandRows[0], ZoneTemperature = DemandRows[1];
inline constexpr Field HeatSetpoint = DemandRows[2], CoolSetpoint = DemandRows[3];
inline constexpr Field ZoneCO2 = DemandRows[4], ZoneHumidity = DemandRows[5];
inline constexpr Field ZoneDamper = DemandRows[6], BoxFan = DemandRows[7], BoxHeat = DemandRows[8];

inline constexpr const char* SensorFrame = "fraustatus(1)";
inline constexpr Field OutdoorAir{"lblSensors(0)", "lblunitstatus(6)"};
inline constexpr Field DischargeAir{"lblSensors(1)", "lblunitstatus(7)"};
inline constexpr Field ReturnAir{"lblSensors(2)", "lblunitstatus(8)"};
inline constexpr Field AirQuality{"lblSensors(3)", "lblunitstatus(9)"};  // CO2, or the OAC signal
inline constexpr Field Humidity{"lblSensors(4)", "lblunitstatus(10)"};
inline constexpr Field OwnZoneSensor{"lblSensors(5)", "lblunitstatus(17)"};  // beside a thermostat only

struct CompressorRow {
  const char *title, *state, *highPressure, *lowPressure, *freezestat;
  const char *reversingValve = nullptr, *defrostTemperature = nullptr, *defrostPressure = nullptr;
};
inline constexpr const char* CompressorFrame = "fraustatus(5)";
inline constexpr CompressorRow CompressorHeads{
    "lblCompressorTitle(0)", "lblCompressorTitle(1)", "lblCompressorTitle(2)", "lblCompressorTitle(3)",
    "lblCompressorTitle(4)", "lblCompressorTitle(5)", "lblCompressorTitle(6)", "lblCompressorTitle(7)"};
inline constexpr CompressorRow Compressor1{"lblCompressor1", "lblK1", "lblS4", "lblS87",
                                           "lblS49",         "lblL1", "lblS6", "lblS46"};
inline constexpr CompressorRow Compressor2{"lblCompressor2", "lblK2", "lblS7", "lblS88",
                                           "lblS50",         "lblL2", "lblS9", "lblS104"};
inline constexpr CompressorRow Compressor3{"lblCompressor3", "lblK14", "lblS28", "lblS98", "lblS53"};
inline constexpr CompressorRow Compressor4{"lblCompressor4", "lblK146", "lblS96", "lblS97", "lblS95"};

// Each of the two heat sections has a row for its low stage, with its switches, and one for its high stage.
// Electric heat has its limit in the place of the gas valve.
struct HeatRow {
  const char *title, *state;
  const char *gasValve = nullptr, *primaryLimit = nullptr, *secondaryLimit = nullptr;
  const char *combustionAir = nullptr, *rollOut = nullptr;
};
inline constexpr const char* HeatFrame = "fraustatus(4)";
inline constexpr HeatRow HeatHeads{"lblHeatingTitle(0)", "lblHeatingTitle(1)", "lblHeatingTitle(3)",
                                   "lblHeatingTitle(4)", "lblHeatingTitle(5)", "lblHeatingTitle(6)",
                                   "lblHeatingTitle(7)"};
inline constexpr HeatRow Heat1{"lblHeating(0)", "lblA3", "lblGV1", "lblS10", "lblS21", "lblS18", "lblS47"};
inline constexpr HeatRow Heat1High{"lblHeating(1)", "lblA12"};
inline constexpr HeatRow Heat2{"lblHeating(2)", "lblW1", "lblGV3", "lblS99", "lblS100", "lblS45", "lblS69"};
inline constexpr HeatRow Heat2High{"lblHeating(3)", "lblW2"};

inline constexpr const char* ReheatFrame = "frasiccavel(0)";
inline constexpr Field ReheatValve1{"lblL14", "lblunitstatus(32)"};
inline constexpr Field ReheatValve2{"lblL30", "lblunitstatus(15)"};

inline constexpr const char* FanFrame = "fraustatus(6)";
inline constexpr Field Blower{"lblFanBlower(6)", "lblunitstatus(26)"};
inline constexpr Field AirFlow{"lblFanBlower(7)", "lblunitstatus(27)"};
inline constexpr Field Fan1{"lblFanBlower(0)", "lblunitstatus(20)"};
inline constexpr Field Fan2{"lblFanBlower(1)", "lblunitstatus(21)"};
inline constexpr Field Fan3{"lblFanBlower(2)", "lblunitstatus(22)"};
inline constexpr Field Fan4{"lblFanBlower(3)", "lblunitstatus(23)"};
inline constexpr Field Fan5{"lblFanBlower(4)", "lblunitstatus(24)"};
inline constexpr Field Fan6{"lblFanBlower(5)", "lblunitstatus(25)"};

inline constexpr const char* ExhaustFrame = "fraustatus(2)";
inline constexpr Field ExhaustStage1{"lbxFan(0)", "lblunitstatus(12)"};
inline constexpr Field ExhaustStage2{"lbxFan(1)", "lblunitstatus(13)"};

// A thermostat control borrows that frame for its optional inputs.
inline constexpr const char* OptionalInputFrame = ExhaustFrame;
inline constexpr Field NormallyOpenInput = ExhaustStage1, NormallyClosedInput = ExhaustStage2;
inline constexpr Field ServiceInput{"lbla17", "lblunitstatus(11)"};

inline constexpr const char* EconomizerFrame = "fraustatus(3)";
inline constexpr Field OutdoorAirSuitable{"lblOAS", "lblunitstatus(16)"};
inline constexpr Field DamperPosition{"lblDPos", "lblunitstatus(18)"};
inline constexpr Field EconomizerOperation{"lblEconState", "lblunitstatus(19)"};

// A building controller has frames of its own.
inline constexpr const char* BCOutputFrame = "fraBCStatus(1)";
inline constexpr Field BCOutputs[] = {
    {"lblOutputs(0)", "lblBCStatusTitle(0)"}, {"lblOutputs(1)", "lblBCStatusTitle(1)"},
    {"lblOutputs(2)", "lblBCStatusTitle(2)"}, {"lblOutputs(3)", "lblBCStatusTitle(3)"},
    {"lblOutputs(4)", "lblBCStatusTitle(4)"}, {"lblOutputs(5)", "lblBCStatusTitle(5)"},
    {"lblOutputs(6)", "lblBCStatusTitle(6)"}, {"lblOutputs(7)", "lblBCStatusTitle(7)"}};

inline constexpr const char* BCDigitalFrame = "fraBCStatus(2)";
inline constexpr Field BCDigitalInputs[] = {{"lblDigitalInputs(0)", "lblBCStatusTitle(8)"},
                                            {"lblDigitalInputs(1)", "lblBCStatusTitle(9)"},
                                            {"lblDigitalInputs(2)", "lblBCStatusTitle(10)"},
                                            {"lblDigitalInputs(3)", "lblBCStatusTitle(11)"}};

inline constexpr const char* BCAnalogFrame = "fraBCStatus(3)";
inline constexpr Field BCAnalogInputs[] = {{"lblAnalogInputs(0)", "lblBCStatusTitle(12)"},
                                           {"lblAnalogInputs(1)", "lblBCStatusTitle(13)"},
                                           {"lblAnalogInputs(2)", "lblBCStatusTitle(14)"}};

inline constexpr const char* BCTemperatureFrame = "fraBCStatus(4)";
inline constexpr Field BCTemperatures[] = {{"lblTemperatures(0)", "lblBCStatusTitle(15)"},
                                           {"lblTemperatures(1)", "lblBCStatusTitle(16)"},
                                           {"lblTemperatures(2)", "lblBCStatusTitle(17)"},
                                           {"lblTemperatures(3)", "lblBCStatusTitle(18)"}};

inline constexpr const char* BCLightFrame = "fraBCStatus(5)";
inline constexpr Field BCLightSensor{"lblLightSensor(1)", "lblBCStatusTitle(19)"};

}  // namespace StatusTab
