// The Status tab of a device, as cells: the stored bytes go in, what each control says comes out.
#pragma once

#include "core/address.h"
#include "status/cells.h"

// Zone 0 is the device itself, 1 to 31 a zone under it.
Cells UnitStatus(Address unit, int zone);         // a rooftop or thermostat control, whichever it is
Cells RooftopStatus(Address unit, int zone);
Cells ThermostatStatus(Address unit, int zone);
Cells BCStatus(Address unit);
