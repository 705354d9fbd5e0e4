// The Economizer Detail tab on paper and in a file.
#pragma once

#include "core/address.h"
#include "ui/report.h"
#include "ui/screen.h"

PrintDocument EconomizerReport(ReportFor reader, Address unit, const Screen& screen);
