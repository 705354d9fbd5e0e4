// What the header above the tabs says: which device or zone is selected, its state, kind, version and mode.
#pragma once

#include "core/selection.h"
#include "ui/screen.h"

// Its controls, by what they show.
namespace HeaderField {
inline constexpr const char* Name = "lblunitinfo(1)";  // the address, and what stands there
inline constexpr const char* Status = "lblunitinfo(2)";
inline constexpr const char* Kind = "lblunitinfo(3)";  // "VRX", "CS" ...
inline constexpr const char* Version = "lblunitinfo(4)";
inline constexpr const char* Mode = "lblSystemMode";
}  // namespace HeaderField

// Zone 0 is the device itself. An address that isn't a unit's gives an empty header.
Screen Header(Address unit, int zone);
