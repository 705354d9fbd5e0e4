#include "status/status_report.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "status/report_unit.h"
#include "status/unit_status.h"

namespace {

struct LabelledCell {
  const char* label;
  const char* cell;
};

void WriteFilled(ReportWriter& report, const Screen& screen, const char* heading,
                 std::initializer_list<LabelledCell> rows) {
  if (screen.Caption(rows.begin()->cell).isEmpty()) return;
  report.Heading(heading);
  for (const auto& [label, cell] : rows)
    if (!screen.Caption(cell).isEmpty()) report.Row(label, screen.Caption(cell));
}

void WriteThermostatControl(ReportWriter& report, const Screen& screen) {
  report.Heading("SENSORS");
  const char* const sensors[] = {"OAT: ", "DAT: ", "RAT: ", "IAQ: ", "RH Sensor: "};
  for (int i = 0; i < 5; ++i)
    report.Row(sensors[i], screen.Caption(QString("lblSensors(%1)").arg(i).toStdString()));

  report.Heading("OPTIONAL INPUTS");
  for (const auto& [title, cell] : {LabelledCell{"lblunitstatus(11)", "lbla17"},
                                    {"lblunitstatus(12)", "lbxFan(0)"},
                                    {"lblunitstatus(13)", "lbxFan(1)"}})
    report.Row(screen.Caption(title) + ": ", screen.Caption(cell));

  WriteFilled(report, screen, "HEATING OUTPUTS", {{"W1: ", "lblA3"}, {"W2: ", "lblW1"}});
  WriteFilled(report, screen, "COOLING OUTPUTS",
              {{"Y1: ", "lblK1"}, {"Y2: ", "lblK2"}, {"Y3: ", "lblK14"}, {"Rev. Valve1: ", "lblL1"}});
  WriteFilled(report, screen, "FANS/BLOWER",
              {{"Blower: ", "lblFanBlower(6)"}, {"Air Flow: ", "lblFanBlower(7)"}});
  if (report.OnPaper()) WriteFilled(report, screen, "ECONOMIZER", {{"Damper Position: ", "lblDPos"}});
}

void WriteBuildingController(ReportWriter& report) {
  const Address unit = report.Unit();
  WriteUnitRows(report, report.OnPaper() ? QString() : ZoneDescriptions[unit][0]);

  const Screen screen = UnitStatus(unit, 0);
  const QString inputs = report.OnPaper() ? " INTPUTS" : " INPUTS";
  const struct {
    QString heading;
    const char* cells;
    int count;
  } groups[] = {{"OUTPUTS", "lblOutputs", 8},
                {"DIGITAL" + inputs, "lblDigitalInputs", 4},
                {"ANALOG" + inputs, "lblAnalogInputs", 3},
                {"TEMPERATURE" + inputs, "lblTemperatures", 4}};
  for (const auto& [heading, cells, count] : groups) {
    report.Heading(heading);
    for (int i = 0; i < count; ++i)
      report.Row(QString("%1: ").arg(i + 1),
                 screen.Caption(QString("%1(%2)").arg(cells).arg(i).toStdString()));
  }
  report.Heading("LIGHT SENSOR");
  report.Plain(screen.Caption("lblLightSensor(1)"));
}

}  // namespace

PrintDocument StatusReport(ReportFor reader, Address unit, int zone) {
  const char* title = reader == ReportFor::Printer ? "STATUS FOR UNIT " : "STATUS FOR CONTROLLER ";
  ReportWriter report(reader, unit, UnitReportTitle(reader, title, unit));
  const int type = GetDeviceType(unit);
  if (type == BCType) {
    WriteBuildingController(report);
    return report.Document();
  }

  report.WideRow("Address: ", Number(unit).text);
  report.WideRow("Controller Type: ", GetDeviceClassName(type) + ' ' + GetVersionText(unit));
  report.WideRow("Status: ", GetUnitStateText(unit - 1));
  report.WideRow("Mode: ", HasSentStatus(unit) ? GetSystemModeName(GetSystemModeCode(unit)) : QString());
  if (type == NTCType && report.OnPaper()) report.Blank();
  if (HasSentStatus(unit)) WriteDemand(report);
  if (type == NTCType)
    WriteThermostatControl(report, UnitStatus(unit, zone));
  else
    WriteRooftop(report, UnitStatus(unit, zone));
  return report.Document();
}
