#include "core/board_accessors.h"

#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"

namespace {

constexpr int StatusBits = 3;

struct BoardRecord {
  ExpansionBoard board;
  const PerUnit<bool>& present;
};
const BoardRecord Records[] = {
    // in the order in which a unit reports them
    {ExpansionBoard::GP, GPBoardPresent},
    {ExpansionBoard::VAV, VAVBoardPresent},
    {ExpansionBoard::MGV, MGVBoardPresent},
};

// The records of the boards that a unit has follow each other; the first byte of each is its length.
int BoardByte(ExpansionBoard board, Address unit, int byte) {
  int start = 0;
  for (const BoardRecord& record : Records) {
    if (!record.present[unit]) continue;
    if (record.board == board) return GetExpansionByte(unit, start + byte);
    start += GetExpansionByte(unit, start);
  }
  return 0;
}

}  // namespace

bool HasBoardReported(ExpansionBoard board, Address unit) { return BoardByte(board, unit, 0) > 0; }

bool BoardBit::operator()(Address unit) const { return (BoardByte(board, unit, StatusBits) & mask) != 0; }

double BoardValue::operator()(Address unit) const {
  return RoundHalfEven(BoardByte(board, unit, byte) / divisor, decimals);
}
