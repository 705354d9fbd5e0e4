// Behind a network controller the tool itself makes a unit run, occupied and with its blower on, while its
// dampers are balanced. What the unit had before is kept here for as long as the program runs: balancing
// takes hours, and its window comes and goes.
#pragma once

#include "bus/receipt.h"
#include "core/address.h"

enum class DamperMode { Normal, Minimum, Maximum };

// Takes the unit's thermostat inputs from its status, unless that may still tell the forced ones.
void SaveThermostatInputs(Address unit);

// Minimum and Maximum force the inputs; Normal sends the saved ones back.
Receipt SendThermostatInputs(Address unit, DamperMode mode);

DamperMode ModeSentTo(Address unit);
