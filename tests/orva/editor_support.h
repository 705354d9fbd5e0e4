// Working sets for the tests of the editor, on the tables that ship.
#pragma once

#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"
#include "orva/working_set.h"
#include "tests/support/support.h"

inline constexpr int GasUnit = 48, ElectricUnit = 64, HeatPump = 80;

inline WorkingSet DefaultSet(int type, const QString& version) {
  WorkingSet set({type == NTCType ? OrvaDevice::Thermostat : OrvaDevice::Rooftop, type, version, 1});
  for (const int block : set.Owner().Blocks()) {
    set.SetBlock(block, QByteArray(ParametersInBlock, 0));
    for (const OrvaRow& row : OrvaTables(set.Owner()).Rows(block))
      set.SetRaw(row.place, OrvaRaw(row, version, row.DefaultValue).value_or(0));
  }
  return set;
}
