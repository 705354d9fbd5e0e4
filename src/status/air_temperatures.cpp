#include "status/air_temperatures.h"

#include "status/states.h"

void ShowAirTemperatures(Cells& cells, Address unit) {
  cells.Say("lblSensors(0)", SensorText(GetOutdoorAirTempRaw(unit), GetOutdoorAirTemp(unit)));
  cells.Say("lblSensors(1)", SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit)));
  cells.Say("lblSensors(2)", SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit)));
}

void ShowHumidity(Cells& cells, Address unit) {
  const int raw = GetIndoorRHRaw(unit);
  cells["lblunitstatus(10)"].enabled = raw != 0;
  cells.Say("lblSensors(4)", HumidityText(raw));
}

void ShowDamperTravel(Cells& cells, Address unit) {
  cells["lblunitstatus(18)"].enabled = true;
  cells.Say("lblDPos", WholeText(GetEconDamperPosition(unit)) + " %travel");
}
