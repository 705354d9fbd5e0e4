// The Errors tab of a controller, as a report on paper or in a file: each alarm with what is wrong and what
// to do about it.
#pragma once

#include <optional>

#include "core/alarm_history.h"
#include "ui/report.h"

// Without alarms when they haven't been read yet.
PrintDocument AlarmReport(ReportFor reader, Address unit, const std::optional<QList<PastAlarm>>& alarms);
