#include "zone_devices/sensor/sensor_settings.h"

namespace {

using enum Setting::Form;
using enum Setting::Limits;

constexpr OrvaNumber At(int byte) { return OrvaNumber::OfByte(SensorBlock, byte); }

enum DisplayFlag { CO2 = 0x04, OutdoorTemperature = 0x08, Setpoints = 0x10, RH = 0x20, Damper = 0x40 };
constexpr int NoIntegration = 0, NoPIControl = 31, NoCO2Setpoint = 201;
const QString AtResetValue = "No PI control, damper operates at reset value";

// clang-format off
// byte, control, title, caption, form, lowest, highest, default

// The report names the two levels the other way round.
Section Display(SensorKind kind) {
  return {DisplayFrame, "Display", "DISPLAY", {
      DisplayOptions(kind),
      BacklightLevel(0, 2, "Continuous Backlight").Reported("Momentary backlight").Under(BacklightNote("all the time")),
      BacklightLevel(1, 1, "Momentary Backlight").Reported("Continuous backlight")}};
}

Section FanType(SensorKind kind) {
  return {FanFrame, kind.alone ? "Fan Type" : "Fan type", "FAN TYPE", {
      OptionsAt(At(7), "optDZSFanType", 8, "Terminal box fan type", {{"None"}, {"Series"}, {"Parallel"}}, 0)}};
}

Section HeatType(SensorKind kind) {
  const QString stages = kind.alone ? "stage." : "stages.";
  return {HeatTypeFrame, "Heat Type", "HEAT TYPE", {
      OptionsAt(At(8), "optDZSHeatType", 9, "Zone heat type",
                {{"None"},
                 {"Terminal Box Heat", "Local heat only. 1st and 2nd " + stages},
                 {"Auxiliary Heat", "Local heat only. 2nd stage only."},
                 {"Peripheral Heat", "On with any heat demand."}}, 0)}};
}

// Cooling and heating have the same six bytes, each from its own first one on.
QList<Setting> Demand(const QString& name, int byte, int title, int widestDeadband, const QString& noPIControl) {
  const QString lower = name.toLower(), noIntegration = "No " + lower + " integration";
  const auto bar = [&](int index) { return QString("hscDZS%1(%2)").arg(name).arg(index); };
  return {
      OptionsAt(At(byte), "opt" + name + "Vote", title, name + " votes (1st Stage : 2nd Stage)",
                {{"0 : 0"}, {"0 : 1"}, {"1 : 1"}, {"1 : 2"}}, 3).Reported(name + " votes (1st Stage:2nd Stage)"),
      Setting{At(byte + 1), bar(0), title + 1, "First " + lower + " setpoint differential", Difference, 0, 12, 2},
      Setting{At(byte + 2), bar(1), title + 2, "Second " + lower + " setpoint differential", Difference, 0, 12, 4},
      Setting{At(byte + 3), bar(2), title + 3, name + " deadband", Difference, 0, widestDeadband, 8},
      Setting{At(byte + 4), bar(3), title + 4, name + " integration constant", Scaled, 10, 255, 120}
          .OrOff({NoIntegration, "chkDZS" + name + "IntegrationOff", noIntegration, noIntegration}),
      Setting{At(byte + 5), bar(4), title + 5, name + " proportional constant", Difference, 2, 30, 4}
          .OrOff({NoPIControl, "chkDZS" + name + "PIOff", noPIControl, AtResetValue})};
}

Section Heating(SensorKind kind) {
  const QString noPIControl = kind.alone ? AtResetValue : "No PI control, damper uses at reset value";
  const QString reported = "Supply air differential before suitable for heating";
  const QString caption = kind.alone ? reported : "Supply air differential suitable for heating";
  return {HeatingFrame, "Heating", "HEATING", Demand("Heating", 20, 21, 12, noPIControl)
      << Setting{At(26), "hscDZSHeating(5)", 27, caption, Difference, 0, 80, 40}.Reported(reported)};
}

Section Cooling() { return {CoolingFrame, "Cooling", "COOLING", Demand("Cooling", 14, 15, 16, AtResetValue)}; }

Section DamperPositions() {
  return {DamperFrame, "Damper", "DAMPER", {
      Setting{At(9),  "hscDZSDamper(0)", 10, "Minimum zone damper position",       Scaled, 0, 255, 51},
      Setting{At(10), "hscDZSDamper(1)", 11, "Maximum zone damper position",       Scaled, 0, 255, 255},
      Setting{At(11), "hscDZSDamper(2)", 12, "Damper ventilation position",        Scaled, 0, 255, 153},
      Setting{At(12), "hscDZSDamper(3)", 13, "Damper control loop reset position", Scaled, 0, 255, 128},
      Setting{At(13), "hscDZSDamper(4)", 14, "Zone CO2 setpoint for ventilation position", Scaled, 50, 200, NoCO2Setpoint}
          .OrOff({NoCO2Setpoint, "chkDZSCO2SPOff", "Turn off Zone CO2 setpoint for ventilation position",
                  "No zone CO2 setpoint for ventilation position"})}};
}

Section Calibrations() {
  const QString range = "Setpoint adjustment range except when zone is in manual mode";
  return {SetpointFrame, "Setpoint Range && Sensor Calibrations", "SETPOINT RANGE & SENSOR CALIBRATIONS", {
      Setting{At(2), "hscDZSCalibrations(0)", 3, range + '.', Difference, 0, 0, 16}
          .Within(CountsOfTable).Reported(range),
      Setting{At(3), "hscDZSCalibrations(1)", 4, "Internal temperature sensor calibration offset", Difference}
          .Within(HundredthsOfTable).Steps(25, 25).Reported("Internal temperature sensor calibration"),
      Setting{At(4), "hscDZSCalibrations(2)", 5, "External temperature sensor calibration offset", Difference}
          .Within(HundredthsOfTable).Steps(25, 25).Reported("External temperature sensor calibration"),
      Setting{At(5), "hscDZSCalibrations(3)", 6, "RH sensor calibration offset", Scaled}
          .Within(HundredthsOfTable).Steps(50, 50),
      Setting{At(6), {}, 0, {}, Unshown}}};
}
// clang-format on

}  // namespace

QList<Section> SensorSections(SensorKind kind) {
  return {Display(kind), FanType(kind),     HeatType(kind), Heating(kind),
          Cooling(),     DamperPositions(), Calibrations()};
}

Setting DisplayOptions(SensorKind kind) {
  const QString caption = "Data display option for main screen. The following options may be selected.";
  Setting options{At(0), "chkDZSDisplayOption", 0, caption, Flags, 0, 0, CO2 | Setpoints};
  options.choices = {{"Setpoint High Resolution"},
                     {"Zone Temp. High Resolution"},
                     {.caption = "CO2", .beats = OutdoorTemperature},
                     {"Outdoor Temperature"},
                     {.caption = "Setpoints", .beats = RH | Damper},
                     {"RH"},
                     {.caption = "Damper", .locked = !kind.zoning},
                     {.caption = "Disable Override Button", .apart = true}};
  return options;
}

Setting BacklightLevel(int half, int title, const QString& caption) {
  const QString bar = QString("hscDZSBacklight(%1)").arg(half);
  return Setting{At(1), bar, title, caption, Level, 0, 15, half ? 6 : 2}.InBits(half ? 0xF0 : 0x0F);
}

QString BacklightNote(const QString& always) {
  return "Sets the brightness backlight for both  \"momentary\" and \"continuous\" Momentary is period after "
         "button is pressed.  Continuous is " +
         always + ". ";
}
