#include "status/air_temperatures.h"

#include "status/states.h"
#include "status/status_fields.h"

using namespace StatusTab;

void ShowAirTemperatures(Screen& screen, Address unit) {
  screen.Say(OutdoorAir.value, SensorText(GetOutdoorAirTempRaw(unit), GetOutdoorAirTemp(unit)));
  screen.Say(DischargeAir.value, SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit)));
  screen.Say(ReturnAir.value, SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit)));
}

void ShowHumidity(Screen& screen, Address unit) {
  screen[Humidity.title].enabled = GetIndoorRHRaw(unit) != 0;
  screen.Say(Humidity.value, HumidityText(unit));
}

void ShowDamperTravel(Screen& screen, Address unit) {
  screen[DamperPosition.title].enabled = true;
  screen.Say(DamperPosition.value, WholeText(GetEconDamperPosition(unit)) + " %travel");
}
