// The three kinds of expansion board. They have the same inputs and outputs, and use them for other things.
#pragma once

#include <QList>

#include "boards/conversion.h"
#include "core/board_accessors.h"
#include "core/byte_tables.h"

inline constexpr int BoardFrames = 3;
inline constexpr int Channels = 4;  // the analog inputs of a board
using BoardConversions = std::array<Conversion, Channels>;

struct BoardTerminal {
  const char* title;
  const char* designator = "";                                      // on the unit's wiring diagram
  enum Reading { Volts, Percent, BlowerOrBypass } reading = Volts;  // of an output
};

struct BoardKind {
  ExpansionBoard board;
  const PerUnit<bool>& present;
  const char* caption;
  std::array<BoardTerminal, 2> inputs;  // the first two; the others have no use of their own
  std::array<BoardTerminal, 2> outputs;
  BoardConversions defaults;
};

// In the order of their frames, which is that of their conversions in the unit.
QList<const BoardKind*> BoardsOf(Address unit);
