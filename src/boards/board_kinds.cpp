#include "boards/board_kinds.h"

#include "core/shared_state.h"

namespace {

const Conversion AsVolts = {"0", "10", "10", "V"};

const BoardKind Kinds[BoardFrames] = {
    {ExpansionBoard::MGV,
     MGVBoardPresent,
     "MGV",
     {{{"Analog Input 1"}, {"Analog Input 2"}}},
     {{{"MGV Driver Output", "A76", BoardTerminal::Percent}, {"Channel 2 Output"}}},
     {AsVolts, AsVolts, AsVolts, AsVolts}},
    {ExpansionBoard::VAV,
     VAVBoardPresent,
     "VAV",
     {{{"Supply Static Pressure", "A30"}, {"Building Static Pressure", "A34"}}},
     {{{"VAV Control Output", "A96", BoardTerminal::BlowerOrBypass},
       {"Exhaust VFD Output", "A137", BoardTerminal::Percent}}},
     {Conversion{"0", "5", "10", "inW"}, Conversion{"-0.5", "0.5", "10", "inW"}, AsVolts, AsVolts}},
    {ExpansionBoard::GP,
     GPBoardPresent,
     "GP",
     {{{"Analog Input 1"}, {"Analog Input 2"}}},
     {{{"Channel 1 Output"}, {"Channel 2 Output"}}},
     {AsVolts, AsVolts, AsVolts, AsVolts}},
};

}  // namespace

QList<const BoardKind*> BoardsOf(Address unit) {
  QList<const BoardKind*> boards;
  for (const BoardKind& kind : Kinds)
    if (kind.present[unit]) boards << &kind;
  return boards;
}
