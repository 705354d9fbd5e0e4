// The GP Boards Detail tab on paper and in a file.
#pragma once

#include "core/address.h"
#include "ui/report.h"
#include "ui/screen.h"

PrintDocument BoardsReport(ReportFor reader, Address unit, const Screen& screen);
