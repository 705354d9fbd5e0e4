// Behind a network controller the tool itself makes a unit run, occupied and with its blower on, while its
// dampers are balanced. What the unit had before is kept here, and in the settings until balancing is over:
// it takes hours, and its window, the link and the program come and go.
#pragma once

#include "bus/line/receipt.h"
#include "zone_devices/zone_link/damper_mode.h"

// Takes the unit's thermostat inputs from its status, unless that may still tell the forced ones. Gives the
// mode that an earlier run of the program has left in force. Where the zones say otherwise, the user is
// asked.
std::optional<DamperMode> SaveThermostatInputs(Address unit);

// Minimum and Maximum force the inputs; Normal sends the saved ones back.
Receipt SendThermostatInputs(Address unit, DamperMode mode);
void RepeatThermostatInputs(Address unit);  // of Normal, unless the unit is seen to have taken them
void ForgetForcedInputs(Address unit);      // in the settings

DamperMode ModeSentTo(Address unit);
