#include "status/start_state.h"

#include "status/status_layout.h"

static QList<StartCell> CellsOf(const FrameColumns& columns) {
  QList<StartCell> cells;
  for (const QList<FrameTable>& column : columns) {
    for (const FrameTable& frame : column) {
      cells += frame.title;
      for (const QList<StartCell>& row : frame.rows)
        std::copy_if(row.begin(), row.end(), std::back_inserter(cells), &IsLabel);
    }
  }
  return cells;
}

const Screen& StartOfUnitStatus() {
  static const Screen start(CellsOf(UnitStatusLayout()));
  return start;
}

const Screen& StartOfBCStatus() {
  static const Screen start(CellsOf(BCStatusLayout()));
  return start;
}
