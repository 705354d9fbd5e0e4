// The lines that say which unit a report is of, as the header above the tabs does.
#pragma once

#include "status/report_writer.h"

// "STATUS FOR UNIT " becomes "STATUS FOR UNIT 5-TGx  (Plant2) created by Zelvo". A file names the type in
// full.
QString UnitReportTitle(ReportFor reader, const QString& begin, Address unit);

void WriteUnitRows(ReportWriter& report, const QString& description = {});
void WriteModeRow(ReportWriter& report);
