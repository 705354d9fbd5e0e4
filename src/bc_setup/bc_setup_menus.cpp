// The menus of the setup window, and what its File menu does.
#include <QMenuBar>

#include "bc_setup/bc_file.h"
#include "bc_setup/bc_header.h"
#include "bc_setup/bc_setup_window.h"
#include "bc_setup/bc_texts.h"
#include "bus/left_undone.h"
#include "orva/files/file_commands.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"
#include "ui/about_box.h"
#include "ui/help_menu.h"
#include "ui/report.h"

namespace {

const QString FileDialogTitle = "Open BC Configurations File";

QString UploadFailureText(const UploadResult& result) {
  if (result.targets.first().IsServed()) return result.RefusalText() + AfterRefusal;
  QString text = "Upload BC Configuration failed.\n" + result.FailureText();
  if (result.targets.first().failure == UploadResult::Replaced) {
    text += "\nClose this window and open it again to read what that device holds.";
  } else if (result.targets.first().gotFrame) {
    text += "\nThe controller may hold a part of the new configuration. Upload it again.";
  }
  return text;
}

}  // namespace

QMenuBar* BCSetupWindow::MakeMenus() {
  auto* bar = new QMenuBar(this);
  const QList<MenuRow> rows{
      {"mnuLoadFromFile", "&Load From File", [this] { LoadFromFile(); }},
      {"mnuSaveToFile", "&Save To File", [this] { SaveToFile(); }},
      {"mnuUploadBCConfiguration", "&Upload", [this] { BeginUpload(); }},
      {"", "-", {}},
      {"mnuOpenBCReport", "&Open Report", &OpenSavedReport},
      {"mnuSaveBCReportAs", "S&ave Report As", [this] { SaveReport(); }},
      {"mnuPrintBCReport", "&Print Report", [this] { PrintReport(); }},
      {"", "-", {}},
      {"mnuExitBCConfig", "E&xit", [this] { Unload(); }},
  };
  AddMenu(bar, {"mnuFile", "&File", {}, rows});
  AddHelpMenu(bar, HelpMenuOf::Setup, &ShowAboutBox);
  return bar;
}

bool BCSetupWindow::RequireConfig() {
  if (hasConfig_) return true;
  ShowMessage("The configuration has not been read from this controller, and no file has been loaded.",
              BCMessageTitle, MessageIcon::Error);
  return false;
}

bool BCSetupWindow::RequireNoUpload() {
  if (!upload_.IsRunning()) return true;
  ShowMessage("Please wait until the upload has ended.", BCMessageTitle);
  return false;
}

void BCSetupWindow::LoadFromFile() {
  if (!RequireNoUpload()) return;
  BCUploadAfterLoad = false;
  const QString path =
      AskOpenFile(FileDialogTitle, FolderForUser(OrvaUserFolder), OrvaFileFilter, OpenChoice::AnyName);
  if (path.isEmpty() || !IsLoaded()) return;
  if (!OpenBCConfigFile(path)) ShowMessage(WrongFileText, WrongFileTitle);
}

bool BCSetupWindow::OpenBCConfigFile(const QString& path) {
  const std::optional<BCConfig> config = ReadBCFile(ReadUserFile(path).value_or(QString()));
  if (!config || upload_.IsRunning()) return false;
  Take(*config);
  if (BCUploadAfterLoad) BeginUpload();
  return true;
}

void BCSetupWindow::SaveToFile() {
  if (!RequireConfig()) return;
  const QString title = "Save QNP Program Overrides & Setup";
  const QString path =
      AskSaveFile(FileDialogTitle, FolderForUser(OrvaUserFolder) + '/', OrvaFileFilter, "dat");
  if (path.isEmpty()) return;
  if (!SaveBCConfigurationFile(path)) return SayNotSaved(path, title);
  ShowMessage(SavedAtText(path), title);
}

bool BCSetupWindow::SaveBCConfigurationFile(const QString& path) const {
  return hasConfig_ && WriteTextFile(path, BCFileText(config_));
}

void BCSetupWindow::BeginUpload() {
  if (!RequireConfig() || !RequireNoUpload()) return;
  download_.Stop();
  ConfigUploaded_ = false;
  uploaded_ = config_;
  setCursor(Qt::WaitCursor);
  upload_.Start(PlanBCUpload(device_, uploaded_));
}

void BCSetupWindow::EndUpload(const UploadResult& result) {
  ConfigUploaded_ = result.Succeeded();
  unsetCursor();
  if (result.Succeeded()) {
    NoteBCHolds(controller_, uploaded_);
    PostMessageBox("Upload BC Configuration completed.", BCMessageTitle);
  } else {
    SayLeftUndone(UploadFailureText(result), BCMessageTitle);
  }
}

PrintDocument BCSetupWindow::Report(ReportFor reader) const {
  return BCConfigurationReport(reader, header_->ForReport(units_), config_);
}

void BCSetupWindow::SaveReport() {
  if (RequireConfig()) SaveReportQuietly(Report(ReportFor::File));
}

void BCSetupWindow::PrintReport() {
  if (RequireConfig()) PrintOrSay(Report(ReportFor::Printer));
}
