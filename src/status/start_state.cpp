#include "status/start_state.h"

namespace {

enum Look { Normal, Greyed, Hidden };

constexpr StartCell Title(const char* control, const char* caption, Look look = Normal,
                          const char* toolTip = "") {
  return {control, caption, look == Normal, look != Hidden, toolTip};
}

const StartCell UnitStatusCells[] = {
    // Demand
    Title("fraustatus(0)", "Zone Sensor"),
    Title("lblunitstatus(0)", "Occupied"),
    Title("lblunitstatus(1)", "Heat 1 (W1)"),
    Title("lblunitstatus(2)", "Heat 2 (W2)"),
    Title("lblunitstatus(28)", "Heat 3 (W3)"),
    Title("lblunitstatus(29)", "Heat 4 (W4)", Hidden),
    Title("lblunitstatus(3)", "Cool 1 (Y1)", Hidden),
    Title("lblunitstatus(4)", "Cool 2 (Y2)", Greyed),
    Title("lblunitstatus(30)", "Cool 3 (Y3)", Hidden),
    Title("lblunitstatus(31)", "Cool 4 (Y4)", Hidden),
    Title("lblunitstatus(5)", "Blower (G)", Greyed),
    {"lblDemand(0)", "setup"},
    {"lblDemand(1)"},
    {"lblDemand(2)"},
    {"lblDemand(3)"},
    {"lblDemand(4)"},
    {"lblDemand(5)"},
    {"lblDemand(6)"},
    {"lblDemand(7)"},
    {"lblDemand(8)"},
    {"lblDemand(9)"},

    // Cooling
    Title("fraustatus(5)", "Compressors"),
    Title("lblCompressorTitle(0)", "No."),
    Title("lblCompressorTitle(1)", "Status"),
    Title("lblCompressorTitle(2)", "HP", Normal, "High Pressure Switches"),
    Title("lblCompressorTitle(3)", "LP", Normal, "Low Pressure Switches"),
    Title("lblCompressorTitle(4)", "FRZ", Normal, "Freezestats"),
    Title("lblCompressorTitle(5)", "RV", Greyed, "Reversing Valves"),
    Title("lblCompressorTitle(6)", "DFT", Greyed, "Defrost Temperature Switches"),
    Title("lblCompressorTitle(7)", "DFP", Greyed, "Defrost Pressure Switches"),
    Title("lblCompressor1", "1"),
    Title("lblCompressor2", "2", Greyed),
    Title("lblCompressor3", "3", Greyed),
    Title("lblCompressor4", "4", Greyed),
    {"lblK1"},
    {"lblS4"},
    {"lblS87"},
    {"lblS49"},
    {"lblL1"},
    {"lblS6"},
    {"lblS46"},
    {"lblK2"},
    {"lblS7"},
    {"lblS88"},
    {"lblS50"},
    {"lblL2"},
    {"lblS9"},
    {"lblS104"},
    {"lblK14"},
    {"lblS28"},
    {"lblS98"},
    {"lblS53"},
    {"lblK146"},
    {"lblS96"},
    {"lblS97"},
    {"lblS95"},

    // Heating
    Title("fraustatus(4)", "Heating"),
    Title("lblHeatingTitle(0)", "No."),
    Title("lblHeatingTitle(1)", "Status"),
    Title("lblHeatingTitle(3)", "GVS", Normal, "Gas Valve Sense"),
    Title("lblHeatingTitle(4)", "PRI", Normal, "Primary Limits"),
    Title("lblHeatingTitle(5)", "SEC", Greyed, "Secondary Limits"),
    Title("lblHeatingTitle(6)", "CAB", Greyed, "Combustion Air Proof Switch"),
    Title("lblHeatingTitle(7)", "ROS", Greyed, "Burner Rollout Switch"),
    Title("lblHeating(0)", "1-L"),
    Title("lblHeating(1)", "1-H"),
    Title("lblHeating(2)", "2-L", Greyed),
    Title("lblHeating(3)", "2-H", Greyed),
    {"lblA3"},
    {"lblA12"},
    {"lblW1"},
    {"lblW2"},
    {"lblGV1"},
    {"lblS10"},
    {"lblS21"},
    {"lblS18"},
    {"lblS47"},
    {"lblGV3"},
    {"lblS99"},
    {"lblS100"},
    {"lblS45"},
    {"lblS69"},

    // Fans
    Title("fraustatus(6)", "Fans and Blower"),
    Title("lblunitstatus(20)", "Fan 1", Greyed),
    Title("lblunitstatus(21)", "Fan 2", Greyed),
    Title("lblunitstatus(22)", "Fan 3", Greyed),
    Title("lblunitstatus(23)", "Fan 4", Greyed),
    Title("lblunitstatus(24)", "Fan 5", Greyed),
    Title("lblunitstatus(25)", "Fan 6", Greyed),
    Title("lblunitstatus(26)", "Blower"),
    Title("lblunitstatus(27)", "Air Flow"),
    {"lblFanBlower(0)"},
    {"lblFanBlower(1)"},
    {"lblFanBlower(2)"},
    {"lblFanBlower(3)"},
    {"lblFanBlower(4)"},
    {"lblFanBlower(5)"},
    {"lblFanBlower(6)"},
    {"lblFanBlower(7)"},

    // The exhaust fan of a rooftop controller, the optional inputs of a thermostat control
    Title("fraustatus(2)", "Exhaust Fan Control "),
    Title("lblunitstatus(13)", ""),
    Title("lblunitstatus(12)", ""),
    Title("lblunitstatus(11)", ""),
    {"lbxFan(1)"},
    {"lbxFan(0)"},
    {"lbla17"},

    // Sensors
    Title("fraustatus(1)", "Sensors"),
    Title("lblunitstatus(6)", "Outdoor Air Temp"),
    Title("lblunitstatus(7)", "Discharge Air Temp"),
    Title("lblunitstatus(8)", "Return Air Temp"),
    Title("lblunitstatus(9)", "CO2 IAQ", Greyed),
    Title("lblunitstatus(10)", "RH Sensor", Greyed),
    {"lblunitstatus(17)", "Zone Temp", true, false},
    {"lblSensors(0)"},
    {"lblSensors(1)"},
    {"lblSensors(2)"},
    {"lblSensors(3)"},
    {"lblSensors(4)"},
    {"lblSensors(5)", "", true, false},

    // Reheat valves
    Title("frasiccavel(0)", "Siccavel"),
    Title("lblunitstatus(32)", "RH Valve 1", Greyed),
    Title("lblunitstatus(15)", "RH Valve 2", Greyed),
    {"lblL14"},
    {"lblL30"},

    // Economizer
    Title("fraustatus(3)", "Economizer"),
    Title("lblunitstatus(16)", "Outdoor Air Suitable", Greyed),
    Title("lblunitstatus(18)", "Damper Position", Greyed),
    Title("lblunitstatus(19)", "Operation", Greyed),
    {"lblOAS"},
    {"lblDPos"},
    {"lblEconState"},
};

const StartCell BCStatusCells[] = {
    {"fraBCStatus(1)", "Outputs"},
    {"lblBCStatusTitle(0)", "1"},
    {"lblOutputs(0)"},
    {"lblBCStatusTitle(1)", "2"},
    {"lblOutputs(1)"},
    {"lblBCStatusTitle(2)", "3"},
    {"lblOutputs(2)"},
    {"lblBCStatusTitle(3)", "4"},
    {"lblOutputs(3)"},
    {"lblBCStatusTitle(4)", "5"},
    {"lblOutputs(4)"},
    {"lblBCStatusTitle(5)", "6"},
    {"lblOutputs(5)"},
    {"lblBCStatusTitle(6)", "7"},
    {"lblOutputs(6)"},
    {"lblBCStatusTitle(7)", "8"},
    {"lblOutputs(7)"},
    {"fraBCStatus(2)", "Digital Inputs"},
    {"lblBCStatusTitle(8)", "D1"},
    {"lblDigitalInputs(0)"},
    {"lblBCStatusTitle(9)", "D2"},
    {"lblDigitalInputs(1)"},
    {"lblBCStatusTitle(10)", "D3"},
    {"lblDigitalInputs(2)"},
    {"lblBCStatusTitle(11)", "D4"},
    {"lblDigitalInputs(3)"},
    {"fraBCStatus(3)", "Analog Inputs"},
    {"lblBCStatusTitle(12)", "A1"},
    {"lblAnalogInputs(0)"},
    {"lblBCStatusTitle(13)", "A2"},
    {"lblAnalogInputs(1)"},
    {"lblBCStatusTitle(14)", "A3"},
    {"lblAnalogInputs(2)"},
    {"fraBCStatus(4)", "Temperatures"},
    {"lblBCStatusTitle(15)", "T1"},
    {"lblTemperatures(0)"},
    {"lblBCStatusTitle(16)", "T2"},
    {"lblTemperatures(1)"},
    {"lblBCStatusTitle(17)", "T3"},
    {"lblTemperatures(2)"},
    {"lblBCStatusTitle(18)", "T4"},
    {"lblTemperatures(3)"},
    {"fraBCStatus(5)", "Light"},
    {"lblBCStatusTitle(19)", "Light Sensor"},
    {"lblLightSensor(1)"},
};

const StartCell HeaderCells[] = {
    {"lblunitinfo(1)"}, {"lblunitinfo(2)"}, {"lblunitinfo(3)"}, {"lblunitinfo(4)"}, {"lblSystemMode"},
};

}  // namespace

const Screen& StartOfUnitStatus() {
  static const Screen start(UnitStatusCells);
  return start;
}

const Screen& StartOfBCStatus() {
  static const Screen start(BCStatusCells);
  return start;
}

const Screen& StartOfHeader() {
  static const Screen start(HeaderCells);
  return start;
}
