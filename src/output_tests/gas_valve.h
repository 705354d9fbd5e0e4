// The modulating gas valve: held at a value by hand, or given back to its unit.
#pragma once

#include "bus/line/receipt.h"
#include "core/address.h"

Receipt ForceGasValve(Address unit, int percent);

// Said once more when the unit hasn't accepted it half a second after it left.
Receipt ReleaseGasValve(Address unit);
