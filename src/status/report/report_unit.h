// The lines that say which unit a report is of, as the header above the tabs does.
#pragma once

#include "status/report/report_writer.h"

// "STATUS FOR UNIT " becomes "STATUS FOR UNIT 5-TGx  (Plant2) created by Zelvo". A file names the type in
// full.
QString UnitReportTitle(ReportFor reader, const QString& begin, Address unit);

// Without a description there is no row for it. The zone is the node's, as in a Selection.
void WriteUnitRows(ReportWriter& report, const std::optional<QString>& description = QString(), int zone = 0);
void WriteModeRow(ReportWriter& report, int zone = 0);
