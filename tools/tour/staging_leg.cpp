#include "tools/tour/legs.h"

void StagingLeg(Tour& tour) {
  const struct {
    Address unit;
    int button;
    const char *window, *shows;
  } diagrams[] = {
      {UnitWithBoards, 0, "frmZVSensorControlStaging", "sensor-gas-unit"},
      {UnitWithBoards, 2, "frmZVDischargeControlStaging", "discharge-air"},
      {UnitWithBoards, 3, "frmZVFATControlStaging", "fresh-air"},
      {UnitWithAlarm, 0, "frmZVSensorControlStaging", "sensor-electric-unit"},
      {UnitWithZones, 0, "frmZVSensorControlStaging", "sensor-heat-pump"},
      {ThermostatControl, 0, "frmZV_NTCSensorStaging", "sensor-thermostat-control"},
      {OldUnit, 1, "frmZVThermostatControlStaging", "thermostat"},
  };
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("Equipment Configuration");
  for (const auto& [unit, button, window, shows] : diagrams) {
    tour.SelectNode(QString("Controller%1").arg(unit));
    tour.Wait(10);
    tour.Click(DiagnosticName, QString("cmdControlStaging(%1)").arg(button));
    tour.Wait(3);
    tour.Picture(window, shows);
    tour.Click(window, "cmdBack");
  }
}
