// The frames of the Status tab, built from tables of control names.
#pragma once

#include <QGroupBox>
#include <QList>

// A frame with a grid of labels. The empty name leaves a place free; "<" gives it to the label before it. The
// samples are the longest texts of each column: with room for them from the start, nothing moves when a value
// changes.
struct FrameTable {
  const char* frame;
  QList<const char*> samples;
  QList<QList<const char*>> rows;
  bool headed = false;  // the first row and the first column are headings
};
QGroupBox* MakeFrame(const FrameTable& table, const QFont& font);
