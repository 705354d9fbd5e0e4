#include <QCheckBox>
#include <QLineEdit>

#include "platform/controls/lists.h"
#include "platform/program/open_document.h"
#include "platform/registry/settings.h"
#include "tools/tour/legs.h"

void LoggingLeg(Tour& tour) {
  const QString setup = "frmZV_DLogSetup", progress = "frmZV_DLogProgress";
  tour.OpenDevice(UnitWithBoards);
  WriteSetting("KV/SupervisoryPasscode", "SAMPLE");
  tour.WillEnter("SAMPLE");
  tour.Choose(DiagnosticName, "mnuEnableSuper");
  tour.Choose(DiagnosticName, "mnuAction(3)");
  tour.Choose(DiagnosticName, "mnuDisableSuper");
  tour.Close(DiagnosticName);

  auto* list = tour.Reach<ListBox>(setup, "lstUnitInfo");
  auto* name = tour.Reach<QLineEdit>(setup, "txtFilename");
  if (!list || !name) return;
  name->setText("roof");
  tour.Click(setup, "chkPCTime");
  const std::pair<const char*, const char*> frames[] = {
      {"BC", "cmdbcdataselectall"}, {"ZON", "cmdzonedataselect"}, {"VRX", "cmdSelectall"}};
  for (const auto& [kind, selectAll] : frames) {
    for (QListWidgetItem* entry : list->findItems(kind, Qt::MatchContains)) {
      entry->setCheckState(Qt::Checked);
      list->setCurrentItem(entry);
    }
    tour.Click(setup, selectAll);
    tour.Picture(setup, "setup-" + QString(kind).toLower());
  }

  tour.Click(setup, "cmdstartlogging");
  tour.Picture(progress, "running");
  tour.Wait(60);
  tour.Picture(progress, "ended");
  const RecordedDocuments spreadsheet;
  // So short a log is written before its progress would come up by itself.
  if (auto* excel = tour.Reach<QAbstractButton>(progress, "cmdExcel")) excel->click();
  if (Window* writing = FindWindow("frmWorkbookProgress")) writing->Present();
  tour.Picture("frmWorkbookProgress", "workbook");
  tour.Wait(1);
  if (spreadsheet.opened.isEmpty()) tour.Fail("No workbook opens");
}
