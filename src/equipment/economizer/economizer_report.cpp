#include "equipment/economizer/economizer_report.h"

#include "equipment/economizer/economizer_layout.h"
#include "status/report/report_unit.h"

namespace {

struct Row {
  QString label;
  const char* cell;
  bool written = true;
};

void WriteSection(ReportWriter& report, const Screen& screen, const char* heading,
                  std::initializer_list<Row> rows) {
  report.Heading(heading);
  for (const auto& [label, cell, written] : rows)
    if (written) report.Row(label, screen.Caption(cell));
}

QString AirQualityLabel(const ReportWriter& report, const Screen& screen) {
  const QString& title = screen.Caption(AirQualityTitle);
  if (report.OnPaper()) return title + ": ";
  return title == OutdoorAirControlCaption ? "Outdoor Air Control Sensor: " : "Indoor Air Quality Sensor: ";
}

}  // namespace

PrintDocument EconomizerReport(ReportFor reader, Address unit, const Screen& screen) {
  const char* title = reader == ReportFor::Printer ? "ECONOMIZER FOR CONTROL " : "ECONOMIZER FOR CONTROLLER ";
  ReportWriter report(reader, unit, UnitReportTitle(reader, title, unit));
  WriteUnitRows(report);
  WriteModeRow(report);

  const auto filled = [&](const char* cell) { return !screen.Caption(cell).isEmpty(); };
  const auto enthalpy = [&](const char* label, const char* itsTitle, const char* cell) {
    return Row{label, cell, report.OnPaper() ? screen[itsTitle].enabled : filled(cell)};
  };
  report.Heading("MODE OF OPERATION");
  for (const QString& line : screen.Caption("lblEconModeOp").split('\n')) report.Plain(line);
  WriteSection(report, screen, "ECONOMIZER MODE",
               {{"Differential: ", "lblEconDiff"},
                {"Control Mode: ", "lblEconCtlMode"},
                {"Outdoor Air Suitable: ", "lblEconOAS"}});
  WriteSection(report, screen, "ENTAHLPY CONTROL",
               {enthalpy("Enthalpy Setpoint: ", EnthalpySetpointTitle, "lblEconEnthalpySet"),
                enthalpy("Outdoor Enthalpy: ", OutdoorEnthalpyTitle, "lblEconOutdoorEnthalpy"),
                enthalpy("Indoor Enthalpy: ", IndoorEnthalpyTitle, "lblEconIndoorEnthalpy")});
  WriteSection(report, screen, "DAMPER",
               {{"Damper Position: ", "lblEconDamperPos"},
                {"Min. Damper Position Set: ", "lblEconMinPosSet"},
                {"Max. Damper Position Set: ", "lblEconMaxPosSet", screen[MaximumDamperTitle].enabled}});
  WriteSection(report, screen, "CONTROL INPUTS",
               {{"Override: ", "lblEconOverride"},
                {"Occupied: ", "lblEconNightSetback"},
                {"Warmup: ", "lblEconWarmup"},
                {"Cooldown: ", "lblEconCoolDown"},
                {AirQualityLabel(report, screen), "lblEconIAQSensor", filled("lblEconIAQSensor")}});
  WriteSection(report, screen, "OUTPUTS",
               {{"Exhaust Fan Stg1: ", FirstExhaustState},
                {"Exhaust Fan Stg2: ", SecondExhaustState},
                {"Damper Drive: ", "lblEconDamperDriver"}});
  WriteSection(report, screen, "TEMPERATURES",
               {{"Return Air Temperature: ", "lblEconRAT"},
                {"Discharge Air Temperature: ", "lblEconDAT"},
                {"Outdoor Air Temperature: ", "lblEconOAT"}});
  return report.Document();
}
