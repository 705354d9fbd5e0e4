#include "tools/tour/legs.h"

void ZoneLinkLeg(Tour& tour) {
  const QString link = "frmZV_ZLORVASetup", normal = "cmdAirBalancing(0)", maximum = "cmdAirBalancing(2)";
  constexpr int TimeForDampers = 10;
  tour.OpenDevice(UnitWithZones);
  tour.SelectNode("ZL3");
  tour.ChooseTab("ORVA Parameters");
  tour.Picture(link, "parameters");
  tour.ChooseTab(link, "tabZLORVASetup", "Air Balancing");
  tour.Click(link, maximum);
  tour.Wait(TimeForDampers);
  tour.Picture(link, "air-balancing");
  tour.Click(link, normal);
  tour.Wait(TimeForDampers);
  tour.Close(link);
}
