// The window that carries a run from its first row to its workbook. Closing it stops the run.
#pragma once

#include <QCheckBox>
#include <QProgressBar>
#include <QPushButton>

#include "datalog/log_run.h"
#include "datalog/show_workbook.h"
#include "platform/timer.h"
#include "platform/window.h"

class LogProgressWindow : public Window {
  Q_OBJECT

 public:
  explicit LogProgressWindow(const LogRun& begun);

  bool IsRunning() const { return tmrUpdateForm_.Enabled(); }

  // The export that says nothing, passes over a bad log, and draws charts when the box is not ticked.
  void excel2007();

 signals:
  void RunEnded();

 protected:
  void OnLoad() override;
  bool OnUnload() override;

 private:
  void OnTick();
  void ShowSamplesTaken();
  void ShowShareWritten();
  void ShowPercent(const QString& percent);
  void EndRun();
  void OnExcel();
  void Export(WorkbookOrder order, const std::function<void(const QString&)>& failed);

  LogRun run_;
  Timer tmrUpdateForm_{500, [this] { OnTick(); }};
  QProgressBar* prgDLog_;
  QCheckBox* chkExcel2007_;
  QPushButton *cmdExcel_, *cmdStop_;
};
