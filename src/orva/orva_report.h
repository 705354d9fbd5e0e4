// All parameters of a device, on paper or in a file, with the values and units of the list.
#pragma once

#include "orva/working_set.h"
#include "ui/report.h"

PrintDocument OrvaReport(ReportFor reader, const WorkingSet& set);
