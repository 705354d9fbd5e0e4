// Which device is meant: a controller, one of the zones under it, or its zone link.
#pragma once

#include "core/address.h"

inline constexpr int ZoneLinkNode = -1;  // in place of a zone's number: the unit's zone link

// Unit 0 is the network itself.
struct Selection {
  Address unit = 0;
  int zone = 0;  // 0: the controller; 1 to 31; ZoneLinkNode
  bool operator==(const Selection&) const = default;
  bool IsController() const { return unit != 0 && zone == 0; }
};
