#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"
#include "tools/tour/legs.h"

namespace {

const QString UploadName = "frmZVSaveParameters";

void ChangeAndUpload(Tour& tour) {
  constexpr int CoolingSetpointLine = 3, NewSetpoint = 76;  // 6.04
  tour.Click(DiagnosticName, "cmdORVA(3)");
  if (auto* list = tour.Reach<ListBox>(DiagnosticName, "ORVAList")) list->setCurrentRow(CoolingSetpointLine);
  auto* bar = tour.Reach<ScrollBar>(DiagnosticName, "vscroll");
  if (bar && !bar->SetValue(NewSetpoint)) tour.Fail("the bar refuses the new set point");
  tour.Click(DiagnosticName, "cmdORVA(8)");
  tour.Picture(DiagnosticName, "applied");

  tour.Click(DiagnosticName, "cmdORVA(4)");
  tour.Picture(UploadName, "upload-targets");
  tour.Click(UploadName, "cmdOk");
  tour.Picture(UploadName, "uploading");
  tour.Wait(30);
}

}  // namespace

void OrvaLeg(Tour& tour) {
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("ORVA Parameters");
  tour.Wait(15);
  ChangeAndUpload(tour);
  for (const auto& [key, shows] :
       {std::pair("Controller2", "older-unit"), {"Controller4", "thermostat-control"}}) {
    tour.SelectNode(key);
    tour.Wait(10);
    tour.Picture(DiagnosticName, shows);
  }
}
