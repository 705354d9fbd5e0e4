// The Status tab of a device, as screen: the stored bytes go in, what each control says comes out.
#pragma once

#include "core/address.h"
#include "status/screen.h"

// Zone 0 is the device itself, 1 to 31 a zone under it.
Screen UnitStatus(Address unit, int zone);  // a rooftop or thermostat control, whichever it is
Screen RooftopStatus(Address unit, int zone);
Screen ThermostatStatus(Address unit, int zone);
Screen BCStatus(Address unit);
