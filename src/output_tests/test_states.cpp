#include "output_tests/test_states.h"

static Color ColourOf(const State& state) {
  if (state.kind == State::Trouble) return Red;
  if (state.kind == State::Busy) return Blue;
  return &state == &On || &state == &Yes || &state == &MinimumRunTime ? OnColour : OffColour;
}

void ShowTested(Screen& screen, std::string_view control, const char* designator, const State& state) {
  ShowState(screen, control, designator, state);
  screen[control].colour = ColourOf(state);
}

QString OutdoorAirText(Address unit) {
  return SensorText(GetOutdoorAirTempRaw(unit), GetOutdoorAirTemp(unit));
}
QString DischargeAirText(Address unit) {
  return SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit));
}
QString ReturnAirText(Address unit) { return SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit)); }
QString ZoneAirText(Address unit) {
  return SensorText(GetZoneSensorRaw(unit), GetZoneSensorTemperature(unit));
}

QString TestModeBanner(bool inTest) {
  return inTest ? "IN TEST: this unit does not heat or cool by itself until you leave this tab."
                : "WAITING: this unit does not report yet that it is in test.";
}
