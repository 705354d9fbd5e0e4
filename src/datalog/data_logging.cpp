#include "datalog/data_logging.h"

#include "datalog/progress_window.h"
#include "datalog/setup_window.h"

void DataLogging::ShowDataLogSetup() {
  if (LogProgressWindow* earlier = progress_.Get()) earlier->Unload();
  LogSetupWindow& setup = setup_.Open();
  connect(&setup, &LogSetupWindow::Begun, this, &DataLogging::Carry, Qt::UniqueConnection);
  setup.Present();
}

void DataLogging::Carry(const LogRun& run) {
  LogProgressWindow& progress = progress_.Open(run);
  connect(&progress, &LogProgressWindow::RunEnded, this, [this] { SetRunning(false); });
  SetRunning(true);
  progress.Present();
}

void DataLogging::SetRunning(bool running) {
  running_ = running;
  emit RunningChanged(running);
}

DataLogging& TheDataLogging() {
  static DataLogging logging;
  return logging;
}
