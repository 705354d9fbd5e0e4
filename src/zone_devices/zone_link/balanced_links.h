// The zone links behind units that air balancing still holds. A Normal that has left can be lost: it is over
// when the zone link says so, and until then Normal is repeated.
#pragma once

#include "bus/line/receipt.h"
#include "zone_devices/zone_link/damper_mode.h"

// Also before the first command for Minimum or Maximum, which then has no receipt yet. A Normal that ends
// nothing isn't noted.
void NoteLinkTold(const ZoneContact& link, DamperMode mode, const Receipt& command = {});

// For the end of the program. Waits for those that can still settle it.
QList<Address> UnitsWithHeldLinks();
