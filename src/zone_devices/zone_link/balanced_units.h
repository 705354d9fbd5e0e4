// The units whose dampers are held by air balancing. A Normal that has left can still be lost: it is over
// when the zones say so, or their zone link. Until then Normal is repeated, and a unit for which nobody has
// said so by the end of the program is named to the user.
#pragma once

#include "bus/line/receipt.h"
#include "zone_devices/zone_link/damper_mode.h"

// Also before the first command for Minimum or Maximum, which then has no receipt yet. A Normal that ends
// nothing isn't noted.
void NoteDampersTold(const ZoneContact& link, DamperMode mode, const Receipt& command = {});

// Behind a network controller, whose zones may say otherwise than they were told: Normal unless they do.
DamperMode ModeOfZones(Address unit);
