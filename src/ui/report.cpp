#include "ui/report.h"

#include <QFileInfo>

#include "core/shared_state.h"
#include "platform/clock.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"

namespace {

const QString TextFiles = "All text files (*.txt)";

// There is no path when the user has cancelled.
bool WriteReport(const PrintDocument& report, const QString& path) {
  if (path.isEmpty()) return false;
  if (WriteTextFile(path, report.Text().join('\n') + '\n')) return true;
  SayNotSaved(path, SavedTitle);
  return false;
}

}  // namespace

QString ReportTitle(const QString& subject) { return subject + " (" + NetworkName + ") created by Zelvo"; }

PrintDocument BeginReport(ReportFor reader, const QString& title, int indent) {
  PrintDocument report;
  report.Bold(true);
  report.Underline(true);
  report.Line({Blanks(indent), title});
  report.Bold(false);
  report.Underline(false);
  if (reader == ReportFor::File) report.Line();
  report.Line({Blanks(indent), Clock::Today().toString("'Printed on 'MM/dd/yyyy', at 'hh:mm:ss AP")});
  report.Line();
  return report;
}

bool SaveReportAs(const PrintDocument& report, const QString& dialogTitle, const QString& folder,
                  const QString& confirmation) {
  const QString path = AskSaveFile(dialogTitle, FolderForUser(folder) + '/', TextFiles, "txt");
  if (!WriteReport(report, path)) return false;
  ShowMessage(confirmation.arg(path), SavedTitle);
  return true;
}

void SaveReportQuietly(const PrintDocument& report) {
  WriteReport(report, AskSaveFile(ReportDialogTitle, FolderForUser(ReportFolder) + '/', TextFiles, "txt"));
}

void SayNotSaved(const QString& path, const QString& title) {
  ShowMessage(path + " could not be saved. Choose another folder or name.", title, MessageIcon::Error);
}

void OpenSavedReport() {
  const QString title = "Open Report In Notepad";
  const QString path = AskOpenFile(title, FolderForUser(ReportFolder), TextFiles, OpenChoice::AnyName);
  if (path.isEmpty()) return;
  if (!QFileInfo::exists(path)) {
    const Answer create = ShowMessage(path + " does not exist.\nDo you want to create it?", title,
                                      MessageIcon::Question, Buttons::YesNo);
    if (create == Answer::No) return;
    WriteTextFile(path, {});
  }
  if (!OpenTextFile(path)) ShowMessage(path + " could not be opened.", title, MessageIcon::Error);
}
