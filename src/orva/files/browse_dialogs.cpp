#include "orva/files/browse_dialogs.h"

#include <QFileInfo>

#include "orva/files/file_commands.h"
#include "orva/files/orva_file.h"
#include "platform/message_box.h"
#include "ui/report.h"

namespace {

const QString SaveBC = "Save QNP Program Overrides && Setup";
const QString Extension = ".dat";

bool Refuse(const QString& text, const QString& title = WrongFileTitle) {
  ShowMessage(text, title);
  return false;
}

BrowseDialog* NewOpenDialog(BrowseForm form, BrowseDialog::Action read) {
  form.folder = OrvaUserFolder;
  form.extension = Extension;
  return new BrowseDialog(form, [title = form.errorTitle, read](const QString& path) {
    return QFileInfo(path).isFile() ? read(path) : Refuse("The filename you entered doesn't exist.", title);
  });
}

bool TakeCommonBlocks(const QString& path, WorkingSet& set) {
  const OrvaDevice& owner = set.Owner();
  const OrvaFileReading reading = ReadOrvaFile(ReadUserFile(path).value_or(QString()), set);
  if (reading.verdict == OrvaFileReading::Damaged) return Refuse(WrongFileText);
  if (reading.verdict != OrvaFileReading::Good) {
    const bool otherKind = reading.verdict == OrvaFileReading::OtherKind;
    return Refuse(NotForText(otherKind ? OrvaKindText(owner.kind) : "current unit"));
  }
  for (const int slot : {1, 4, 5, 6})
    set.SetBlock(owner.BlockInSlot(slot), reading.set.Block(owner.BlockInSlot(slot)));
  return true;
}

bool MayReplace(const QString& path) {
  if (!QFileInfo::exists(path)) return true;
  const Answer answer = ShowMessage("This is an existing file. Do you want to overwrite it?",
                                    SaveBC + " File", MessageIcon::None, Buttons::YesNo);
  if (answer != Answer::Yes) return false;
  QFile::setPermissions(path, QFile::permissions(path) | QFile::WriteOwner);
  return true;
}

}  // namespace

BrowseDialog* NewBrowseOrvaFileDialog(const WorkingSet& shown,
                                      std::function<void(const WorkingSet&)> loaded) {
  const BrowseForm form{
      .name = "frmZVBrowseORVAFile", .caption = "Browse ORVA File", .errorTitle = "Load ORVA File Error"};
  return NewOpenDialog(form, [shown, loaded](const QString& path) {
    if (!shown.Owner().IsController()) return true;
    WorkingSet set = shown;
    if (!TakeCommonBlocks(path, set)) return false;
    loaded(set);
    return true;
  });
}

BrowseDialog* NewOpenBCConfigDialog(BrowseDialog::Action read) {
  return NewOpenDialog({.name = "frmZVOpenBCConfig",
                        .caption = "Load BC File From",
                        .errorTitle = "Load BC Configuration File Error",
                        .okCaption = "Load",
                        .firstName = "BCDefaultORVA"},
                       [read](const QString& path) { return read(path) || Refuse(WrongFileText); });
}

BrowseDialog* NewSaveBCConfigDialog(BrowseDialog::Action write) {
  const BrowseForm form{.name = "frmZVSaveBCConfig",
                        .caption = SaveBC + " As",
                        .errorTitle = SaveBC + " File Error",
                        .folder = OrvaUserFolder,
                        .extension = Extension,
                        .okName = "cmdOK",
                        .placeTitle = "Save in:",
                        .fileType = "Data File (*.dat)"};
  return new BrowseDialog(form, [title = form.errorTitle, write](const QString& typed) {
    const QString name = QFileInfo(typed).fileName();
    const bool hasExtension = name.size() >= Extension.size() && name.right(Extension.size()).startsWith('.');
    const bool nameless = name.startsWith('.') && name.size() < Extension.size();
    const QString path = (hasExtension ? typed.chopped(Extension.size()) : typed) + Extension;
    if (!nameless && !MayReplace(path)) return false;
    if (nameless || !write(path))
      return Refuse("The filename contains some invalid characters. Please re-enter.", title);
    ShowMessage(SavedAtText(path), SaveBC);
    return true;
  });
}
