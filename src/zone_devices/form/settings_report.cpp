#include "zone_devices/form/settings_report.h"

#include "zone_devices/form/setting_values.h"

std::optional<SettingLine> LineOf(const WorkingSet& set, const Setting& setting) {
  const std::optional<int> raw = RawOf(set, setting);
  if (!raw) return std::nullopt;
  if (IsSwitchedOff(set, setting)) return SettingLine{setting.off->inReport};
  QString label = setting.inReport.isEmpty() ? setting.caption : setting.inReport;
  if (!label.endsWith(':')) label += ':';
  const QString remark = IsScaleAssumed(set, setting) ? " (scale assumed)" : "";
  if (setting.IsBar()) return SettingLine{label, ValueText(set, setting, *raw) + remark};
  if (*raw < setting.choices.size()) return SettingLine{label, setting.choices[*raw].caption};
  return std::nullopt;
}

SettingsReport::SettingsReport(ReportFor reader, const QString& subject, const DeviceHead& head)
    : reader_(reader) {
  document = BeginReport(reader, ReportTitle(subject + " CONFIGURATION"), Margin());
  const PrintPiece column = AtColumn(IsPrinted() ? 50 : 40);
  Line({"Address: ", column, head.address});
  Line({"Controller Type: ", column, head.type + ' ' + head.version});
}

void SettingsReport::Line(const QList<PrintPiece>& pieces) {
  document.Line(QList{Blanks(Margin())} + pieces);
}

void SettingsReport::Underlined(const QList<PrintPiece>& pieces) {
  document.Underline(true);
  Line(pieces);
  document.Underline(false);
}
