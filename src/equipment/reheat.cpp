// How a rooftop unit dries the air.
#include "core/status_accessors.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr OrvaNumber ModeNumber{4, 24}, SetpointNumber{4, 25}, DeadbandNumber{4, 26};
constexpr int DigitalDemand = 100;  // in place of a set point

constexpr OrvaNumber FreshAirLimit{7, 2}, FreshAirLimitSwitch{7, 4};
constexpr int FreshAirLimitOff = 138;

struct ReheatMode {
  const char* caption;
  const char* meaning;
  bool hasSetpoint = true;
};

constexpr int ModeCount = 8, WhenOccupied = 3;
constexpr ReheatMode ModesBefore500[ModeCount] = {
    {"No Reheat, No Sensor", "", false},
    {"Supermarket Reheat", "Supermarket Reheat with dehumidistat (TGx only).", false},
    {"Supermarket Reheat", "Supermarket Reheat with RH sensor."},
    {"Siccavel Reheat", "Siccavel Reheat when occupied"},
    {"No Reheat", "No Reheat, but RH sensor is installed for display only.", false},
    {"Siccavel Reheat", "Siccavel Reheat when occupied/unoccupied."},
    {"Siccavel Reheat", "Siccavel Reheat when occupied, but reheat demand forces heat/cool changeover."},
    {"Siccavel Reheat",
     "Siccavel Reheat when occupied/unoccupied, but reheat demand forces heat/cool changeover."}};
constexpr ReheatMode ModesFrom500[ModeCount] = {
    {"No Reheat, No Sensor", "", false},
    {"Supermarket Reheat", "Supermarket Reheat with dehumidistat (TStat mode only).", false},
    {"Supermarket Reheat", "Supermarket Reheat with RH sensor."},
    {"Siccavel Reheat",
     "Siccavel Reheat. Condition: Blower must be engaged, must be occupied, and at least one previous "
     "cooling demand."},
    {"RH Measurement", "No Supermarket or Siccavel reheat."},
    {"Siccavel Reheat", "Siccavel Reheat. Condition: At least one previous cooling demand."},
    {"Siccavel Reheat", "Siccavel Reheat. Condition: Blower must be engaged."},
    {"Siccavel Reheat", "Siccavel Reheat. Condition: None."}};

ReheatMode ModeOf(const UnitSetup& setup) {
  const int number = setup.Option(ModeNumber);
  if (number < 0 || number >= ModeCount)
    return {"Reheat Mode Unavailable", "Please check for software upgrade.", false};
  ReheatMode mode = (IsFrom(setup.unit, FirstWith::RevisedModes) ? ModesFrom500 : ModesBefore500)[number];
  if (number == WhenOccupied && !IsFrom(setup.unit, "4.02")) mode.meaning = "";
  return mode;
}

void ShowPercent(Screen& screen, const Field& field, const UnitSetup& setup, OrvaNumber number) {
  ShowField(screen, field, setup.TextWithFraction(number, " %"), Reference(number));
}

}  // namespace

void ShowReheat(Screen& screen, const UnitSetup& setup) {
  if (!IsFrom(setup.unit, FirstWith::RevisedBlocks)) return;
  const ReheatMode mode = ModeOf(setup);
  screen.Say(ReheatFrame, mode.caption, mode.meaning);
  if (mode.hasSetpoint) ShowPercent(screen, HumiditySetpoint, setup, SetpointNumber);
  if (!IsFrom(setup.unit, FirstWith::Blocks0To9)) return screen.Say(HumidityDeadband.title, {});

  if (setup.Raw(SetpointNumber) == DigitalDemand) {
    screen.Say(HumiditySetpoint.title, "Digital Demand");
    screen[HumiditySetpoint.value].caption = IsDigitalDemandOn(setup.unit) ? "ON" : "OFF";
    screen.Say(HumidityDeadband.title, {});
  } else if (mode.hasSetpoint) {
    ShowPercent(screen, HumidityDeadband, setup, DeadbandNumber);
  }
  if (setup.Raw(FreshAirLimitSwitch) != FreshAirLimitOff)
    ShowField(screen, ReheatByFreshAir, "Use FAH if OAT <= " + setup.Temperature(FreshAirLimit));
}
