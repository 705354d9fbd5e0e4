// Whether the supply air is constant or variable, and its set points for smoke, ventilation, heating and
// cooling.
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr OrvaNumber ModeNumber{0, 1};
enum Mode { ConstantVolume = 0, BypassDamper = 1, FirstVariable = 3, LastVariable = 63 };

// In the order of the columns. With a variable volume, a bit of the mode says "by pressure, not in stages".
constexpr struct {
  int byPressure;
  OrvaNumber variable, bypass;
} Uses[] = {
    {0x04, {0, 2}, {0, 13}}, {0x08, {0, 3}, {0, 14}}, {0x20, {0, 4}, {0, 15}}, {0x10, {0, 5}, {0, 16}}};
constexpr OrvaNumber FurtherCoolingStages[] = {{0, 14}, {0, 15}, {0, 16}};

void ShowColumn(Screen& screen, const Column& column, const UnitSetup& setup, OrvaNumber number,
                bool byPressure) {
  screen[column.title].visible = true;
  screen.Say(column.upper, byPressure ? "PID" : "STG");
  screen.Say(column.lower,
             byPressure ? setup.TextByCode(number, "N", 2, " InWC") : setup.TextByCode(number, "P", 0, " %"),
             Reference(number));
}

void ShowVariable(Screen& screen, const UnitSetup& setup, int mode) {
  screen.Say(AirDeliveryFrame, AirDeliveryCaption + "VAV w/ VFD");
  for (int i = 0; i < FirstStageColumn; ++i)
    ShowColumn(screen, AirColumns[i], setup, Uses[i].variable, mode & Uses[i].byPressure);
  if (mode & Uses[CoolingColumn].byPressure) return;
  screen[AirColumns[CoolingColumn].title].caption = "CL1";
  const Column* column = AirColumns + FirstStageColumn;
  for (const OrvaNumber stage : FurtherCoolingStages) ShowColumn(screen, *column++, setup, stage, false);
}

}  // namespace

void ShowAirDelivery(Screen& screen, const UnitSetup& setup) {
  if (setup.IsThermostat() || !IsFrom(setup.unit, FirstWith::Blocks0To9))
    return screen.Say(AirDeliveryFrame, AirDeliveryCaption + "Not Available");
  screen.Enable({AirModeTitle, AirSetpointTitle});
  for (const Column& column : AirColumns) screen.Enable({column.title});

  const int mode = setup.Raw(ModeNumber);
  if (mode == ConstantVolume) {
    screen.Say(AirDeliveryFrame, AirDeliveryCaption + "Constant Air Volume (CAV)");
    for (int i = 0; i < FirstStageColumn; ++i)
      screen[AirColumns[i].upper].caption = screen[AirColumns[i].lower].caption = NoValue;
  } else if (mode == BypassDamper) {
    screen.Say(AirDeliveryFrame, AirDeliveryCaption + "Constant Air Volume w/ Bypass Damper (CAVB)");
    for (int i = 0; i < FirstStageColumn; ++i) ShowColumn(screen, AirColumns[i], setup, Uses[i].bypass, true);
  } else if (mode >= FirstVariable && mode <= LastVariable) {
    ShowVariable(screen, setup, mode);
  }
}
