#include "orva/upload/upload_dialog.h"

#include "bus/left_undone.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "orva/files/file_commands.h"
#include "orva/upload/orva_plan.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/message_box.h"

namespace {

constexpr int CreepPeriod = 1000, CreepPercent = 2;  // the bar moves on between two steps

// What a set lacks its owner has, but another one would be left with a mixture.
QList<OrvaDevice> TargetsFor(const WorkingSet& set) {
  QList<OrvaDevice> devices = UploadCandidates(set.Owner());
  if (!set.IsComplete())
    devices.removeIf([&](const OrvaDevice& device) { return !IsSameDevice(device, set.Owner()); });
  return devices;
}

const QString ResetText = "The controller will reset when you exit the ORVA Parameters tab.";

QString FailureText(const UploadResult& result, bool toControllers) {
  const bool begun = std::ranges::any_of(result.targets, [](const UploadResult::Target& target) {
    return target.gotFrame && !target.IsServed();
  });
  const bool replaced =
      std::ranges::count(result.targets, UploadResult::Replaced, &UploadResult::Target::failure);
  QString text = "The upload failed for these devices. " +
                 QString(begun ? "They may hold only a part of the new parameters."
                               : "They have got none of the new parameters.") +
                 "\n\n" + result.FailureText();
  if (std::ranges::any_of(result.targets, &UploadResult::Target::IsServed))
    text += "\n\nThe parameters were sent to all other devices that you selected.";
  if (toControllers)
    text += "\n\nControllers that failed aren't reset. Upload to them again" +
            QString(replaced ? ", but not to those that were replaced." : ".");
  return text;
}

// Whatever went wrong, with whom, and what is in force in spite of it.
QString ClosingText(const UploadResult& result, const WorkingSet& set) {
  const bool toControllers = set.Owner().IsController(), isWhole = set.IsComplete();
  const bool anyFailed = !std::ranges::all_of(result.targets, &UploadResult::Target::IsServed);
  if (result.Succeeded() && isWhole)
    return OrvaUploadComplete + (toControllers ? ' ' + ResetText : QString());
  QStringList parts;
  if (anyFailed) parts << FailureText(result, toControllers);
  if (!result.RefusalText().isEmpty())
    parts << result.RefusalText() + (set.Owner().kind == OrvaDevice::Sensor ? QString() : AfterRefusal);
  if (!isWhole)
    parts << MissingParametersText(set) + " They were left out" + (anyFailed ? "." : "; all else was sent.");
  if (toControllers && !anyFailed) parts << ResetText;
  return parts.join("\n\n");
}

}  // namespace

UploadDialog::UploadDialog(const WorkingSet& set)
    : Window("frmZVSaveParameters"),
      set_(set),
      candidates_(TargetsFor(set)),
      tmrUploadProgress_(CreepPeriod, [this] { progress_->setValue(progress_->value() + CreepPercent); }),
      lstUnits_(Named("lstUnits", new ListBox(this))),
      chkFactory_(Named("chkFactory", new QCheckBox("Load as defaults", this))),
      cmdSelectall_(Named("cmdSelectall", new QPushButton("Select All", this))),
      cmdOk_(Named("cmdOk", new QPushButton("Upload", this))),
      cmdCancel_(Named("cmdCancel", new QPushButton("Cancel", this))),
      fraShowupload_(Named("fraShowupload", new QGroupBox("Uploading ORVA Parameters", this))),
      progress_(Named("ORVAUploadProgress", new QProgressBar(fraShowupload_))) {
  LayOut();
  for (const OrvaDevice& device : candidates_) {
    auto* line = new QListWidgetItem(UploadEntry(device), lstUnits_);
    const bool shown = IsSameDevice(device, set.Owner());
    line->setCheckState(shown ? Qt::Checked : Qt::Unchecked);
    if (shown) lstUnits_->setCurrentItem(line);
  }
  connect(cmdSelectall_, &QPushButton::clicked, this, [this] {
    for (int row = 0; row < lstUnits_->count(); ++row) lstUnits_->item(row)->setCheckState(Qt::Checked);
  });
  connect(cmdOk_, &QPushButton::clicked, this, &UploadDialog::Begin);
  connect(cmdCancel_, &QPushButton::clicked, this, [this] { Unload(); });
  connect(&upload_, &Upload::StepBegan, this, &UploadDialog::ShowStep);
  connect(&upload_, &Upload::Finished, this, &UploadDialog::End);
  SetCancelButton(cmdCancel_);
}

void UploadDialog::LayOut() {
  setWindowTitle("Save ORVA Parameters");
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  setFixedSize(PixelsOfTwips(5790), PixelsOfTwips(4815));
  auto* title = Named("lblTitle", new Label("Select units to upload current parameters to.", this));
  title->setWordWrap(true);
  title->setAlignment(Qt::AlignTop);
  Place(title, 3840, 240, 1800, 900);
  Place(lstUnits_, 240, 240, 3375, 4335);
  Place(chkFactory_, 3840, 2520, 1900, 375);
  Place(cmdSelectall_, 4320, 3240, 1095, 375);
  Place(cmdOk_, 4320, 3720, 1095, 375);
  Place(cmdCancel_, 4320, 4200, 1095, 375);
  Place(fraShowupload_, 180, 1200, 5415, 1095);
  Place(progress_, 360, 480, 4695, 375);
  chkFactory_->setVisible(SupervisoryMode);
  fraShowupload_->setAlignment(Qt::AlignHCenter);
  fraShowupload_->setAutoFillBackground(true);
  fraShowupload_->hide();
}

void UploadDialog::Begin() {
  if (upload_.IsRunning()) return;
  targets_.clear();
  for (int row = 0; row < lstUnits_->count(); ++row)
    if (lstUnits_->item(row)->checkState() == Qt::Checked) targets_ << candidates_[row];
  if (targets_.isEmpty()) {
    ShowMessage("Select at least one unit to upload the parameters to.", OrvaUploadTitle);
    return;
  }
  if (chkFactory_->isChecked()) {
    const Answer sure = ShowMessage("Are you sure you want to modify the default values?", "",
                                    MessageIcon::None, Buttons::YesNo);
    if (!IsLoaded()) return;
    chkFactory_->setChecked(sure == Answer::Yes);
  }
  const UploadAs as = chkFactory_->isChecked() ? UploadAs::ServiceAndFactory : UploadAs::Service;
  ShowRunning(true);
  emit Begun();
  upload_.Start(PlanOrvaUpload(set_, targets_, as));
}

void UploadDialog::ShowStep(const UploadStep& step, int percentOfAll) {
  const QString turn = QString(" (%1 of %2)").arg(step.target + 1).arg(targets_.size());
  fraShowupload_->setTitle(step.caption);
  progress_->setFormat(UploadTargetName(targets_[step.target]) + (targets_.size() > 1 ? turn : QString()));
  progress_->setValue(step.percent);
  emit ProgressChanged(percentOfAll);
}

void UploadDialog::ShowRunning(bool running) {
  const QList<QWidget*> inputs{lstUnits_, chkFactory_, cmdSelectall_, cmdOk_, cmdCancel_};
  for (QWidget* input : inputs) input->setEnabled(!running);
  fraShowupload_->setVisible(running);
  progress_->setValue(0);
  tmrUploadProgress_.SetEnabled(running);
  setCursor(running ? Qt::WaitCursor : Qt::ArrowCursor);
}

void UploadDialog::End(const UploadResult& result) {
  const bool toControllers = set_.Owner().IsController();
  bool ownerHasAll = false;
  for (int i = 0; i < targets_.size(); ++i) {
    if (!result.targets[i].gotFrame) continue;
    NoteUploadedTo(targets_[i]);
    // The reset of one that failed would put half a set in force.
    if (toControllers) OrvaChanged[targets_[i].unit] = result.targets[i].IsServed();
    ownerHasAll |= !result.targets[i].failure && IsSameDevice(targets_[i], set_.Owner());
  }
  ShowRunning(false);
  if (result.Succeeded()) emit ProgressChanged(100);
  emit Ended(ownerHasAll);
  const QString text = ClosingText(result, set_);
  if (result.Succeeded())
    ShowMessage(text, OrvaUploadTitle);
  else
    SayLeftUndone(text, OrvaUploadTitle);
  Unload();
}

UploadDialog* OpenUploadDialog(const WorkingSet& set, QWidget* over) {
  if (!set.IsUsable() && !RequireWholeSet(set, OrvaUploadTitle)) return nullptr;
  if (TargetsFor(set).isEmpty()) {
    ShowMessage("There is no controller that these parameters fit.", OrvaUploadTitle);
    return nullptr;
  }
  auto* dialog = new UploadDialog(set);
  dialog->PresentOver(over);
  return dialog;
}
