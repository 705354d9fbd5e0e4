// The subjects of the tab. Each is shown, on a screen in its start state, once the blocks that it reads are
// there.
#pragma once

#include "equipment/equipment_fields.h"
#include "equipment/unit_setup.h"
#include "ui/screen.h"

using Section = void (*)(Screen&, const UnitSetup&);

// Of a rooftop controller.
void ShowHardware(Screen& screen, const UnitSetup& setup);  // boards, compressors, fans, smoke mode, defrost
void ShowLowAmbient(Screen& screen, const UnitSetup& setup);
void ShowReturnAirLimits(Screen& screen, const UnitSetup& setup);
void ShowReheat(Screen& screen, const UnitSetup& setup);
void ShowVentilation(Screen& screen, const UnitSetup& setup);
void ShowFreshAirTempering(Screen& screen, const UnitSetup& setup);
void ShowControlMode(Screen& screen, const UnitSetup& setup);
void ShowLoadShedding(Screen& screen, const UnitSetup& setup);
void ShowExhaustFan(Screen& screen, const UnitSetup& setup);
void ShowAirDelivery(Screen& screen, const UnitSetup& setup);

// Of a thermostat control.
void ShowThermostatFrames(Screen& screen, const UnitSetup& setup);  // its own titles, and what it lacks
void ShowThermostatLimits(Screen& screen, const UnitSetup& setup);  // lockouts, delays, return air
void ShowThermostatMode(Screen& screen, const UnitSetup& setup);

bool IsRead(Section section, const UnitSetup& setup);

// Writes the value and lights its title.
void ShowField(Screen& screen, const Equip::Field& field, const QString& caption,
               const QString& toolTip = {});
void ShowTemperature(Screen& screen, const Equip::Field& field, const UnitSetup& setup, OrvaNumber number);

// What the staging buttons and the reports need to know as well.
inline constexpr OrvaNumber FreshAirHeatingSetpoint{6, 20}, FreshAirCoolingSetpoint{7, 6};
inline constexpr OrvaNumber ThermostatHeatingLimitOn{BlockA1, 9}, ThermostatCoolingLimitOn{BlockA2, 10};
QStringList ControlModeLines(const UnitSetup& setup);
bool HeatsFreshAir(const UnitSetup& setup);
bool CoolsFreshAir(const UnitSetup& setup);
bool HasOutdoorAirControl(const UnitSetup& setup);
bool ControlsDischargeAir(const UnitSetup& setup);
bool FollowsRemoteThermostat(const UnitSetup& setup);

// Before the kind of control, in the captions of two frames.
inline const QString ExhaustCaption = "Exhaust Fan Control - ", AirDeliveryCaption = "Air Delivery - ";
