// Start Logging: what the set-up window checks before a run begins.
#include <QFileInfo>

#include "datalog/disk_space.h"
#include "datalog/setup_window.h"
#include "platform/clock.h"
#include "platform/message_box.h"

namespace {

constexpr int MostSamples = 65000;

std::nullopt_t Refuse(const QString& reason) {
  ShowMessage(reason, "Data Logging Setup Error");
  return std::nullopt;
}

bool MayReplaceLogs(const LogPlan& plan) {
  QStringList names;
  for (const Address unit : plan.units) {
    if (const QFileInfo log(plan.FileOf(unit)); log.isFile()) names.append(log.fileName());
  }
  if (names.isEmpty()) return true;
  const QString one = " already exists.\nDo you want to replace it?";
  const QString many = " and %1 more of the log files already exist.\nDo you want to replace them?";
  const QString question = names.first() + (names.size() == 1 ? one : many.arg(names.size() - 1));
  return ShowMessage(question, "Data Logging", MessageIcon::Question, Buttons::YesNo) == Answer::Yes;
}

}  // namespace

void LogSetupWindow::StartLogging() {
  if (!CheckFileName()) return;
  const std::optional<LogPlan> plan = CheckedPlan();
  if (!plan || !HasRoom(*plan) || !IsLoaded() || !MayReplaceLogs(*plan)) return;
  if (!IsLoaded()) return;  // the link can be lost while a box is open
  LogRun run(*plan);
  if (const QString failure = run.Begin(Clock::SteadySeconds()); !failure.isEmpty()) {
    Refuse("Error: A log file can't be made.\n" + failure);
    return;
  }
  emit Begun(run);
  Unload();
}

bool LogSetupWindow::CheckFileName() {
  const QString name = txtFilename_->text();
  if (!name.isEmpty() && IsValidFileName(name)) return true;
  Refuse(name.isEmpty() ? "Please Select a destination filename."
                        : "Error: The filename you entered contains invalid characters.");
  txtFilename_->setFocus();
  return false;
}

std::optional<LogPlan> LogSetupWindow::CheckedPlan() {
  LogPlan plan;
  plan.folder = folders_->Folder();
  plan.baseName = BaseNameOf(txtFilename_->text());
  const QList<Entry> ticked = TickedEntries();
  for (const Entry& entry : ticked) {
    if (entry.unit) plan.units.append(entry.unit);
  }
  for (const DataItem* item : AllDataItems()) {
    if (itemBoxes_[item]->isChecked()) plan.items.append(item);
  }
  if (plan.units.isEmpty()) return Refuse("Error: You need to select units for data logging.");
  const bool hasBC = std::ranges::count(ticked, DataGroup::BC, &Entry::group) > 0;
  const bool hasBCData = std::ranges::count(plan.items, DataGroup::BC, &DataItem::group) > 0;
  if (hasBC && !hasBCData) return Refuse("Error: You need to select BC data for logging.");
  if (plan.items.isEmpty()) return Refuse("Error: You need to select the data for logging.");

  for (const DurationBoxes* boxes : {&interval_, &period_}) {
    if (!boxes->Read() && !boxes->Check()) return std::nullopt;
  }
  plan.interval = *interval_.Read();
  plan.period = *period_.Read();
  if (SampleCount(plan.interval, plan.period) > MostSamples)
    return Refuse("Error: Too many data for Excel sheet, please decrease the logging time.");

  plan.start = start_->Start();
  if (plan.start && *plan.start <= Now())
    return Refuse("Error: The start time that you setup has passed already.");
  return plan;
}

bool LogSetupWindow::HasRoom(const LogPlan& plan) {
  Refresh();
  const std::optional<DiskSpace> disk = FindDiskSpace(plan.folder);
  if (!disk) {
    ShowMessage("Could not get free disk space.");
  } else if (!Fits(estimate_, *disk)) {
    ShowMessage("There's not enough disk space for the logging files.\n" + SizeLines(estimate_, *disk));
    return false;
  }
  return true;
}
