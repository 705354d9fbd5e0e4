#include "status/report/report_writer.h"
#include "status/rooftop_rows.h"
#include "status/status_fields.h"

using namespace StatusTab;

namespace {

// A row is left out while the row or column of the screen that it comes from is greyed.
struct ReportRow {
  const char* label;
  const char* value;
  const char* row = nullptr;
  const char* column = nullptr;
  bool mayBeBlank = false;  // a file has no line for it then
};

const ReportRow Heating[] = {
    {"Low Fire 1 (A3): ", Heat1.state},
    {"High Fire 1 (W1): ", Heat1High.state},
    {nullptr, Heat1.gasValve},
    {"Primary Limit1 (S10): ", Heat1.primaryLimit},
    {"Secondary Limit 1 (S21): ", Heat1.secondaryLimit},
    {"CAB1 (S18): ", Heat1.combustionAir, nullptr, HeatHeads.combustionAir, true},
    {"ROS1 (S47): ", Heat1.rollOut, nullptr, HeatHeads.rollOut, true},
    {"Low Fire 2 (A12): ", Heat2.state, Heat2.title},
    {"High Fire 2 (W2): ", Heat2High.state, Heat2.title},
    {nullptr, Heat2.gasValve, Heat2.title},
    {"Primary Limit2 (S99): ", Heat2.primaryLimit, Heat2.title},
    {"Secondary Limit 2 (S100): ", Heat2.secondaryLimit, Heat2.title},
    {"CAB2 (S45): ", Heat2.combustionAir, Heat2.title, HeatHeads.combustionAir, true},
    {"ROS2 (S69): ", Heat2.rollOut, Heat2.title, HeatHeads.rollOut, true},
};

constexpr const char* HeatPumpOnly = CompressorHeads.reversingValve;
const ReportRow Compressors[] = {
    {"Compressor1 (K1): ", Compressor1.state},
    {"Hi Pressure1 (S4): ", Compressor1.highPressure},
    {"Lo Pressure1 (S87): ", Compressor1.lowPressure},
    {"Freezestat1 (S49): ", Compressor1.freezestat},
    {"Rev. Valve1 (L1): ", Compressor1.reversingValve, nullptr, HeatPumpOnly},
    {"Defrost Temp.1 (S6): ", Compressor1.defrostTemperature, nullptr, HeatPumpOnly},
    {"Defrost Pressure1 (S46): ", Compressor1.defrostPressure, nullptr, HeatPumpOnly},
    {"Compressor2 (K2): ", Compressor2.state, Compressor2.title},
    {"Hi Pressure2 (S7): ", Compressor2.highPressure, Compressor2.title},
    {"Lo Pressure2 (S88): ", Compressor2.lowPressure, Compressor2.title},
    {"Freezestat2 (S50): ", Compressor2.freezestat, Compressor2.title},
    {"Rev. Valve2 (L2): ", Compressor2.reversingValve, Compressor2.title, HeatPumpOnly},
    {"Defrost Temp.2 (S9): ", Compressor2.defrostTemperature, Compressor2.title, HeatPumpOnly},
    {"Defrost Pressure2 (S104): ", Compressor2.defrostPressure, Compressor2.title, HeatPumpOnly},
    {"Compressor3 (K14): ", Compressor3.state, Compressor3.title},
    {"Hi Pressure3 (S28): ", Compressor3.highPressure, Compressor3.title},
    {"Lo Pressure3 (S98): ", Compressor3.lowPressure, Compressor3.title},
    {"Freezestat3 (S53): ", Compressor3.freezestat, Compressor3.title},
    {"Compressor4 (K146): ", Compressor4.state, Compressor4.title},
    {"Hi Pressure4 (S96): ", Compressor4.highPressure, Compressor4.title},
    {"Lo Pressure4 (S97): ", Compressor4.lowPressure, Compressor4.title},
    {"Freezestat4 (S95): ", Compressor4.freezestat, Compressor4.title},
};

const ReportRow Fans[] = {
    {"Outdoor Fan1 (K10): ", Fan1.value, Fan1.title},
    {"Outdoor Fan2 (K68): ", Fan2.value, Fan2.title},
    {"Outdoor Fan3 (K149): ", Fan3.value, Fan3.title},
    {"Outdoor Fan4 (K150): ", Fan4.value, Fan4.title},
    {"Outdoor Fan5 (K152): ", Fan5.value, Fan5.title},
    {"Outdoor Fan6 (K153): ", Fan6.value, Fan6.title},
    {"Blower (K3): ", Blower.value, Blower.title},
    {"Air Flow (S52): ", AirFlow.value, AirFlow.title, nullptr, true},
};

// Electric heat has its limit in the column of the gas valve.
QString LabelOf(const ReportRow& row, const Screen& screen) {
  if (row.label) return row.label;
  const bool gas = screen.Caption(HeatHeads.gasValve) == "GVS";
  if (!row.row) return gas ? "Gas Valve Sense1 (GV1): " : "Electric Heat1 (S15): ";
  return gas ? "Gas Valve2 (GV3): " : "Electric Heat2 (S63): ";
}

template <size_t Count>
void WriteRows(ReportWriter& report, const Screen& screen, const char* heading,
               const ReportRow (&rows)[Count]) {
  report.Heading(heading);
  for (const ReportRow& row : rows) {
    const QString& value = screen.Caption(row.value);
    if (row.row && !screen[row.row].enabled) continue;
    if (row.column && !screen[row.column].enabled) continue;
    if (row.mayBeBlank && value.isEmpty() && !report.OnPaper()) continue;
    report.Row(LabelOf(row, screen), value);
  }
}

void WriteSensors(ReportWriter& report, const Screen& screen) {
  report.Heading("SENSORS");
  report.Row("OAT (RT17): ", screen.Caption(OutdoorAir.value));
  report.Row("DAT (RT6): ", screen.Caption(DischargeAir.value));
  report.Row("RAT (RT16): ", screen.Caption(ReturnAir.value));
  const QString& quality = screen.Caption(AirQuality.value);
  if (!quality.isEmpty()) report.Row(IsA24ForOAC(report.Unit()) ? "OAC (A24): " : "CO2 IAQ (A63): ", quality);
  const QString& humidity = screen.Caption(Humidity.value);
  if (!humidity.isEmpty()) report.Row("RH Sensor (A91): ", humidity);
}

void WriteEconomizer(ReportWriter& report, const Screen& screen) {
  report.Heading("ECONOMIZER");
  report.Row("OAS: ", screen.Caption(OutdoorAirSuitable.value));
  report.Row("Damper Position: ", screen.Caption(DamperPosition.value));
  if (report.OnPaper()) report.Plain("Econ. State: ");
  report.Row(report.OnPaper() ? "" : "Econ. State: ", screen.Caption(EconomizerOperation.value));

  report.Heading("EXHAUST FAN CONTROL");
  report.Row(report.OnPaper() ? "Exhaust Fan Stg1: " : screen.Caption(ExhaustStage1.title) + ": ",
             screen.Caption(ExhaustStage1.value));
  report.Row(report.OnPaper() ? "Exhaust Fan Stg2: " : screen.Caption(ExhaustStage2.title) + ": ",
             screen.Caption(ExhaustStage2.value));
}

}  // namespace

void WriteRooftop(ReportWriter& report, const Screen& screen) {
  WriteSensors(report, screen);
  WriteRows(report, screen, "HEATING STAGE", Heating);
  WriteRows(report, screen, "COMPRESSORS", Compressors);
  WriteRows(report, screen, "FANS/BLOWER", Fans);
  if (screen[OutdoorAirSuitable.title].enabled) WriteEconomizer(report, screen);
  // The unit dries the air by its humidity sensor.
  if (!screen[Humidity.title].enabled) return;
  report.Heading("SICCAVEL");
  report.Row("Reheat Valve 1 (L14): ", screen.Caption(ReheatValve1.value));
  report.Row("Reheat Valve 2 (L30): ", screen.Caption(ReheatValve2.value));
}
