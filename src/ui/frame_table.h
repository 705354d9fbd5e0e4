// A tab of labels, written as a table: its frames in columns, and what each label says at the start.
#pragma once

#include <QList>
#include <QWidget>

#include "ui/screen.h"

// A frame with a grid of labels. The samples are the longest texts of each column: with room for them from
// the start, nothing moves when a value changes.
struct FrameTable {
  StartCell title;
  QList<const char*> samples;
  QList<QList<StartCell>> rows;
  bool headed = false;  // the first row and the first column are headings
};
inline constexpr StartCell Wider{""};  // no label: its place is the label's before it
inline bool IsLabel(const StartCell& cell) { return *cell.control; }

using FrameColumns = QList<QList<FrameTable>>;

QList<StartCell> CellsOf(const FrameColumns& columns);  // the start of its Screen

// The widget's layout is a row that holds a QVBoxLayout for each column. The letters have that size in
// points, or are larger if the user has it so.
QWidget* MakeColumns(const QString& name, const FrameColumns& columns, double letterSize = 12);
