#include "status/start_state.h"

#include "status/status_layout.h"

const Screen& StartOfUnitStatus() {
  static const Screen start(CellsOf(UnitStatusLayout()));
  return start;
}

const Screen& StartOfBCStatus() {
  static const Screen start(CellsOf(BCStatusLayout()));
  return start;
}
