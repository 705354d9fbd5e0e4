// The zones behind a network controller that air balancing still holds. One command goes to the zones of all
// its units, and any of them can miss it: so each owes a Normal until it has reported it. A zone that is held
// after that was told so by somebody else, and isn't released from here.
#pragma once

#include "bus/line/receipt.h"
#include "zone_devices/zone_link/damper_mode.h"

// Through the window of that unit. Also before the first command for Minimum or Maximum, which then has no
// receipt yet. A Normal that ends nothing isn't noted.
void NoteZonesTold(Address unit, DamperMode mode, const Receipt& command = {});
void NoteZonesLeft(Address unit, DamperMode mode);  // in that mode, by an earlier run of the program

DamperMode ModeOfZones(Address unit);  // as they report, which may be other than they were told

// For the end of the program. Waits for those that can still settle it.
QList<Address> UnitsWithHeldZones();
