#include "status/report/status_report.h"

#include <span>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "status/report/report_unit.h"
#include "status/status_fields.h"
#include "status/unit_status.h"

using namespace StatusTab;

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
  for (const auto& [label, cell] : {LabelledCell{"OAT: ", OutdoorAir.value},
                                    {"DAT: ", DischargeAir.value},
                                    {"RAT: ", ReturnAir.value},
                                    {"IAQ: ", AirQuality.value},
                                    {"RH Sensor: ", Humidity.value}})
    report.Row(label, screen.Caption(cell));

  report.Heading("OPTIONAL INPUTS");
  for (const Field& input : {ServiceInput, NormallyOpenInput, NormallyClosedInput})
    report.Row(screen.Caption(input.title) + ": ", screen.Caption(input.value));

  WriteFilled(report, screen, "HEATING OUTPUTS", {{"W1: ", Heat1.state}, {"W2: ", Heat2.state}});
  WriteFilled(report, screen, "COOLING OUTPUTS",
              {{"Y1: ", Compressor1.state},
               {"Y2: ", Compressor2.state},
               {"Y3: ", Compressor3.state},
               {"Rev. Valve1: ", Compressor1.reversingValve}});
  WriteFilled(report, screen, "FANS/BLOWER", {{"Blower: ", Blower.value}, {"Air Flow: ", AirFlow.value}});
  if (report.OnPaper())
    WriteFilled(report, screen, "ECONOMIZER", {{"Damper Position: ", DamperPosition.value}});
}

void WriteBuildingController(ReportWriter& report) {
  const Address unit = report.Unit();
  WriteUnitRows(report, report.OnPaper() ? QString() : ZoneDescriptions[unit][0]);

  const Screen screen = UnitStatus(unit, 0);
  const QString inputs = report.OnPaper() ? " INTPUTS" : " INPUTS";
  const auto write = [&](const QString& heading, std::span<const Field> fields) {
    report.Heading(heading);
    int number = 0;
    for (const Field& field : fields) report.Row(QString("%1: ").arg(++number), screen.Caption(field.value));
  };
  write("OUTPUTS", BCOutputs);
  write("DIGITAL" + inputs, BCDigitalInputs);
  write("ANALOG" + inputs, BCAnalogInputs);
  write("TEMPERATURE" + inputs, BCTemperatures);
  report.Heading("LIGHT SENSOR");
  report.Plain(screen.Caption(BCLightSensor.value));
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
  report.WideRow("Status: ", GetUnitStateText(unit));
  report.WideRow("Mode: ", HasSentStatus(unit) ? GetSystemModeName(GetSystemModeCode(unit)) : QString());
  if (type == NTCType && report.OnPaper()) report.Blank();
  if (HasSentStatus(unit)) WriteDemand(report);
  if (type == NTCType)
    WriteThermostatControl(report, UnitStatus(unit, zone));
  else
    WriteRooftop(report, UnitStatus(unit, zone));
  return report.Document();
}
