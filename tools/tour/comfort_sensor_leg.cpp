#include "tools/tour/legs.h"

void ComfortSensorLeg(Tour& tour) {
  const QString sensor = "frmZV_DZSORVASetup";
  tour.OpenDevice(UnitWithZones);
  tour.SelectNode("3Zone2");
  tour.ChooseTab("ORVA Parameters");
  tour.Picture(sensor, "with-zoning");
  tour.Close(sensor);

  tour.SelectNode("32Zone1");
  tour.ChooseTab("ORVA Parameters");
  tour.Picture(sensor, "plain");
  tour.ChooseTab(sensor, "tabDZSORVA", "CO2 Calibration");
  // Read the CO2 and the elevation, go on to both calibrations, start the zero calibration, check its status.
  for (const int button : {0, 1, 12, 13, 9, 10}) {
    tour.Click(sensor, QString("cmdDZSCO2(%1)").arg(button));
    tour.Wait(3);
  }
  tour.Picture(sensor, "calibration");
  tour.Close(sensor);
}
