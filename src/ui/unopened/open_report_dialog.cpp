#include "ui/unopened/open_report_dialog.h"

#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "ui/report.h"

namespace {

const QString Extension = ".txt";
const QString ErrorTitle = "Open Report Error";

bool OpenReport(const QString& typed) {
  const QString path = typed + Extension;
  if (OpenTextFile(path)) return true;
  ShowMessage(path + " could not be opened.", ErrorTitle, MessageIcon::Error);
  return false;
}

}  // namespace

frmZVOpenReportInNotepad::frmZVOpenReportInNotepad()
    : BrowseDialog({.name = "frmZVOpenReportInNotepad",
                    .caption = "Open Report to Notepad",
                    .errorTitle = ErrorTitle,
                    .folder = ReportFolder,
                    .extension = Extension,
                    .placeTitle = "Open from:",
                    .fileType = "Text File (*.txt)"},
                   &OpenReport) {}
