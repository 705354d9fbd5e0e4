// The Equipment Configuration tab on paper or in a file, each value with the parameter that it comes from.
#pragma once

#include "core/address.h"
#include "ui/report.h"

PrintDocument EquipmentReport(ReportFor reader, Address unit);
