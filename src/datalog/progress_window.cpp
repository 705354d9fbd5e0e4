#include "datalog/progress_window.h"

#include <QDir>
#include <QGridLayout>

#include "core/text_helpers.h"
#include "platform/clock.h"
#include "platform/controls/control.h"
#include "platform/files/workbook.h"
#include "platform/message_box.h"

namespace {

constexpr double FirstVersionWithoutCharts = 12;

}  // namespace

LogProgressWindow::LogProgressWindow(const LogRun& begun)
    : Window("frmZV_DLogProgress"),
      run_(begun),
      prgDLog_(Named("prgDLog", new QProgressBar)),
      chkExcel2007_(Named("chkExcel2007", new QCheckBox("Display Chart"))),
      cmdExcel_(Named("cmdExcel", new QPushButton("Excel"))),
      cmdStop_(Named("cmdStop", new QPushButton("Stop"))) {
  prgDLog_->setTextVisible(false);
  prgDLog_->setValue(0);
  chkExcel2007_->setChecked(true);
  cmdExcel_->setEnabled(false);

  auto* places = new QGridLayout(this);
  places->addWidget(prgDLog_, 0, 0, 1, 3);
  places->addWidget(chkExcel2007_, 1, 0);
  places->addWidget(cmdExcel_, 1, 1);
  places->addWidget(cmdStop_, 1, 2);
  places->setColumnStretch(0, 1);
  setFixedSize(PixelsOfTwips(7290), sizeHint().height());

  connect(cmdStop_, &QPushButton::clicked, this, &LogProgressWindow::EndRun);
  connect(cmdExcel_, &QPushButton::clicked, this, &LogProgressWindow::OnExcel);
}

void LogProgressWindow::OnLoad() {
  ShowSamplesTaken();
  tmrUpdateForm_.SetEnabled(true);
}

bool LogProgressWindow::OnUnload() {
  EndRun();
  return true;
}

void LogProgressWindow::OnTick() {
  const qint64 taken = run_.SamplesTaken();
  if (!run_.GoOn(Clock::SteadySeconds())) {
    ShowShareWritten();
    cmdStop_->setEnabled(false);
    EndRun();
  } else if (run_.SamplesTaken() != taken) {
    ShowSamplesTaken();
  }
}

void LogProgressWindow::ShowSamplesTaken() {
  const qint64 expected = SampleCount(run_.Plan().interval, run_.Plan().period);
  if (expected == 0 || run_.SamplesTaken() == 0) return ShowPercent("0");
  const double percent = 100.0 * run_.SamplesTaken() / expected;
  prgDLog_->setValue(std::min(100, qRound(percent)));
  ShowPercent(FormatNumber(percent, "##0.00"));
}

// One missing row of very many must not be rounded away.
void LogProgressWindow::ShowShareWritten() {
  const double percent = 100 * run_.ShareWritten();
  prgDLog_->setValue(static_cast<int>(percent));
  ShowPercent(percent >= 100 ? "100" : FormatNumber(std::min(percent, 99.99), "##0.00"));
}

void LogProgressWindow::ShowPercent(const QString& percent) {
  setWindowTitle(percent + "% - Data Logging Progress");
}

void LogProgressWindow::EndRun() {
  if (!IsRunning()) return;
  tmrUpdateForm_.SetEnabled(false);
  cmdExcel_->setEnabled(true);
  emit RunEnded();
  if (run_.RowsLost() == 0) return;
  PostMessageBox(QString("%1 of %2 rows could not be written to the log files in %3.")
                     .arg(run_.RowsLost())
                     .arg(run_.SamplesTaken() * run_.Plan().units.size())
                     .arg(QDir::toNativeSeparators(run_.Plan().folder)),
                 "Data Logging Error", MessageIcon::Warning);
}

void LogProgressWindow::OnExcel() {
  if (SpreadsheetVersion.toDouble() >= FirstVersionWithoutCharts) {
    for (qsizetype sheet = 0; sheet < run_.Plan().units.size() && IsLoaded(); ++sheet)
      ShowMessage(" Charting is unavailable for Excel versions 2007 or later", "Process Interrupted",
                  MessageIcon::Error);
    chkExcel2007_->setChecked(false);
  }
  Export({.charts = chkExcel2007_->isChecked()},
         [](const QString& failure) { ShowMessage(failure, "Problem Starting MS Excel"); });
}

void LogProgressWindow::excel2007() {
  Export({.charts = !chkExcel2007_->isChecked(), .skipsBadLogs = true}, {});
}

void LogProgressWindow::Export(WorkbookOrder order, const std::function<void(const QString&)>& failed) {
  EndRun();
  const LogPlan& plan = run_.Plan();
  for (const Address unit : plan.units) order.logs.append(plan.FileOf(unit));
  order.stem = QDir(plan.folder).filePath(plan.baseName.isEmpty() ? LogFolder : plan.baseName);
  cmdExcel_->setEnabled(false);
  setCursor(Qt::WaitCursor);
  ShowLogsInWorkbook(order, {failed, [window = QPointer(this)] {
                               if (window) window->Unload();
                             }});
}
