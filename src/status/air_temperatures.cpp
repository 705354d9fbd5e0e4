#include "status/air_temperatures.h"

#include "status/states.h"

void ShowAirTemperatures(Screen& screen, Address unit) {
  screen.Say("lblSensors(0)", SensorText(GetOutdoorAirTempRaw(unit), GetOutdoorAirTemp(unit)));
  screen.Say("lblSensors(1)", SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit)));
  screen.Say("lblSensors(2)", SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit)));
}

void ShowHumidity(Screen& screen, Address unit) {
  screen["lblunitstatus(10)"].enabled = GetIndoorRHRaw(unit) != 0;
  screen.Say("lblSensors(4)", HumidityText(unit));
}

void ShowDamperTravel(Screen& screen, Address unit) {
  screen["lblunitstatus(18)"].enabled = true;
  screen.Say("lblDPos", WholeText(GetEconDamperPosition(unit)) + " %travel");
}
