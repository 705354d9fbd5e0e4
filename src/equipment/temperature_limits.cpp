// The outdoor and return air temperatures at which a rooftop unit holds back.
#include "core/device_types.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

// A heat pump has them in its heating block, the others in their cooling block, in the order of the rows.
// Before software 3.03 they begin one place later, and one lockout serves all compressors.
void ShowLowAmbient(Screen& screen, const UnitSetup& setup) {
  const bool heatPump = IsTHxType(setup.type), early = !IsFrom(setup.unit, FirstWith::RevisedBlocks);
  OrvaNumber number{heatPump ? 1 : 4, early ? 6 : 5};
  const char* seconds = !early ? " sec" : heatPump ? " secs" : "sec";
  ShowField(screen, FanDelay, setup.Text(number, seconds), Reference(number));
  for (const Field& setpoint : FanSetpoints) {
    ++number.index;
    ShowTemperature(screen, setpoint, setup, number);
  }
  for (int compressor = 0; compressor < (heatPump ? 2 : 4); ++compressor) {
    if (compressor == 0 || !early) ++number.index;
    ShowTemperature(screen, Lockouts[compressor], setup, number);
  }
}

void ShowReturnAirLimits(Screen& screen, const UnitSetup& setup) {
  constexpr OrvaNumber LimitsOn{5, 5}, ForHeating{5, 6}, ForCooling{5, 7};
  if (!IsFrom(setup.unit, FirstWith::RevisedBlocks)) return;
  const bool on = setup.Option(LimitsOn) == 1;
  screen.Say(ReturnAirFrame, on ? "RAT Limit - Enabled" : "RAT Limit - Disabled");
  if (!on) return;
  ShowTemperature(screen, HeatingLimit, setup, ForHeating);
  ShowTemperature(screen, CoolingLimit, setup, ForCooling);
}
