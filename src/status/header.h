// The lines above the tabs: which device or zone is selected, its state, kind, version and mode.
#pragma once

#include "core/selection.h"
#include "ui/screen.h"

// Zone 0 is the device itself. An address that isn't a unit's gives an empty header.
Screen Header(Address unit, int zone);
