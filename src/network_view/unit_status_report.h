// The network view's grid as a report.
#pragma once

#include "ui/report.h"

// The cells as the grid shows them, 13 in each row, its headings first.
PrintDocument UnitStatusReport(const QList<QStringList>& rows, ReportFor reader);
