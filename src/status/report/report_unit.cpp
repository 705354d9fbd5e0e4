#include "status/report/report_unit.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "status/header/header_screen.h"

QString UnitReportTitle(ReportFor reader, const QString& begin, Address unit) {
  const auto typeText = reader == ReportFor::Printer ? &GetUnitTypeCode : &GetUnitTypeName;
  return ReportTitle(begin + QString::number(unit) + '-' + typeText(GetDeviceType(unit), unit) + ' ');
}

void WriteUnitRows(ReportWriter& report, const std::optional<QString>& description, int zone) {
  const Screen header = Header(report.Unit(), zone);
  report.Row("Address: ", header.Caption(HeaderField::Name));
  if (description) report.Row("Description: ", *description);
  report.Row("Controller Type: ",
             header.Caption(HeaderField::Kind) + ' ' + header.Caption(HeaderField::Version));
  report.Row("Status: ", header.Caption(HeaderField::Status));
}

void WriteModeRow(ReportWriter& report, int zone) {
  report.Row("Mode: ", Header(report.Unit(), zone).Caption(HeaderField::Mode));
}
