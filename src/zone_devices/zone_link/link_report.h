// The configuration report of a zone link: what its window holds, uploaded or not, for all 31 zones.
#pragma once

#include "zone_devices/form/settings_report.h"

PrintDocument LinkReport(ReportFor reader, const DeviceHead& head, const WorkingSet& set);
