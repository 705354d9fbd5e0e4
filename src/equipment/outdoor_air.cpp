// How much outdoor air a rooftop unit lets in, and how it tempers that air.
#include "core/status_accessors.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr OrvaNumber MostOpen{5, 16}, StartsOpening{5, 17}, FullyOpen{5, 18}, VentilationMode{5, 26};

// In great cold or heat the damper closes, whatever the air needs.
constexpr struct Override {
  Column column;
  OrvaNumber startsClosing, closed;
  int disabledAt;  // deg F
} Overrides[] = {{DamperInCold, {5, 20}, {5, 19}, -31}, {DamperInHeat, {5, 21}, {5, 22}, 132}};

constexpr OrvaNumber HeatingDeadband{6, 21}, HeatingCycle{6, 22};
constexpr int HeatingOff = 138, CoolingOff = 108;  // in place of the set points

QString SignalText(const UnitSetup& setup, OrvaNumber number) {
  if (HasOutdoorAirControl(setup)) return setup.TextByCode(number, "R", 2, " V");
  return IsFrom(setup.unit, FirstWith::ConversionCodes) ? setup.TextByCode(number, "I", 0, " ppm")
                                                        : setup.Text(number, " ppm");
}

void ShowOverride(Screen& screen, const UnitSetup& setup, const Override& row) {
  const QString reference = Reference(row.startsClosing);
  if (setup.IsAt(row.startsClosing, row.disabledAt))
    return screen.Say(row.column.upper, "Disabled", reference);
  screen.Say(row.column.upper, setup.Temperature(row.startsClosing), reference + " - Damper start closing");
  screen.Say(row.column.lower, setup.Temperature(row.closed),
             Reference(row.closed) + " - Damper full closed");
}

QString TemperingLines(const UnitSetup& setup, const QString& what, bool on, OrvaNumber setpoint) {
  if (!on) return "Fresh Air " + what + " is disabled.";
  return QString("Fresh Air %1:\nSetpoint = %2 (%3)")
      .arg(what, setup.Temperature(setpoint), Reference(setpoint));
}

}  // namespace

bool HasOutdoorAirControl(const UnitSetup& setup) {
  const int mode = setup.Raw(VentilationMode);
  return IsFrom(setup.unit, FirstWith::OACSignal) && (mode == 2 || mode == 3);
}

void ShowVentilation(Screen& screen, const UnitSetup& setup) {
  const bool lacksSensor = !IsFrom(setup.unit, FirstWith::OACSignal) && GetCO2Level(setup.unit) == 0;
  if (!setup.HasEconomizer() || lacksSensor) return;
  screen.Enable({DamperTravel.title, DamperSignal.title, DamperInCold.title, DamperInHeat.title});
  if (HasOutdoorAirControl(setup)) {
    screen.Say(VentilationFrame, "Outdoor Air Control");
    screen.Say(DamperSignal.title, "OAC");
  }
  screen.Say(DamperTravel.upper, setup.Text(MostOpen, " %"), Reference(MostOpen) + " - Max. damper open");
  screen.Say(DamperTravel.lower, "0 %", "Min. Damper Position");
  screen.Say(DamperSignal.upper, SignalText(setup, FullyOpen), Reference(FullyOpen) + " - Damper full open");
  screen.Say(DamperSignal.lower, SignalText(setup, StartsOpening),
             Reference(StartsOpening) + " - Damper start open");
  for (const Override& row : Overrides) ShowOverride(screen, setup, row);
}

bool HeatsFreshAir(const UnitSetup& setup) {
  return IsFrom(setup.unit, FirstWith::FreshAirHeating) && setup.Raw(FreshAirHeatingSetpoint) != HeatingOff;
}

bool CoolsFreshAir(const UnitSetup& setup) {
  return IsFrom(setup.unit, FirstWith::Blocks0To9) && setup.Raw(FreshAirCoolingSetpoint) != CoolingOff;
}

void ShowFreshAirTempering(Screen& screen, const UnitSetup& setup) {
  const QString caption = "Fresh Air Tempering (FAT) Operation";
  screen.Say(FreshAirFrame, caption);
  if (!IsFrom(setup.unit, FirstWith::FreshAirHeating))
    return ShowField(screen, FreshAir, caption + " not available");
  if (IsFrom(setup.unit, FirstWith::Blocks0To9)) {
    return ShowField(screen, FreshAir,
                     TemperingLines(setup, "Heating", HeatsFreshAir(setup), FreshAirHeatingSetpoint) + '\n' +
                         TemperingLines(setup, "Cooling", CoolsFreshAir(setup), FreshAirCoolingSetpoint));
  }
  screen.Say(FreshAirFrame, caption + (HeatsFreshAir(setup) ? " - Enabled" : " - Disabled"));
  screen.Hide({FreshAir.value});
  if (!HeatsFreshAir(setup)) return;
  ShowTemperature(screen, FreshAirSetpoint, setup, FreshAirHeatingSetpoint);
  ShowField(screen, FreshAirDeadband, setup.TemperatureDifference(HeatingDeadband),
            Reference(HeatingDeadband));
  ShowField(screen, FreshAirCycle, setup.Text(HeatingCycle, " min"), Reference(HeatingCycle));
  for (const Field& field : {FreshAirSetpoint, FreshAirDeadband, FreshAirCycle})
    screen[field.value].visible = true;
}
