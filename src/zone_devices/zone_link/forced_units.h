// Behind a network controller the tool itself makes a unit run, occupied and with its blower on, while its
// dampers are balanced. What the unit had before is kept here, and in the settings until Normal has left:
// balancing takes hours, and its window, the link and the program come and go.
#pragma once

#include "bus/line/receipt.h"
#include "core/address.h"

enum class DamperMode { Normal, Minimum, Maximum };

// What the zones are told for it, and then report: normal, air balance, purge.
constexpr int ZoneModeFor(DamperMode mode) {
  constexpr int codes[] = {1, 18, 17};
  return codes[static_cast<int>(mode)];
}

// Takes the unit's thermostat inputs from its status, unless that may still tell the forced ones.
void SaveThermostatInputs(Address unit);

// Minimum and Maximum force the inputs; Normal sends the saved ones back.
Receipt SendThermostatInputs(Address unit, DamperMode mode);

DamperMode ModeSentTo(Address unit);

// On either road: a unit whose zones haven't been sent Normal by the end of the program is named to the user.
void NoteBalancingBegun(Address unit);
void NoteBalancingEnds(Address unit, const Receipt& normal);
