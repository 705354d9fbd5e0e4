// The controls of the GP Boards Detail tab and their places.
#pragma once

#include <QLineEdit>
#include <QList>

#include "boards/conversion.h"

struct PlacedBox {
  int board;
  int channel;
  ConversionField field;
  QLineEdit* control;
};

struct BoardControls {
  QWidget* frames;  // fragpboard(0), with a label for every cell of the screen
  QList<PlacedBox> boxes;
};
BoardControls MakeBoardControls();
