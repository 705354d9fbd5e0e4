// The report of a building controller's configuration, for the printer and for a file.
#pragma once

#include "bc_setup/bc_neighbours.h"
#include "ui/report.h"

// Whose configuration it is, as the window says it.
struct BCReportHead {
  Address controller;
  QString address, description, type, status;
  QList<BCUnit> units;  // the report names no other
};

PrintDocument BCConfigurationReport(ReportFor reader, const BCReportHead& head, const BCConfig& config);
