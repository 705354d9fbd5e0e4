// The lines above the tabs: which device or zone is selected, its state, kind, version and mode.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

inline constexpr int ZoneLinkNode = -1;  // in place of a zone's number: the unit's zone link is selected

// Zone 0 is the device itself. An address that isn't a unit's gives an empty header.
Screen Header(Address unit, int zone);
