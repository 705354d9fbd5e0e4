// What the codecs share: whole counts, and the small negative values at the top of a byte.
#pragma once

#include <cmath>
#include <optional>

#include "core/orva_number.h"
#include "core/text_helpers.h"

// Nothing for what lies beyond 16 bits, as the result of a division by a factor of 0 does.
inline std::optional<int> NearestCount(double value) {
  const double nearest = RoundHalfEven(value);
  if (!(nearest >= -32768 && nearest <= 32767)) return std::nullopt;
  return static_cast<int>(nearest);
}

// Unlike the other deadbands of its block, it counts in whole degrees.
inline constexpr OrvaNumber FreshAirDeadband{6, 21};

// An offset keeps its twenty steps below zero as 255 down to 236.
inline constexpr int FirstNegativeCount = 236;
inline constexpr double QuarterDegree = 0.25;

constexpr double NegativeValue(int raw, double step) { return (raw - 256) * step; }

inline std::optional<int> NegativeCount(double value, double step) {
  const double count = 256 + value / step;
  if (count < FirstNegativeCount || count > 255 || count != std::floor(count)) return std::nullopt;
  return static_cast<int>(count);
}
