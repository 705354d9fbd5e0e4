// Tables of bytes from the bus, which answer with nothing outside their bounds.
#pragma once

#include <QByteArray>

#include <array>

#include "core/address.h"

// Reading a stray index gives an empty value; writing to one changes nothing.
template <class T, int First, int Last>
class BoundedArray {
 public:
  T& operator[](int index) {
    if (Holds(index)) return values_[index - First];
    static T nothing;
    return nothing = T{};
  }
  const T& operator[](int index) const {
    static const T nothing{};
    return Holds(index) ? values_[index - First] : nothing;
  }
  static constexpr bool Holds(int index) { return index >= First && index <= Last; }
  static constexpr int size() { return Last - First + 1; }

  auto begin() { return values_.begin(); }
  auto end() { return values_.end(); }
  auto begin() const { return values_.begin(); }
  auto end() const { return values_.end(); }

  bool operator==(const BoundedArray&) const = default;

 private:
  std::array<T, Last - First + 1> values_{};
};

template <int Count>
using Bytes = BoundedArray<quint8, 0, Count - 1>;

// One value for each unit: the index is the unit's address, 1 to 93. For what units tell: ToldByUnits.
template <class T>
using PerUnit = BoundedArray<T, FirstUnit, LastUnit>;

// One value for each zone of a unit: the index is the zone's number less 1, 0 to 30.
template <class T>
using PerZone = BoundedArray<T, 0, UnitsInBlock - 1>;

// A byte of a frame's data; a byte that the frame lacks reads as 0.
inline int ByteAt(const QByteArray& data, int index) {
  return index >= 0 && index < data.size() ? static_cast<quint8>(data[index]) : 0;
}

// Puts the data over the first bytes of the table and leaves those behind them as they were.
template <int Last>
void StoreBytes(BoundedArray<quint8, 0, Last>& table, const QByteArray& data) {
  for (int i = 0; i < data.size(); ++i) table[i] = static_cast<quint8>(data[i]);
}
