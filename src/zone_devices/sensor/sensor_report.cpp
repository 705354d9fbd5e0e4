#include "zone_devices/sensor/sensor_report.h"

#include "zone_devices/form/setting_values.h"

namespace {

constexpr int RuleLength = 148, ValueColumn = 65;

// On paper the two types stand under one rule.
void AddHeading(SettingsReport& report, const Section& section) {
  if (!report.IsPrinted() || section.frame != HeatTypeFrame) {
    report.document.Line();
    report.Rule(RuleLength);
  }
  report.document.Bold(true);
  report.Underlined({section.heading});
  if (!report.IsPrinted()) report.Rule(RuleLength);
}

void AddDisplayOptions(SettingsReport& report, const WorkingSet& set, const Setting& options) {
  const int shown = ShownFlags(options, RawOf(set, options).value_or(0));
  report.Line({"Data selected to display on the main screen:"});
  for (int bit = 0; bit < OverrideButtonBit; ++bit)
    if (shown & 1 << bit) report.Line({options.choices[bit].caption});
  report.document.Line();
  report.Line(
      {shown & 1 << OverrideButtonBit ? "Override button is disabled" : "Override button is enabled"});
  report.document.Line();
}

void AddLine(SettingsReport& report, const Section& section, const SettingLine& line) {
  if (section.settings.size() == 1) return report.Line({line.value});  // the heading is its label
  if (line.value.isEmpty()) return report.Line({line.label});
  report.Line({line.label, report.IsPrinted() ? PrintPiece(" ") : AtColumn(ValueColumn), line.value});
}

}  // namespace

PrintDocument SensorReport(ReportFor reader, const DeviceHead& head, const WorkingSet& set, SensorKind kind) {
  SettingsReport report(reader, "COMFORT SENSOR", head);
  for (const Section& section : SensorSections(kind)) {
    if (IsForZoning(section.frame) && !kind.zoning) continue;
    const qsizetype first = report.document.Lines().size();
    AddHeading(report, section);
    for (const Setting& setting : section.settings) {
      if (setting.form == Setting::Flags) {
        AddDisplayOptions(report, set, setting);
      } else if (const std::optional<SettingLine> line = LineOf(set, setting)) {
        AddLine(report, section, *line);
      }
    }
    report.document.KeepTogetherFrom(first);
    if (report.IsPrinted() && section.frame == DisplayFrame) report.document.Line();
  }
  return report.document;
}
