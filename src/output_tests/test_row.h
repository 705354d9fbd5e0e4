// The rows of a test page, as the names of their controls.
#pragma once

#include <variant>

#include "core/board_accessors.h"
#include "core/status_accessors.h"
#include "ui/screen.h"

struct TestRow {
  const char* title;  // grey where the unit doesn't have the part
  const char* value;
};

// Of a point that is on or off.
struct PointRow : TestRow {
  std::variant<StatusBit, BoardBit> point;
  const char* button = nullptr;      // switches it over
  const char* designator = nullptr;  // on the unit's wiring diagram

  bool IsOn(Address unit) const {
    return std::visit([unit](const auto& bit) { return bit(unit); }, point);
  }
};

// For the table of a page.
inline QList<StartCell> Row(const TestRow& row, const char* caption) {
  return {{row.title, caption}, {row.value}};
}
inline QList<StartCell> Row(const PointRow& row, const char* caption, const char* buttonCaption) {
  return {{row.title, caption}, {row.value}, {row.button, buttonCaption}};
}
