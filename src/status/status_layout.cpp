#include "status/status_layout.h"

#include <span>

#include "status/status_fields.h"

using namespace StatusTab;

namespace {

enum Look { Normal, Greyed, Hidden };

constexpr StartCell Title(const char* control, const char* caption, Look look = Normal,
                          const char* toolTip = "") {
  return {control, caption, look == Normal, look != Hidden, toolTip};
}

using StartCells = QList<StartCell>;

StartCells Row(const Field& field, const char* caption, Look look = Normal) {
  return {Title(field.title, caption, look), {field.value}};
}
StartCells WideRow(const Field& field, const char* caption, Look look = Normal) {
  return {Title(field.title, caption, look), Wider, {field.value}};
}
QList<StartCells> Rows(std::span<const Field> fields, const QList<const char*>& captions) {
  QList<StartCells> rows;
  for (const Field& field : fields) rows.append(Row(field, captions[rows.size()]));
  return rows;
}

// A row of a table ends with the last control that it has.
StartCells Across(const StartCell& title, std::initializer_list<const char*> values) {
  StartCells row{title};
  for (const char* value : values)
    if (value) row += StartCell{value};
  return row;
}
StartCells Row(const CompressorRow& row, const char* caption, Look look = Normal) {
  return Across(Title(row.title, caption, look),
                {row.state, row.highPressure, row.lowPressure, row.freezestat, row.reversingValve,
                 row.defrostTemperature, row.defrostPressure});
}
StartCells Row(const HeatRow& row, const char* caption, Look look = Normal) {
  return Across(Title(row.title, caption, look), {row.state, row.gasValve, row.primaryLimit,
                                                  row.secondaryLimit, row.combustionAir, row.rollOut});
}

// Short values behind long titles. The economizer's operation is the other way round.
const QList<const char*> LongTitles = {"Operation", "Service Input", "100 %travel"};

// In the order in which a technician reads: what is asked of the unit, what it does about it, what the air is
// like. A column holds what changes its height last, so that the rest stays in its place.
const FrameColumns UnitStatus = {
    {{{DemandFrame, "Zone Sensor"},
      {"Discharge Air Temp", "2000 ppm"},
      {{Title(Occupied.title, "Occupied"), {Occupied.value, "setup"}},
       Row(DemandRows[1], "Heat 1 (W1)"),
       Row(DemandRows[2], "Heat 2 (W2)"),
       Row(DemandRows[3], "Heat 3 (W3)"),
       Row(DemandRows[4], "Heat 4 (W4)", Hidden),
       Row(DemandRows[5], "Cool 1 (Y1)", Hidden),
       Row(DemandRows[6], "Cool 2 (Y2)", Greyed),
       Row(DemandRows[7], "Cool 3 (Y3)", Hidden),
       Row(DemandRows[8], "Cool 4 (Y4)", Hidden),
       Row(DemandRows[9], "Blower (G)", Greyed)}},
     {{SensorFrame, "Sensors"},
      {"Discharge Air Temp", "2000 ppm"},
      {Row(OutdoorAir, "Outdoor Air Temp"),
       Row(DischargeAir, "Discharge Air Temp"),
       Row(ReturnAir, "Return Air Temp"),
       Row(AirQuality, "CO2 IAQ", Greyed),
       Row(Humidity, "RH Sensor", Greyed),
       {Title(OwnZoneSensor.title, "Zone Temp", Hidden),
        {.control = OwnZoneSensor.value, .visible = false}}}}},
    {{{CompressorFrame, "Compressors"},
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},
      {{Title(CompressorHeads.title, "No."), Title(CompressorHeads.state, "Status"),
        Title(CompressorHeads.highPressure, "HP", Normal, "High Pressure Switches"),
        Title(CompressorHeads.lowPressure, "LP", Normal, "Low Pressure Switches"),
        Title(CompressorHeads.freezestat, "FRZ", Normal, "Freezestats"),
        Title(CompressorHeads.reversingValve, "RV", Greyed, "Reversing Valves"),
        Title(CompressorHeads.defrostTemperature, "DFT", Greyed, "Defrost Temperature Switches"),
        Title(CompressorHeads.defrostPressure, "DFP", Greyed, "Defrost Pressure Switches")},
       Row(Compressor1, "1"),
       Row(Compressor2, "2", Greyed),
       Row(Compressor3, "3", Greyed),
       Row(Compressor4, "4", Greyed)},
      true},
     {{HeatFrame, "Heating"},
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},  // below those of the compressors
      {{Title(HeatHeads.title, "No."), Title(HeatHeads.state, "Status"),
        Title(HeatHeads.gasValve, "GVS", Normal, "Gas Valve Sense"),
        Title(HeatHeads.primaryLimit, "PRI", Normal, "Primary Limits"),
        Title(HeatHeads.secondaryLimit, "SEC", Greyed, "Secondary Limits"),
        Title(HeatHeads.combustionAir, "CAB", Greyed, "Combustion Air Proof Switch"),
        Title(HeatHeads.rollOut, "ROS", Greyed, "Burner Rollout Switch")},
       Row(Heat1, "1-L"),
       Row(Heat1High, "1-H"),
       Row(Heat2, "2-L", Greyed),
       Row(Heat2High, "2-H", Greyed)},
      true},
     {{ReheatFrame, "Siccavel"},
      {"RH Valve 2", "OFF"},
      {Row(ReheatValve1, "RH Valve 1", Greyed), Row(ReheatValve2, "RH Valve 2", Greyed)}}},
    {{{FanFrame, "Fans and Blower"},
      {"Air Flow", "OFF  ", "Fan 6", "OFF"},
      {Row(Blower, "Blower"), Row(AirFlow, "Air Flow"),
       Row(Fan1, "Fan 1", Greyed) + Row(Fan4, "Fan 4", Greyed),
       Row(Fan2, "Fan 2", Greyed) + Row(Fan5, "Fan 5", Greyed),
       Row(Fan3, "Fan 3", Greyed) + Row(Fan6, "Fan 6", Greyed)}},
     {{ExhaustFrame, "Exhaust Fan Control "},
      LongTitles,
      {WideRow(ExhaustStage1, ""), WideRow(ExhaustStage2, ""), WideRow(ServiceInput, "")}},
     {{EconomizerFrame, "Economizer"},
      LongTitles,
      {WideRow(OutdoorAirSuitable, "Outdoor Air Suitable", Greyed),
       WideRow(DamperPosition, "Damper Position", Greyed), Row(EconomizerOperation, "Operation", Greyed)}}},
};

const FrameColumns BCStatus = {
    {{{BCOutputFrame, "Outputs"},
      {"Temp", "OFF"},
      Rows(BCOutputs, {"1", "2", "3", "4", "5", "6", "7", "8"})}},
    {{{BCDigitalFrame, "Digital Inputs"},
      {"Temp", "10.0 V"},
      Rows(BCDigitalInputs, {"D1", "D2", "D3", "D4"})},
     {{BCAnalogFrame, "Analog Inputs"}, {"Temp", "10.0 V"}, Rows(BCAnalogInputs, {"A1", "A2", "A3"})}},
    {{{BCTemperatureFrame, "Temperatures"},
      {"Temp", "-50 °F"},
      Rows(BCTemperatures, {"T1", "T2", "T3", "T4"})},
     {{BCLightFrame, "Light"}, {"Temp", "Light"}, {Row(BCLightSensor, "Light Sensor")}}},
};

}  // namespace

const FrameColumns& UnitStatusLayout() { return UnitStatus; }
const FrameColumns& BCStatusLayout() { return BCStatus; }
