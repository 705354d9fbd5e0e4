// The tab's menu "ORVA File", and what its commands do.
#include "bus/left_undone.h"
#include "orva/files/file_commands.h"
#include "orva/orva_panel.h"
#include "platform/controls/control.h"
#include "platform/message_box.h"
#include "ui/ticket.h"

namespace {

const QString Title = "ORVA Parameters";

}  // namespace

void OrvaPanel::MakeFileMenu() {
  mnuFileAction_ = new DropDownButton("mnuFileAction", "ORVA File");
  mnuFileAction_->AddItem("loaddef", "Load Defaults");
  mnuFileAction_->AddItem("loadfile", "Load from User File");
  mnuFileAction_->AddItem("savefile", "Save To File");
  mnuFileAction_->AddItem("export78", "Export for R5-8");
  mnuFileAction_->AddItem("import78", "Import Converted R5-7 File");
  connect(mnuFileAction_, &DropDownButton::ItemChosen, this, &OrvaPanel::OnFileAction);
}

// Software 5.xx runs on the generation R5-7, 6.xx on R5-8. On a zone device's node, factory defaults would
// strike its controller.
void OrvaPanel::OfferFileActions() {
  const bool controller = set_.Owner().IsController();
  const QString version = controller ? set_.Owner().version : QString();
  mnuFileAction_->Item("loaddef").setEnabled(controller);
  mnuFileAction_->Item("export78").setVisible(version.startsWith('5'));
  mnuFileAction_->Item("import78").setVisible(version.startsWith('6'));
}

void OrvaPanel::OnFileAction(const QString& key) {
  if (key == "loaddef") LoadDefaults();
  if (key == "loadfile") LoadFile(&LoadOrvaFile);
  if (key == "savefile") SaveOrvaFileAs(set_);
  if (key == "export78") ExportOrvaFileAs(set_);
  if (key == "import78") LoadFile(&ImportOrvaFile);
}

void OrvaPanel::LoadFile(LoadedOrvaFile (*load)(WorkingSet)) {
  const Ticket ticket;
  const LoadedOrvaFile file = load(set_);
  if (!ticket.Current() || file.outcome == LoadedOrvaFile::Cancelled) return;
  if (file.outcome == LoadedOrvaFile::Refused) {
    if (IsShown(importedFile_)) uploadNote_->show();  // the list still holds the file before
    return ShowFileName({});
  }
  set_ = file.set;
  ShowFileName(file.name);
  ShowBlock(slot_);
}

void OrvaPanel::ShowFileName(const QString& name) {
  fileName_->setText(name);
  importedFile_->setVisible(!name.isEmpty());
}

void OrvaPanel::LoadDefaults() {
  const OrvaDevice controller = set_.Owner();
  if (defaults_.IsRunning() || !controller.IsController()) return;
  const Ticket ticket;
  const Answer answer = ShowMessage("Are you sure you want to reset all ORVA parameters to factory defaults?",
                                    Title, MessageIcon::None, Buttons::YesNo);
  if (answer != Answer::Yes || !ticket.Current()) return;
  Empty(controller);
  defaults_.Start(controller);
  emit Said("Please wait. Resetting all ORVA parameters to factory defaults.");
  ShowWaiting(true);
}

void OrvaPanel::OnDefaultsEnded(Address unit, bool loaded) {
  ShowWaiting(false);
  const bool isShown = set_.Owner().unit == unit;
  if (!loaded) {
    if (isShown) SayMissing();
    SayLeftUndone(QString("Controller %1 has not confirmed that it has loaded its factory defaults. Please "
                          "check its parameters. If they have changed, use Reset Controller.")
                      .arg(unit),
                  Title);
  } else if (isShown) {
    PostMessageBox(
        "Loading factory defaults complete. The controller will reset when you exit the ORVA Parameters tab.",
        Title);
    Fetch();
  }
}
