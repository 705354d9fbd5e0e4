#include "status/status_layout.h"

namespace {

enum Look { Normal, Greyed, Hidden };

constexpr StartCell Title(const char* control, const char* caption, Look look = Normal,
                          const char* toolTip = "") {
  return {control, caption, look == Normal, look != Hidden, toolTip};
}
constexpr StartCell Value(const char* control, Look look = Normal) {
  return {control, "", true, look != Hidden};
}

// Short values behind long titles. The economizer's operation is the other way round.
const QList<const char*> LongTitles = {"Operation", "Service Input", "100 %travel"};

// In the order in which a technician reads: what is asked of the unit, what it does about it, what the air is
// like. A column holds what changes its height last, so that the rest stays in its place.
const FrameColumns UnitStatus = {
    {{Title("fraustatus(0)", "Zone Sensor"),
      {"Discharge Air Temp", "2000 ppm"},
      {{Title("lblunitstatus(0)", "Occupied"), StartCell{"lblDemand(0)", "setup"}},
       {Title("lblunitstatus(1)", "Heat 1 (W1)"), Value("lblDemand(1)")},
       {Title("lblunitstatus(2)", "Heat 2 (W2)"), Value("lblDemand(2)")},
       {Title("lblunitstatus(28)", "Heat 3 (W3)"), Value("lblDemand(3)")},
       {Title("lblunitstatus(29)", "Heat 4 (W4)", Hidden), Value("lblDemand(4)")},
       {Title("lblunitstatus(3)", "Cool 1 (Y1)", Hidden), Value("lblDemand(5)")},
       {Title("lblunitstatus(4)", "Cool 2 (Y2)", Greyed), Value("lblDemand(6)")},
       {Title("lblunitstatus(30)", "Cool 3 (Y3)", Hidden), Value("lblDemand(7)")},
       {Title("lblunitstatus(31)", "Cool 4 (Y4)", Hidden), Value("lblDemand(8)")},
       {Title("lblunitstatus(5)", "Blower (G)", Greyed), Value("lblDemand(9)")}}},
     {Title("fraustatus(1)", "Sensors"),
      {"Discharge Air Temp", "2000 ppm"},
      {{Title("lblunitstatus(6)", "Outdoor Air Temp"), Value("lblSensors(0)")},
       {Title("lblunitstatus(7)", "Discharge Air Temp"), Value("lblSensors(1)")},
       {Title("lblunitstatus(8)", "Return Air Temp"), Value("lblSensors(2)")},
       {Title("lblunitstatus(9)", "CO2 IAQ", Greyed), Value("lblSensors(3)")},
       {Title("lblunitstatus(10)", "RH Sensor", Greyed), Value("lblSensors(4)")},
       {Title("lblunitstatus(17)", "Zone Temp", Hidden), Value("lblSensors(5)", Hidden)}}}},
    {{Title("fraustatus(5)", "Compressors"),
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},
      {{Title("lblCompressorTitle(0)", "No."), Title("lblCompressorTitle(1)", "Status"),
        Title("lblCompressorTitle(2)", "HP", Normal, "High Pressure Switches"),
        Title("lblCompressorTitle(3)", "LP", Normal, "Low Pressure Switches"),
        Title("lblCompressorTitle(4)", "FRZ", Normal, "Freezestats"),
        Title("lblCompressorTitle(5)", "RV", Greyed, "Reversing Valves"),
        Title("lblCompressorTitle(6)", "DFT", Greyed, "Defrost Temperature Switches"),
        Title("lblCompressorTitle(7)", "DFP", Greyed, "Defrost Pressure Switches")},
       {Title("lblCompressor1", "1"), Value("lblK1"), Value("lblS4"), Value("lblS87"), Value("lblS49"),
        Value("lblL1"), Value("lblS6"), Value("lblS46")},
       {Title("lblCompressor2", "2", Greyed), Value("lblK2"), Value("lblS7"), Value("lblS88"),
        Value("lblS50"), Value("lblL2"), Value("lblS9"), Value("lblS104")},
       {Title("lblCompressor3", "3", Greyed), Value("lblK14"), Value("lblS28"), Value("lblS98"),
        Value("lblS53")},
       {Title("lblCompressor4", "4", Greyed), Value("lblK146"), Value("lblS96"), Value("lblS97"),
        Value("lblS95")}},
      true},
     {Title("fraustatus(4)", "Heating"),
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},  // below those of the compressors
      {{Title("lblHeatingTitle(0)", "No."), Title("lblHeatingTitle(1)", "Status"),
        Title("lblHeatingTitle(3)", "GVS", Normal, "Gas Valve Sense"),
        Title("lblHeatingTitle(4)", "PRI", Normal, "Primary Limits"),
        Title("lblHeatingTitle(5)", "SEC", Greyed, "Secondary Limits"),
        Title("lblHeatingTitle(6)", "CAB", Greyed, "Combustion Air Proof Switch"),
        Title("lblHeatingTitle(7)", "ROS", Greyed, "Burner Rollout Switch")},
       {Title("lblHeating(0)", "1-L"), Value("lblA3"), Value("lblGV1"), Value("lblS10"), Value("lblS21"),
        Value("lblS18"), Value("lblS47")},
       {Title("lblHeating(1)", "1-H"), Value("lblA12")},
       {Title("lblHeating(2)", "2-L", Greyed), Value("lblW1"), Value("lblGV3"), Value("lblS99"),
        Value("lblS100"), Value("lblS45"), Value("lblS69")},
       {Title("lblHeating(3)", "2-H", Greyed), Value("lblW2")}},
      true},
     {Title("frasiccavel(0)", "Siccavel"),
      {"RH Valve 2", "OFF"},
      {{Title("lblunitstatus(32)", "RH Valve 1", Greyed), Value("lblL14")},
       {Title("lblunitstatus(15)", "RH Valve 2", Greyed), Value("lblL30")}}}},
    {{Title("fraustatus(6)", "Fans and Blower"),
      {"Air Flow", "OFF  ", "Fan 6", "OFF"},
      {{Title("lblunitstatus(26)", "Blower"), Value("lblFanBlower(6)")},
       {Title("lblunitstatus(27)", "Air Flow"), Value("lblFanBlower(7)")},
       {Title("lblunitstatus(20)", "Fan 1", Greyed), Value("lblFanBlower(0)"),
        Title("lblunitstatus(23)", "Fan 4", Greyed), Value("lblFanBlower(3)")},
       {Title("lblunitstatus(21)", "Fan 2", Greyed), Value("lblFanBlower(1)"),
        Title("lblunitstatus(24)", "Fan 5", Greyed), Value("lblFanBlower(4)")},
       {Title("lblunitstatus(22)", "Fan 3", Greyed), Value("lblFanBlower(2)"),
        Title("lblunitstatus(25)", "Fan 6", Greyed), Value("lblFanBlower(5)")}}},
     {Title("fraustatus(2)", "Exhaust Fan Control "),
      LongTitles,
      {{Title("lblunitstatus(12)", ""), Wider, Value("lbxFan(0)")},
       {Title("lblunitstatus(13)", ""), Wider, Value("lbxFan(1)")},
       {Title("lblunitstatus(11)", ""), Wider, Value("lbla17")}}},
     {Title("fraustatus(3)", "Economizer"),
      LongTitles,
      {{Title("lblunitstatus(16)", "Outdoor Air Suitable", Greyed), Wider, Value("lblOAS")},
       {Title("lblunitstatus(18)", "Damper Position", Greyed), Wider, Value("lblDPos")},
       {Title("lblunitstatus(19)", "Operation", Greyed), Value("lblEconState")}}}},
};

const FrameColumns BCStatus = {
    {{Title("fraBCStatus(1)", "Outputs"),
      {"Temp", "OFF"},
      {{Title("lblBCStatusTitle(0)", "1"), Value("lblOutputs(0)")},
       {Title("lblBCStatusTitle(1)", "2"), Value("lblOutputs(1)")},
       {Title("lblBCStatusTitle(2)", "3"), Value("lblOutputs(2)")},
       {Title("lblBCStatusTitle(3)", "4"), Value("lblOutputs(3)")},
       {Title("lblBCStatusTitle(4)", "5"), Value("lblOutputs(4)")},
       {Title("lblBCStatusTitle(5)", "6"), Value("lblOutputs(5)")},
       {Title("lblBCStatusTitle(6)", "7"), Value("lblOutputs(6)")},
       {Title("lblBCStatusTitle(7)", "8"), Value("lblOutputs(7)")}}}},
    {{Title("fraBCStatus(2)", "Digital Inputs"),
      {"Temp", "10.0 V"},
      {{Title("lblBCStatusTitle(8)", "D1"), Value("lblDigitalInputs(0)")},
       {Title("lblBCStatusTitle(9)", "D2"), Value("lblDigitalInputs(1)")},
       {Title("lblBCStatusTitle(10)", "D3"), Value("lblDigitalInputs(2)")},
       {Title("lblBCStatusTitle(11)", "D4"), Value("lblDigitalInputs(3)")}}},
     {Title("fraBCStatus(3)", "Analog Inputs"),
      {"Temp", "10.0 V"},
      {{Title("lblBCStatusTitle(12)", "A1"), Value("lblAnalogInputs(0)")},
       {Title("lblBCStatusTitle(13)", "A2"), Value("lblAnalogInputs(1)")},
       {Title("lblBCStatusTitle(14)", "A3"), Value("lblAnalogInputs(2)")}}}},
    {{Title("fraBCStatus(4)", "Temperatures"),
      {"Temp", "-50 °F"},
      {{Title("lblBCStatusTitle(15)", "T1"), Value("lblTemperatures(0)")},
       {Title("lblBCStatusTitle(16)", "T2"), Value("lblTemperatures(1)")},
       {Title("lblBCStatusTitle(17)", "T3"), Value("lblTemperatures(2)")},
       {Title("lblBCStatusTitle(18)", "T4"), Value("lblTemperatures(3)")}}},
     {Title("fraBCStatus(5)", "Light"),
      {"Temp", "Light"},
      {{Title("lblBCStatusTitle(19)", "Light Sensor"), Value("lblLightSensor(1)")}}}},
};

}  // namespace

const FrameColumns& UnitStatusLayout() { return UnitStatus; }
const FrameColumns& BCStatusLayout() { return BCStatus; }
