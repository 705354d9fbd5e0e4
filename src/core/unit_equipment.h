// What a rooftop controller answered when it was asked for its equipment.
#pragma once

#include <bit>

#include "core/shared_state.h"

// The upper half of the second byte has a bit for each compressor. 0 until the unit has answered.
inline int GetCompressorCount(Address unit) {
  return std::bit_width(unsigned(EquipmentConfigReply[unit][1] >> 4));
}
