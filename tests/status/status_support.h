// A unit with a known status block, for the tests of the status screens.
#pragma once

#include <utility>
#include <vector>

#include "core/orva_blocks.h"
#include "core/unit_tables.h"

struct StatusBytes {
  int type = 0x30;  // a rooftop controller for gas and electric, without option boards
  const char* version = "4.11";
  std::vector<std::pair<int, int>> bytes = {};  // the others are 0
};

inline void StoreUnit(Address unit, const StatusBytes& status) {
  UnitStatusTable[unit] = {};
  UnitStatusTable[unit][DataLevelRow] = StatusKnown;
  UnitStatusTable[unit][StatusStoredRow] = 1;
  UnitStatusTable[unit][70] = 1;  // means nothing here, but no status is all zeros
  UnitStatusTable[unit][DeviceTypeRow] = static_cast<quint8>(status.type);
  for (int i = 0; i < 4; ++i) UnitStatusTable[unit][VersionRow + i] = static_cast<quint8>(status.version[i]);
  for (const auto& [byte, value] : status.bytes) UnitStatusTable[unit][byte] = static_cast<quint8>(value);
}

// A parameter block of the unit that has come, with 0 for the other parameters.
inline void StoreBlock(Address unit, int block, int parameter, int value) {
  OrvaDeviceBlock[unit][block] = {};
  OrvaDeviceBlock[unit][block][parameter - 1] = static_cast<quint8>(value);
  OrvaDeviceBlock[unit][block][ParametersInBlock] = 1;
  OrvaBlockReceived[unit][block] = true;
}
