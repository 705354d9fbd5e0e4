#include "datalog/setup_window.h"

#include <QKeyEvent>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "datalog/disk_space.h"
#include "platform/message_box.h"

using enum TimeUnit;

TimeUnit LogSetupWindow::DurationBoxes::Unit() const {
  return static_cast<TimeUnit>(static_cast<int>(firstUnit) + unit->currentIndex());
}

void LogSetupWindow::DurationBoxes::SetUnit(TimeUnit wanted) const {
  unit->setCurrentIndex(static_cast<int>(wanted) - static_cast<int>(firstUnit));
}

std::optional<Duration> LogSetupWindow::DurationBoxes::Read() const {
  const std::optional<int> number = CountOf(count->text());
  return number ? std::optional(Duration{*number, Unit()}) : std::nullopt;
}

bool LogSetupWindow::DurationBoxes::Check() const {
  const QString fault = FaultOfCount(name, count->text(), Unit());
  if (fault.isEmpty()) return true;
  ShowMessage(fault);
  count->setFocus();
  count->selectAll();
  return false;
}

LogSetupWindow::LogSetupWindow() : Window("frmZV_DLogSetup") {
  setWindowTitle("Data Logging & Graphing Setup");
  MakeControls();
  connect(lstUnitInfo_, &ListBox::Chosen, this, [this](int line) { ShowDataOf(entries_[line].group); });
  // Qt lets a click on the box of an entry pass without choosing the entry.
  connect(lstUnitInfo_, &ListBox::itemChanged, lstUnitInfo_,
          qOverload<QListWidgetItem*>(&ListBox::setCurrentItem));
  OnValidate(interval_.count, [this] { return interval_.Check(); });
  OnValidate(period_.count, [this] { return period_.Check(); });
  OnValidate(period_.unit, [this] { return CheckUnitPair(); });
}

void LogSetupWindow::OnLoad() {
  ListUnits();
  if (!entries_.isEmpty()) ShowDataOf(entries_.first().group);
  folders_->BeginIn(LogFolder);
  txtFilename_->setText(folders_->File1->Line(0));
  Refresh();
  tmrUpdatePCTime_.SetEnabled(true);
}

bool LogSetupWindow::OnUnload() {
  tmrUpdatePCTime_.SetEnabled(false);
  return true;
}

void LogSetupWindow::keyPressEvent(QKeyEvent* event) {
  const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  if (isEnter && focusWidget() == period_.unit) {
    focusNextChild();
  } else {
    Window::keyPressEvent(event);
  }
}

void LogSetupWindow::ListUnits() {
  const auto add = [this](const Entry& entry, const QString& text) {
    entries_.append(entry);
    auto* line = new QListWidgetItem(text);
    line->setCheckState(Qt::Unchecked);
    lstUnitInfo_->addItem(line);
  };
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!UnitPresent[unit]) continue;
    const int type = GetDeviceType(unit);
    add({unit, type == BCType ? DataGroup::BC : DataGroup::Controller},
        QString::asprintf("%02d   ", unit) + GetDeviceClassName(type).trimmed());
    if (type == BCType) continue;
    for (const int slot : PresentSlots(unit))
      add({0, DataGroup::Zone}, QString::asprintf("     ZON %02d", slot + 1));
  }
}

QList<LogSetupWindow::Entry> LogSetupWindow::TickedEntries() const {
  QList<Entry> ticked;
  for (int line = 0; line < entries_.size(); ++line) {
    if (lstUnitInfo_->item(line)->checkState() == Qt::Checked) ticked.append(entries_[line]);
  }
  return ticked;
}

bool LogSetupWindow::CheckUnitPair() {
  const std::pair units{interval_.Unit(), period_.Unit()};
  if (units != std::pair{Days, Hours} && units != std::pair{Hours, Minutes}) return true;
  ShowMessage("Error: Logging Interval is longer than Logging Period.", "Data Logging Error");
  period_.SetUnit(interval_.Unit());
  return false;
}

void LogSetupWindow::Refresh() {
  start_->Refresh();
  if (const auto interval = interval_.Read(), period = period_.Read(); interval && period)
    estimate_ = EstimatedSize(SampleCount(*interval, *period), TickedEntries().size());
  lblFileSize_->setText(SizeLines(estimate_, FindDiskSpace(folders_->Folder()).value_or(DiskSpace())));
}
