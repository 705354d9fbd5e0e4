// What the GP Boards Detail tab says: a frame for each board, with a row for each input and output.
#pragma once

#include "boards/unit_conversions.h"
#include "ui/screen.h"

enum BoardRow {
  Pid1Row,
  Pid2Row,
  FirstInputRow,
  Digital1Row = 6,
  Digital2Row,
  FirstOutputRow,
  RelayRow = 10
};
inline constexpr int RowsFromTop[] = {RelayRow, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9};

// The names of the controls. Boards count from 0.
const char* FrameOf(int board);
const char* TitleOf(int board, int row);
const char* ValueOf(int board, int row);

const Screen& NoBoards();

// The inputs are converted by what the boxes hold. From a half-typed one on, the rows stay as last shown.
Screen BoardsScreen(const UnitConversions& unit, const BoxTexts& texts, const Screen& last = NoBoards());
