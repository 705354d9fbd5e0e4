// The Status tab of a device, as a screen: the stored bytes go in, what each control says comes out.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

// Whatever the device is. Zone 0 is the device itself, 1 to 31 a zone under it. A device that has told
// nothing yet has the start state.
Screen UnitStatus(Address unit, int zone);

Screen RooftopStatus(Address unit, int zone);
Screen ThermostatStatus(Address unit, int zone);
Screen BCStatus(Address unit);
