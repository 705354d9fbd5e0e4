#include "tools/tour/legs.h"

void BCSetupLeg(Tour& tour) {
  const QString setup = "frmZV_BCConfigurations";
  tour.OpenDevice(FirstBuildingController);
  tour.ChooseTab("Status");
  tour.Click(DiagnosticName, "cmdBCSetup");
  tour.Wait(15);
  const std::pair<const char*, const char*> tabs[] = {
      {"Output On", "output-on"}, {"Output Off", "output-off"},       {"Events/Setpoints", "events"},
      {"Inputs", "inputs"},       {"Miscellaneous", "miscellaneous"},
  };
  for (const auto& [caption, shows] : tabs) {
    tour.ChooseTab(setup, "tabConfig", caption);
    tour.Picture(setup, shows);
  }
  tour.Choose(setup, "mnuUploadBCConfiguration");
  tour.Wait(25);
  tour.Choose(setup, "mnuExitBCConfig");
}
