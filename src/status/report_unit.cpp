#include "status/report_unit.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "status/header.h"

namespace {

void WriteUnit(ReportWriter& report, const Screen& header, const std::optional<QString>& description) {
  report.Row("Address: ", header.Caption("lblunitinfo(1)"));
  if (description) report.Row("Description: ", *description);
  report.Row("Controller Type: ", header.Caption("lblunitinfo(3)") + ' ' + header.Caption("lblunitinfo(4)"));
  report.Row("Status: ", header.Caption("lblunitinfo(2)"));
}

void WriteMode(ReportWriter& report, const Screen& header) {
  report.Row("Mode: ", header.Caption("lblSystemMode"));
}

}  // namespace

QString UnitReportTitle(ReportFor reader, const QString& begin, Address unit) {
  const auto typeText = reader == ReportFor::Printer ? &GetUnitTypeCode : &GetUnitTypeName;
  return begin + QString::number(unit) + '-' + typeText(GetDeviceType(unit), unit) + "  (" + NetworkName +
         ") created by Zelvo";
}

void WriteUnitRows(ReportWriter& report, const QString& description) {
  WriteUnit(report, Header(report.Unit(), 0), description);
}

void WriteModeRow(ReportWriter& report) { WriteMode(report, Header(report.Unit(), 0)); }

void ReportWriter::UnitBlock(const Screen& header, Description description) {
  WriteUnit(*this, header, description == Description::Empty ? std::optional(QString()) : std::nullopt);
  WriteMode(*this, header);
}
