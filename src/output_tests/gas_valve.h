// The modulating gas valve: held at a value by hand, or given back to its unit.
#pragma once

#include "bus/line/frame.h"
#include "bus/line/receipt.h"

Receipt ForceGasValve(Address unit, int percent);

Frame GasValveRelease(Address unit);
// Said once more when the unit hasn't accepted it half a second after it left.
Receipt ReleaseGasValve(Address unit);
bool HasAcceptedRelease(Address unit);  // of its gas valve, which wasn't forced since
