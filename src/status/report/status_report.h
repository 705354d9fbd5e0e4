// What the Status tab shows, as a report on paper or in a file.
#pragma once

#include "core/address.h"
#include "ui/report.h"

PrintDocument StatusReport(ReportFor reader, Address unit, int zone);
