#include "datalog/show_workbook.h"

#include <QApplication>
#include <QDir>
#include <QProgressBar>
#include <QVBoxLayout>

#include "datalog/log_plan.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/files/program_files.h"
#include "platform/files/workbook.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "platform/program/program_end.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "platform/work_aside.h"

namespace {

constexpr int UnnoticedWait = 1000, ProgressStep = 200;

struct Job {
  std::atomic<int> percent = 0;
  WorkbookOutcome outcome;
};

// Comes up by itself. Closing it leaves the work alone.
class WorkbookProgress : public Window {
 public:
  explicit WorkbookProgress(std::shared_ptr<const Job> job)
      : Window("frmWorkbookProgress"), job_(std::move(job)) {
    setWindowTitle("Excel");
    auto* lines = new QVBoxLayout(this);
    lines->addWidget(new Label("Writing the workbook... Please Wait..."));
    lines->addWidget(bar_);
    setMinimumWidth(360);
    timer_.SetEnabled(true);
  }

 private:
  void OnTick() {
    timer_.SetInterval(ProgressStep);
    const int percent = job_->percent;
    bar_->setMaximum(percent < 100 ? 100 : 0);  // the packing can't be counted: the bar only moves
    bar_->setValue(percent);
    if (isVisible()) return;
    QWidget* inFront = QApplication::activeModalWidget();  // the connection window would hide it
    inFront ? PresentOver(inFront) : Present();
  }

  std::shared_ptr<const Job> job_;
  QProgressBar* bar_ = Named("prgWorkbook", new QProgressBar);
  Timer timer_{UnnoticedWait, [this] { OnTick(); }};
};

void HandOver(const WorkbookOutcome& outcome, const WorkbookWatcher& watcher) {
  if (outcome.path.isEmpty()) {
    if (watcher.failed) watcher.failed(outcome.failure);
  } else if (!OpenDocument(outcome.path) && watcher.failed) {
    ShowMessage("No program on this PC opens the workbook. It has been saved as\n" +
                    QDir::toNativeSeparators(outcome.path),
                "ZV", MessageIcon::Information);
  }
}

void SayNoReport(const QString&) {
  ShowMessage("MS Excel is not available in this PC. Report cannot be viewed");
}

}  // namespace

void ShowLogsInWorkbook(const WorkbookOrder& order, const WorkbookWatcher& watcher) {
  const auto job = std::make_shared<Job>();
  const QPointer<Window> progress = new WorkbookProgress(job);
  progress->Load();
  AtProgramEnd([unfinished = std::weak_ptr(job), draft = Workbook::DraftOf(order.stem)] {
    if (!unfinished.expired()) QFile::remove(draft);
  });
  WorkAside([job, order] { job->outcome = WriteLogWorkbook(order, job->percent); },
            [job, progress, watcher] {
              if (progress) progress->Unload();
              if (!ProgramIsEnding()) HandOver(job->outcome, watcher);
              watcher.ended();
            });
}

void BrowseLogReport(QWidget* button) {
  const QString log = AskOpenFile("Open Data Logging Report in Excel", FolderForUser(LogFolder),
                                  "All text files (*.txt)", OpenChoice::AnyName);
  if (log.isEmpty()) return;
  const QFileInfo file(log);
  button->setEnabled(false);
  ShowLogsInWorkbook(
      {.logs = {log}, .stem = file.dir().filePath(file.completeBaseName()), .needsPlannedLines = true},
      {&SayNoReport, [resting = QPointer(button)] {
         if (resting) resting->setEnabled(true);
       }});
}
