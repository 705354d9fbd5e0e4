// A network thermostat control on the tab that is laid out for rooftop controllers.
#include "core/device_types.h"
#include "core/text_helpers.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr struct {
  Field lockout, delay, limit;
  OrvaNumber lockoutNumber, delayNumber, limitOn, limitNumber;
} Sides[] = {{HeatPumpLockout,
              WarmUpDelay,
              HeatingLimit,
              {BlockA1, 14},
              {BlockA1, 8},
              ThermostatHeatingLimitOn,
              {BlockA1, 10}},
             {CoolingLockout,
              CoolDownDelay,
              CoolingLimit,
              {BlockA2, 15},
              {BlockA2, 9},
              ThermostatCoolingLimitOn,
              {BlockA2, 11}}};

constexpr OrvaNumber ModeNumber{BlockA4, 7};
constexpr int RemoteThermostat = 2;
constexpr CodeText Modes[] = {
    {0, "Local Zone Sensor."}, {1, "Remote Zone Sensor."}, {RemoteThermostat, "Remote Thermostat."}};

}  // namespace

void ShowThermostatFrames(Screen& screen, const UnitSetup& setup) {
  screen.Say(DeviceFrame, GetUnitTypeName(NTCType, setup.unit));
  ShowField(screen, Boards, GetBoardNames(NTCType, setup.unit).trimmed());
  screen.Say(HeatPumpLockout.title, "HP Comp. Lockout");
  screen.Say(CoolingLockout.title, "Cool Comp. Lockout");
  screen.Say(WarmupFrame, "WarmUp/CoolDown");
  screen.Say(WarmUpDelay.title, "WarmUp Delay");
  screen.Say(CoolDownDelay.title, "CoolDown Delay");

  screen.Say(FreshAirFrame, "Fresh Air Tempering (FAT) Operation not available");
  screen.Enable({ReheatFrame}, false);
  for (const Section lacking : {&ShowLoadShedding, &ShowExhaustFan, &ShowAirDelivery}) lacking(screen, setup);
}

void ShowThermostatLimits(Screen& screen, const UnitSetup& setup) {
  screen.Say(ReturnAirFrame, "RAT Limit - Disabled");
  for (const auto& side : Sides) {
    ShowTemperature(screen, side.lockout, setup, side.lockoutNumber);
    ShowField(screen, side.delay, setup.Text(side.delayNumber, " mins"), Reference(side.delayNumber));
    if (setup.Raw(side.limitOn) != 1) continue;
    screen.Say(ReturnAirFrame, "RAT Limit - Enabled");
    ShowTemperature(screen, side.limit, setup, side.limitNumber);
  }
}

bool FollowsRemoteThermostat(const UnitSetup& setup) { return setup.Option(ModeNumber) == RemoteThermostat; }

void ShowThermostatMode(Screen& screen, const UnitSetup& setup) {
  const bool hasModes = IsFrom(setup.unit, FirstNTCWith::ControlModes);
  ShowField(screen, ControlMode, hasModes ? TextOfCode(Modes, setup.Option(ModeNumber), "") : "Zone Sensor.");
}
