// Leads from the set-up to the run. A run outlives the window that it was started from, so none owns it.
#pragma once

#include "platform/window.h"

class LogProgressWindow;
class LogRun;
class LogSetupWindow;

class DataLogging : public QObject {
  Q_OBJECT

 public:
  void ShowDataLogSetup();  // the window of an earlier run closes
  bool IsRunning() const { return running_; }

 signals:
  void RunningChanged(bool running);

 private:
  void Carry(const LogRun& run);
  void SetRunning(bool running);

  WindowSlot<LogSetupWindow> setup_;
  WindowSlot<LogProgressWindow> progress_;
  bool running_ = false;
};

DataLogging& TheDataLogging();
