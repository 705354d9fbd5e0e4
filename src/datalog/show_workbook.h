// Makes a workbook of logs and opens it in the user's spreadsheet program, while the tool goes on.
#pragma once

#include <QWidget>
#include <functional>

#include "datalog/log_workbook.h"

struct WorkbookWatcher {
  std::function<void(const QString& failure)> failed;  // without it, nothing at all is said
  std::function<void()> ended;                         // well or not
};

// Returns at once. What takes longer than a second shows its progress.
void ShowLogsInWorkbook(const WorkbookOrder& order, const WorkbookWatcher& watcher);

// Asks for a log of an earlier run and shows it. The button that led here rests meanwhile.
void BrowseLogReport(QWidget* button);
