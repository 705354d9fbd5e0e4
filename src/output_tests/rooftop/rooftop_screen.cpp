#include "output_tests/rooftop/rooftop_screen.h"

#include "core/unit_tables.h"
#include "output_tests/rooftop/rooftop_fields.h"
#include "output_tests/test_states.h"

using namespace RooftopTest;

Screen RooftopScreen(Address unit, const RooftopSettings& settings, const Screen& before) {
  static const Screen start = StartOf(RooftopLayout());
  Screen screen = start;
  screen.Say(Banner, TestModeBanner(settings.inTest));
  screen.Hide({settings.thermostatTest ? OutputFrame : ThermostatFrame});
  ShowOutputTest(screen, unit, settings.bars, before);
  ShowThermostatTest(screen, unit, settings.bars, before);
  if (!HasSentStatus(unit)) ClearStates(screen, RooftopLayout());
  for (const QString& button : settings.switchedOn) screen[button.toStdString()].bold = true;
  return screen;
}
