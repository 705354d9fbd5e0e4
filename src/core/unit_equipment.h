// What a rooftop controller answered when it was asked for its equipment.
#pragma once

#include <bit>

#include "core/shared_state.h"

// Its first byte is the unit's type.
inline bool HasToldEquipment(Address unit) { return EquipmentConfigReply[unit][0] != 0; }

// The upper half of the second byte has a bit for each compressor. 0 until the unit has answered.
inline int GetCompressorCount(Address unit) {
  return std::bit_width(unsigned(EquipmentConfigReply[unit][1] >> 4));
}
