#include "zone_devices/zone_link/link_settings.h"

namespace {

using enum Setting::Form;
using Choices = QList<Setting::Choice>;

constexpr OrvaNumber At(int byte) { return OrvaNumber::OfByte(ZoneLinkBlock, byte); }
constexpr OrvaNumber InClock(int byte) { return OrvaNumber::OfByte(TimeClockBlock, byte); }

constexpr int CO2Deadband = 44, RHDeadband = 47;

// clang-format off
// byte, control, title, caption, form, lowest, highest, default

Section Zones() {
  return {ZonesFrame, "Zones", "ZONES", {
      Setting{At(0), "hscZLZone(0)", 0, "Zone Weight", Votes, 0, 10, 1}.PerZone(1)
          .Tip("Zone weight factor. Increase the \nvote count of larger zones or critical \nzones by this amount."),
      Setting{InClock(0), "hscZLZone(1)", 1, "Time Clock Occupied Heat",   Temperature, 20, 240, 120}.PerZone(4).Steps(5, 5),
      Setting{InClock(1), "hscZLZone(2)", 2, "Time Clock Unoccupied Heat", Temperature, 20, 240, 160}.PerZone(4).Steps(5, 1),
      Setting{InClock(2), "hscZLZone(3)", 3, "Time Clock Occupied Cool",   Temperature, 20, 240, 104}.PerZone(4).Steps(5, 1),
      Setting{InClock(3), "hscZLZone(4)", 4, "Time Clock Unoccupied Cool", Temperature, 20, 240, 80}.PerZone(4).Steps(5, 1)}};
}

Section Seasons() {
  const QString votes = "Minimum number of weighted votes \nrequired for RTU ";
  return {SeasonsFrame, "Normal / Seasonal Settings", "NORMAL/SEASONAL SETTINGS", {
      Setting{At(31), "hscZLSeasonalSettings(0)", 5, "Min Votes Cooling Normal", Votes, 1, 250, 1}
          .Tip(votes + "cooling demand when \nnot in heating season as defined in \nHeating Season OAT."),
      Setting{At(32), "hscZLSeasonalSettings(1)", 6, "Min Votes Heating Normal", Votes, 1, 250, 1}
          .Tip(votes + "heating demand when \nnot in cooling season as defined in \nCooling Season OAT."),
      Setting{At(33), "hscZLSeasonalSettings(2)", 7, "Min Votes Cooling Offseason", Votes, 1, 250, 1}
          .Tip(votes + "cooling demand in \nheating season as defined in Heating \n"
                       "Season OAT. Can be used to reduce \ncooling calls in the winter."),
      Setting{At(34), "hscZLSeasonalSettings(3)", 8, "Min Votes Heating Offseason", Votes, 1, 250, 1}
          .Tip(votes + "heating demand in \ncooling season as defined in cooling \n"
                       "Season OAT. Can be used to reduce \nheating calls in the summer."),
      Setting{At(35), "hscZLSeasonalSettings(4)", 9, "Heating Season OAT", Temperature, 89, 191, 144}.Steps(2, 1)
          .Tip("Heating season outdoor air temperature \nsetpoint. Heating season if OAT is equal \n"
               "to or less than this setting."),
      Setting{At(36), "hscZLSeasonalSettings(5)", 10, "Cooling Season OAT", Temperature, 34, 191, 89}.Steps(2, 1)
          .Tip("Cooling season outdoor air temperature \nsetpoint. Cooling season if OAT is equal \n"
               "to or greater than this setting.")}};
}

Section Relays() {
  const Choices events{{"CO2 above setpoint"}, {"RH above setpoint"}, {"RH below setpoint"}, {"System Lockout"},
                       {"Unit occupied"}};
  return {RelaysFrame, "Relay Output", "RELAY OUTPUTS", {
      OptionsAt(At(41), "optZLRelayOutput1", 11, "Variable or Event that triggers Relay Output 1:", events, 0),
      OptionsAt(At(42), "optZLRelayOutput2", 12, "Variable or Event that triggers Relay Output 2:", events, 1)}};
}

Choices WhichZones() { return {{"Maximum occupied zone"}, {"Average of all occupied zones"}, {"Average of all zones"}}; }

Section CO2() {
  return {CO2Frame, "CO2", "CO2", {
      Setting{At(43), "hscZLCO2(0)", 13, "CO2 Setpoint", Scaled, 5, 200, 75}.NotBelow(CO2Deadband)
          .Tip("CO2 setpoint that turns on selected \nrelay output."),
      Setting{At(CO2Deadband), "hscZLCO2(1)", 14, "CO2 Deadband", Scaled, 1, 100, 25}
          .Tip("CO2 deadband. The CO2 amount below \nsetpoint to turn off selected relay \noutput."),
      OptionsAt(At(45), "optZLCO2", 15, "CO2 Mode:", WhichZones(), 0)
          .Tip("Method used for calling for unit's \ndemand control ventilation based on \nzone CO2 readings.")}};
}

Section RH() {
  return {RHFrame, "RH", "RH", {
      Setting{At(46), "hscZLRH(0)", 16, "RH Setpoint", Scaled, 10, 100, 60}.NotBelow(RHDeadband)
          .Tip("RH setpoint that turns on selected \nrelay output."),
      Setting{At(RHDeadband), "hscZLRH(1)", 17, "RH Deadband", Scaled, 1, 30, 3}
          .Tip("RH deadband. The RH difference from \nsetpoint to turn off selected relay \noutput."),
      OptionsAt(At(48), "optZLRH", 18, "RH Mode:", WhichZones() + Choices{{"Minimum occupied zone"}}, 0)
          .Tip("Method used for zone RH readings.")}};
}

Section Inputs() {
  const Choices functions{
      {"Time Clock Input", "Used for time clock operation."},
      {"Purge", "Purge mode opens each zone damper to \n100%, turns on local fan (fan box) \n"
                "(100% fan in VAV box), turns on blower, \nopens the economizer damper to 100%, \n"
                "exhaust fan on and turns off all heating \nand cooling (bypassing all min run delays)."},
      {"Shutdown", "Turns off unit (bypassing all min run \ndelays), closes economizer damper, turns off \n"
                   "each zone fans and heat, opens zone \ndamper to max position and opens unit's \n"
                   "bypass damper to 50%."},
      {"Smoke alarm", "Field installed smoke alarm input. \nGlobal for all VRXs and comfort sensors \non the zone bus."}};
  return {InputsFrame, "Digital Input", "DIGITAL INPUTS", {
      OptionsAt(At(50), "optZLDI1", 19, "Control Function of Digital Input 1:", functions, 0),
      OptionsAt(At(51), "optZLDI2", 20, "Control Function of Digital Input 2:", functions, 1)}};
}

Section Reset() {
  const QString offset = "Discharge air %1 if average \noccupied zone temperature is below \nthis offset from setpoint.";
  const QString ratio = "Amount of change in DAT relative to the \namount average zone temperature is %1 \noffset value.";
  return {ResetFrame, "Cooling / Heating Reset", "COOLING/HEATING RESET", {
      Setting{At(53), "hscZLCoolHeatReset(0)", 21, "Cooling Reset Offset", Scaled, 0, 3, 0}.Tip(offset.arg("increases")),
      Setting{At(54), "hscZLCoolHeatReset(1)", 22, "Cooling Reset Ratio",  Scaled, 0, 3, 0}.Tip(ratio.arg("below")),
      Setting{At(55), "hscZLCoolHeatReset(2)", 23, "Heating Reset Offset", Scaled, 0, 3, 0}.Tip(offset.arg("decreases")),
      Setting{At(56), "hscZLCoolHeatReset(3)", 24, "Heating Reset Ratio",  Scaled, 0, 3, 0}.Tip(ratio.arg("above"))}};
}

Section Miscellaneous() {
  const QString dampers = "Zone dampers will go to maximum position, \n";
  const Choices startups{
      {"Air Mix", dampers + "blower on, economizer closed, no demands. "},
      {"Fresh Air", dampers + "blwoer on, economizer normal occupied, exhaust \nfan nornal occupied, no demands."},
      {"Purge", dampers + "blower on, economizer full open, exhaust \nfan on, no demands."}};
  return {MiscFrame, "Miscellaneous", "MISCELLANEOUS", {
      Setting{At(37), "hscZLMiscellaneous(0)", 25, "Max Changeover Time", Scaled, 15, 60, 30}
          .Tip("Maximum zone wait time before forced RTU changeover."),
      Setting{At(38), "hscZLMiscellaneous(1)", 26, "Min Changeover Time", Scaled, 10, 60, 15}
          .Tip("Minimum zone wait time before forced RTU changeover."),
      OptionsAt(At(39), "optZLStartupMode", 27, "Startup Mode:", startups, 0).Tip("Unit operation on first occupied."),
      Setting{At(40), "hscZLMiscellaneous(2)", 28, "Startup Mode Duration", Scaled, 0, 180, 5}
          .Tip("Duration of the Startup Mode."),
      Setting{At(49), "hscZLMiscellaneous(3)", 29, "Override Timer", Scaled, 0, 255, 48}
          .Tip("Local override default time used for time clock operation."),
      OptionsAt(At(52), "optZLBlowerMode", 30, "Unit Blower Mode:", {{"Blower Cycles"}, {"Continuous when occupied"}}, 1)}};
}
// clang-format on

}  // namespace

QList<Section> LinkSections() {
  return {Zones(), Seasons(), Relays(), CO2(), RH(), Inputs(), Reset(), Miscellaneous()};
}
