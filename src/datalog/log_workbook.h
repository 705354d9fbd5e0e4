// Logs become a workbook, a sheet for each. No window in here: it is done on a thread of its own.
#pragma once

#include <QStringList>
#include <atomic>

struct WorkbookOrder {
  QStringList logs = {};
  QString stem = {};  // the workbook's path without its extension
  bool charts = true;
  bool needsPlannedLines = false;  // in line 1, as a sign that a file which the user picked is a log
  bool skipsBadLogs = false;       // else one of them ends it all
};

struct WorkbookOutcome {
  QString path;  // empty when it failed
  QString failure;
};

// The percentage tells how much of the logs has been read. At 100 the file is being packed.
WorkbookOutcome WriteLogWorkbook(const WorkbookOrder& order, std::atomic<int>& percent);
