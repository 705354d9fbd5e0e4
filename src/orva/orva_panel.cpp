#include "orva/orva_panel.h"

#include <QApplication>

#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "orva/block_buttons.h"
#include "orva/editor/orva_editor.h"
#include "orva/node_device.h"
#include "orva/orva_report.h"
#include "orva/upload/upload_dialog.h"
#include "platform/controls/control.h"
#include "platform/controls/resting.h"
#include "platform/message_box.h"

namespace {

constexpr int TimeBetweenResets = 1;  // seconds
constexpr int ProgressPerSecond = 10;

}  // namespace

OrvaPanel::OrvaPanel(QWidget* parent)
    : DevicePanel(parent), tmrShowDownload_(1000, [this] {
        ORVAUploadProgress_->setValue(std::min(100, ORVAUploadProgress_->value() + ProgressPerSecond));
      }) {
  setObjectName("fraORVAParameter(0)");
  MakeControls();
  MakeFileMenu();
  PlaceControls();

  connect(blockButtons_, &BlockButtons::Chosen, this, &OrvaPanel::ShowBlock);
  connect(ORVAList_, &ListBox::Chosen, this, [this](int line) { editor_->Show(lines_[line].place); });
  // The arrow keys pass over a parameter with options; a click and Enter open its dialog.
  connect(ORVAList_, &ListBox::itemClicked, editor_, &OrvaEditor::OpenOptions);
  connect(ORVAList_, &ListBox::itemActivated, editor_, &OrvaEditor::OpenOptions);
  connect(editor_, &OrvaEditor::Applied, this, &OrvaPanel::OnApplied);
  connect(editor_, &OrvaEditor::Said, this, &OrvaPanel::Said);
  for (QPushButton* upload : {cmdUpload_, cmdUploadFile_})
    connect(upload, &QPushButton::clicked, this, &OrvaPanel::OpenUpload);
  connect(&download_, &BlockDownload::Ended, this, &OrvaPanel::ShowStored);
  connect(&defaults_, &FactoryDefaults::Ended, this, &OrvaPanel::OnDefaultsEnded);
}

std::optional<Notice> OrvaPanel::WhyNotAvailable(const Selection& node, Arrival) const {
  if (OrvaDeviceOf(node).kind != OrvaDevice::None) return {};
  if (GetDeviceType(node.unit) == BCType) {
    return Notice{
        "ORVA Parameters are not available on the BC. Please click on the QNP Program Overrides and Setup "
        "button under the status tab to setup the BC."};
  }
  if (node.zone == 0) return Notice{"ORVA Parameters are not available on this controller."};
  return Notice{
      "ORVA Parameters are not available on this Zone. Please click on the VRX controller to setup ORVA for "
      "VRX."};
}

void OrvaPanel::Enter(const Selection& node, Arrival) {
  zone_ = node.zone;
  unknown_ = IsIdentityKnown(node.unit) ? std::nullopt : std::optional(node);
  emit CommandsChanged();
  if (unknown_) {
    Empty({});
    ShowWaiting(true);
    return emit Said("The controller has not told its software version yet. Please wait.");
  }
  const OrvaDevice controller = OrvaDeviceOf(node);
  Empty(controller);
  if (controller.BlockInSlot(slot_) < 0)
    slot_ = controller.IsController() ? HeatingSlot : controller.Blocks().value(0);
  blockButtons_->Offer(controller);
  blockButtons_->Mark(slot_);
  OfferFileActions();
  ReportMissingTables(controller);
  Fetch();
}

// The version says which blocks there are and what their bytes mean.
void OrvaPanel::Refresh() {
  if (unknown_ && IsIdentityKnown(unknown_->unit)) Enter(Selection(*unknown_), Arrival::BySelection);
}

// The changes may be all that is left of the board before.
bool OrvaPanel::StaysAfter(Identified news) {
  if (set_ == held_) return false;
  if (news == Identified::Replaced) {
    const QString text =
        "Controller %1 has been replaced. The parameters on the screen are not its own and can't be uploaded "
        "to it. You can save them to a file. Click on the tab to read the new controller.";
    PostMessageBox(text.arg(set_.Owner().unit), "ORVA Parameters");
  } else {
    emit Said(
        "The controller was offline or has other option boards. Its parameters have not been read anew.");
  }
  return true;
}

void OrvaPanel::Leave(Departure why, Address unit) {
  unknown_.reset();
  download_.Stop();
  Empty({});
  ShowOrvaDownload(false);
  if (why >= Departure::ProgramEnd) {
    if (why == Departure::ProgramEnd) resets_.QueueAll();
    return defaults_.GiveUp();
  }
  if (defaults_.IsRunning()) {  // a reset would cut it short
    const BusyLock lock(Busy());
    defaults_.WaitForEnd();
  }
  if (why != Departure::SameAgain) ResetUnits(why, unit);
}

void OrvaPanel::ResetUnits(Departure why, Address left) {
  QList<Address> units = PendingResets::Units();
  if (why == Departure::AnotherDevice) {
    if (units.contains(left)) resets_.SendInTurn({left}, 0);
    return;
  }
  if (units.isEmpty()) return;
  const bool closing = why == Departure::Closing;
  const BusyLock lock(Busy());
  emit Said(
      QString("Resetting controllers to reflect ORVA %1 changes").arg(closing ? "Parameter" : "parameter"));
  const bool complete = resets_.SendInTurn(units, TimeBetweenResets);
  if (!closing) WaitUntil([&] { return !IsStarting(units.last()); }, SecondsToStart * 1000);
  if (complete) emit Said("Resetting controllers complete.");
}

// Whatever was applied or loaded goes, and so does all that speaks of it.
void OrvaPanel::Empty(const OrvaDevice& owner) {
  set_ = held_ = WorkingSet(owner);
  lines_.clear();
  ORVAList_->SetLines({});
  editor_->Clear();
  uploadNote_->hide();
  ShowFileName({});
}

void OrvaPanel::Fetch() {
  if (WorkingSet::Stored(set_.Owner()).IsComplete()) return ShowStored();
  emit Said("Please wait. Downloading ORVA parameters.");
  ShowOrvaDownload(true);
  download_.Start(set_.Owner());
}

void OrvaPanel::ShowOrvaDownload(bool running) {
  ShowWaiting(running);
  indicator_->setVisible(running);
  ORVAUploadProgress_->setValue(running ? ProgressPerSecond : 0);
  tmrShowDownload_.SetEnabled(running);
}

void OrvaPanel::ShowWaiting(bool waiting) {
  SetResting(controls_, waiting || set_.Owner().kind == OrvaDevice::None);  // also while the tab is left
  emit HourglassKept(waiting);
}

void OrvaPanel::ShowStored() {
  ShowOrvaDownload(false);
  set_.FillMissing();
  held_ = set_;
  if (set_.Owner().IsController()) ShowBlock(slot_);
  if (!set_.IsComplete()) SayMissing();
  if (!set_.Owner().IsController() && set_.IsUsable()) emit ZoneDeviceRead(set_.Owner(), zone_);
}

void OrvaPanel::ShowBlock(OrvaSlot slot) {
  slot_ = slot;
  blockButtons_->Mark(slot);
  editor_->Clear();
  const int block = set_.Owner().BlockInSlot(slot);
  lines_ = OrvaListLines(set_, block, TemperatureUnit);
  QStringList texts;
  for (const OrvaListLine& line : lines_) texts.append(line.Text());
  ORVAList_->SetLines(texts);

  const QString title = OrvaBlockSubject(slot) + " Parameters.";
  if (!set_.Owner().Shows(block)) {
    emit Said("The controller version doesn't support " + title);
  } else if (!set_.Holds(block)) {
    ReportMissing(slot);
  } else {
    foundMissing_.erase(slot);
    emit Said(title);
    ORVAList_->setCurrentRow(0);
    if (!QApplication::activeModalWidget()) editor_->OpenOptions();  // not over a box that is being read
  }
}

void OrvaPanel::ReportMissing(OrvaSlot slot) {
  SayMissing();
  if (foundMissing_.erase(slot)) {
    PostMessageBox("Error processing the command. Please retry!", "ORVA Parameter Error");
  } else {
    foundMissing_.insert(slot);
  }
}

void OrvaPanel::SayMissing() {
  const QString device = set_.Owner().IsController() ? "controller" : "device";
  emit Said("The " + device + " has not sent " + OrvaBlockNames(set_.Missing()) +
            ". Please click on the tab to retry.");
}

void OrvaPanel::OnApplied() {
  lines_ = OrvaListLines(set_, set_.Owner().BlockInSlot(slot_), TemperatureUnit);
  for (int line = 0; line < lines_.size(); ++line) ORVAList_->SetLine(line, lines_[line].Text());
  uploadNote_->show();
}

// No download can run meanwhile: the buttons rest during one, and the dialog takes all input.
void OrvaPanel::OpenUpload() {
  const UploadDialog* dialog = OpenUploadDialog(set_, window());
  if (!dialog) return;
  connect(dialog, &UploadDialog::Ended, this, [this](bool ownerHasAll) {
    if (!ownerHasAll) return;
    held_ = set_;
    uploadNote_->hide();
  });
}

// A unit that starts anew misses an upload without a word, and a reset would cut its defaults short.
DevicePanel::Commands OrvaPanel::Offers() const {
  return {.print = !unknown_, .save = !unknown_, .reset = !defaults_.IsRunning(), .inputDuringReset = false};
}

bool OrvaPanel::PrintReport() { return PrintOrSay(OrvaReport(ReportFor::Printer, set_)); }

bool OrvaPanel::SaveReport() { return SaveReportAs(OrvaReport(ReportFor::File, set_)); }
