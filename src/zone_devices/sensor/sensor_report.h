// The configuration report of a comfort sensor: what its window holds, uploaded or not.
#pragma once

#include "zone_devices/form/settings_report.h"
#include "zone_devices/sensor/sensor_settings.h"

PrintDocument SensorReport(ReportFor reader, const DeviceHead& head, const WorkingSet& set, SensorKind kind);
