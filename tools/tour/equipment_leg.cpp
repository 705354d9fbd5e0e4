#include "tools/tour/legs.h"

void EquipmentLeg(Tour& tour) {
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("Equipment Configuration");
  const std::pair<Address, const char*> units[] = {
      {UnitWithBoards, "gas-unit"}, {UnitWithAlarm, "electric-unit"},
      {UnitWithZones, "heat-pump"}, {UnitWithSensor, "with-reheat"},
      {OldUnit, "old-unit"},        {ThermostatControl, "thermostat-control"},
  };
  for (const auto& [unit, shows] : units) {
    tour.SelectNode(QString("Controller%1").arg(unit));
    tour.Wait(8);
    tour.Picture(DiagnosticName, shows);
  }
}
