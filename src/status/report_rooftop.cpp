#include "status/report_writer.h"
#include "status/rooftop_rows.h"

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
    {"Low Fire 1 (A3): ", "lblA3"},
    {"Low Fire 2 (A12): ", "lblA12"},
    {nullptr, "lblGV1"},
    {"Primary Limit1 (S10): ", "lblS10"},
    {"Secondary Limit 1 (S21): ", "lblS21"},
    {"CAB1 (S18): ", "lblS18", nullptr, "lblHeatingTitle(6)", true},
    {"ROS1 (S47): ", "lblS47", nullptr, "lblHeatingTitle(7)", true},
    {"High Fire 1 (W1): ", "lblW1", "lblHeating(2)"},
    {"High Fire 2 (W2): ", "lblW2", "lblHeating(2)"},
    {nullptr, "lblGV3", "lblHeating(2)"},
    {"Primary Limit2 (S99): ", "lblS99", "lblHeating(2)"},
    {"Secondary Limit 2 (S100): ", "lblS100", "lblHeating(2)"},
    {"CAB2 (S45): ", "lblS45", "lblHeating(2)", "lblHeatingTitle(6)", true},
    {"ROS2 (S69): ", "lblS69", "lblHeating(2)", "lblHeatingTitle(7)", true},
};

const ReportRow Compressors[] = {
    {"Compressor1 (K1): ", "lblK1"},
    {"Hi Pressure1 (S4): ", "lblS4"},
    {"Lo Pressure1 (S87): ", "lblS87"},
    {"Freezestat1 (S49): ", "lblS49"},
    {"Rev. Valve1 (L1): ", "lblL1", nullptr, "lblCompressorTitle(5)"},
    {"Defrost Temp.1 (S6): ", "lblS6", nullptr, "lblCompressorTitle(5)"},
    {"Defrost Pressure1 (S46): ", "lblS46", nullptr, "lblCompressorTitle(5)"},
    {"Compressor2 (K2): ", "lblK2", "lblCompressor2"},
    {"Hi Pressure2 (S7): ", "lblS7", "lblCompressor2"},
    {"Lo Pressure2 (S88): ", "lblS88", "lblCompressor2"},
    {"Freezestat2 (S50): ", "lblS50", "lblCompressor2"},
    {"Rev. Valve2 (L2): ", "lblL2", "lblCompressor2", "lblCompressorTitle(5)"},
    {"Defrost Temp.2 (S9): ", "lblS9", "lblCompressor2", "lblCompressorTitle(5)"},
    {"Defrost Pressure2 (S104): ", "lblS104", "lblCompressor2", "lblCompressorTitle(5)"},
    {"Compressor3 (K14): ", "lblK14", "lblCompressor3"},
    {"Hi Pressure3 (S28): ", "lblS28", "lblCompressor3"},
    {"Lo Pressure3 (S98): ", "lblS98", "lblCompressor3"},
    {"Freezestat3 (S53): ", "lblS53", "lblCompressor3"},
    {"Compressor4 (K146): ", "lblK146", "lblCompressor4"},
    {"Hi Pressure4 (S96): ", "lblS96", "lblCompressor4"},
    {"Lo Pressure4 (S97): ", "lblS97", "lblCompressor4"},
    {"Freezestat4 (S95): ", "lblS95", "lblCompressor4"},
};

const ReportRow Fans[] = {
    {"Outdoor Fan1 (K10): ", "lblFanBlower(0)", "lblunitstatus(20)"},
    {"Outdoor Fan2 (K68): ", "lblFanBlower(1)", "lblunitstatus(21)"},
    {"Outdoor Fan3 (K149): ", "lblFanBlower(2)", "lblunitstatus(22)"},
    {"Outdoor Fan4 (K150): ", "lblFanBlower(3)", "lblunitstatus(23)"},
    {"Outdoor Fan5 (K152): ", "lblFanBlower(4)", "lblunitstatus(24)"},
    {"Outdoor Fan6 (K153): ", "lblFanBlower(5)", "lblunitstatus(25)"},
    {"Blower (K3): ", "lblFanBlower(6)", "lblunitstatus(26)"},
    {"Air Flow (S52): ", "lblFanBlower(7)", "lblunitstatus(27)", nullptr, true},
};

// The third heating column is the gas valve's or the electric limit's.
QString LabelOf(const ReportRow& row, const Screen& screen) {
  if (row.label) return row.label;
  const bool gas = screen.Caption("lblHeatingTitle(3)") == "GVS";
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
  report.Row("OAT (RT17): ", screen.Caption("lblSensors(0)"));
  report.Row("DAT (RT6): ", screen.Caption("lblSensors(1)"));
  report.Row("RAT (RT16): ", screen.Caption("lblSensors(2)"));
  const QString& fourth = screen.Caption("lblSensors(3)");
  if (!fourth.isEmpty()) report.Row(IsA24ForOAC(report.Unit()) ? "OAC (A24): " : "CO2 IAQ (A63): ", fourth);
  const QString& humidity = screen.Caption("lblSensors(4)");
  if (!humidity.isEmpty()) report.Row("RH Sensor (A91): ", humidity);
}

void WriteEconomizer(ReportWriter& report, const Screen& screen) {
  report.Heading("ECONOMIZER");
  report.Row("OAS: ", screen.Caption("lblOAS"));
  report.Row("Damper Position: ", screen.Caption("lblDPos"));
  if (report.OnPaper()) report.Plain("Econ. State: ");
  report.Row(report.OnPaper() ? "" : "Econ. State: ", screen.Caption("lblEconState"));

  report.Heading("EXHAUST FAN CONTROL");
  report.Row(report.OnPaper() ? "Exhaust Fan Stg1: " : screen.Caption("lblunitstatus(12)") + ": ",
             screen.Caption("lbxFan(0)"));
  report.Row(report.OnPaper() ? "Exhaust Fan Stg2: " : screen.Caption("lblunitstatus(13)") + ": ",
             screen.Caption("lbxFan(1)"));
}

}  // namespace

void WriteRooftop(ReportWriter& report, const Screen& screen) {
  WriteSensors(report, screen);
  WriteRows(report, screen, "HEATING STAGE", Heating);
  WriteRows(report, screen, "COMPRESSORS", Compressors);
  WriteRows(report, screen, "FANS/BLOWER", Fans);
  if (screen["lblunitstatus(16)"].enabled) WriteEconomizer(report, screen);
  // The unit dries the air by its humidity sensor.
  if (!screen["lblunitstatus(10)"].enabled) return;
  report.Heading("SICCAVEL");
  report.Row("Reheat Valve 1 (L14): ", screen.Caption("lblL14"));
  report.Row("Reheat Valve 2 (L30): ", screen.Caption("lblL30"));
}
