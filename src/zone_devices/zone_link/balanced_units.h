// Which units air balancing holds. Behind a network controller the tool itself makes a unit run for it,
// occupied and with its blower on; so the thermostat inputs from before are kept, until Normal also in the
// settings. Balancing takes hours, and its window, the link and the program come and go.
#pragma once

#include "bus/line/receipt.h"
#include "core/zone_contact.h"

enum class DamperMode { Normal, Minimum, Maximum };

// By DamperMode: what zones are told, and then report. A purge is a Maximum too.
inline constexpr int ZoneModes[] = {1, 18, 17};
DamperMode ReportedMode(Address unit, int slot);

void NoteBalanced(const ZoneContact& link, DamperMode mode);  // before it is told Minimum or Maximum
void NoteNormal(Address unit, const Receipt& command);
void NoteTold(Address unit, DamperMode mode);  // as its zone link tells, while no change runs
DamperMode ModeInForce(Address unit);          // by the last command

// For a unit behind a network controller, before it is balanced. Where an earlier run of the program has left
// it so, the saved ones are those from before that.
void SaveThermostatInputs(Address unit);
int InputsFor(Address unit, DamperMode mode);  // which it is told together with the mode
