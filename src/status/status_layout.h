// The frames of the Status tab: every label in its place, and what it says before a device has said anything.
// Who wonders which row "lblunitstatus(18)" is finds it in these tables.
#pragma once

#include <QList>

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
const FrameColumns& UnitStatusLayout();  // rooftop and thermostat controls
const FrameColumns& BCStatusLayout();
