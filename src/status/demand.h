// The demand frame: what the thermostat, the zone sensor or the comfort sensor asks of the unit.
#pragma once

#include "core/address.h"
#include "status/cells.h"

// Zone 0 is the unit itself: it is asked for nothing by itself, so the frame is hidden.
void ShowDemand(Cells& cells, Address unit, int zone);
