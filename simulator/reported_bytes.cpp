#include "simulator/reported_bytes.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int BoardStatusByte = 3;

int Raw(double value) { return static_cast<int>(std::lround(std::clamp(value, 0.0, 255.0))); }

}  // namespace

void ReportedBytes::Set(const StatusBit& row, bool on) {
  // A row that is true while its bits are clear is made untrue by setting them.
  const int value = on ? row.wanted : row.mask & ~row.wanted;
  Put(row.byte, (At(row.byte) & ~row.mask) | value);
}

void ReportedBytes::Set(const StatusValue& row, double value) {
  Put(row.byte, Raw((value - row.base) * row.divisor / row.factor));
}

void ReportedBytes::Set(const ZoneValue& row, double value) {
  Put(row.byte, Raw((value - row.base) * row.divisor));
}

void ReportedBytes::Set(const BoardBit& row, bool on) { Set(StatusBit{BoardStatusByte, row.mask}, on); }

void ReportedBytes::Set(const BoardValue& row, double value) { Put(row.byte, Raw(value * row.divisor)); }
