// What a screen says, apart from its window: a function makes the cells from what a device said, and the
// window, a test or a report reads them.
#pragma once

#include <QList>
#include <QWidget>
#include <optional>

#include "platform/controls/control.h"

// What isn't given stays as it is.
struct Cell {
  QString control;  // the object name, such as "lblSensors(2)"
  std::optional<QString> caption = {};
  std::optional<Color> foreColor = {};
  std::optional<QString> toolTip = {};
  std::optional<bool> enabled = {};
  std::optional<bool> shown = {};
  std::optional<bool> bold = {};
};
using Cells = QList<Cell>;

// Applies the cells to the controls inside the panel. One that isn't there is skipped, and fails a test.
void ShowCells(QWidget* panel, const Cells& cells);
