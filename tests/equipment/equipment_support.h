// A unit whose equipment and parameters have been read, for the screen and the reports that show them.
#pragma once

#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "equipment/equipment_screen.h"
#include "orva/values/orva_value.h"
#include "orva/values/stored_parameters.h"
#include "tests/support/support.h"

class EquipmentTest : public ToolTest {
 protected:
  static constexpr Address Unit = 5;
  static constexpr int Gas = 0x3D, GasWithoutEconomizer = 0x35, HeatPump = 0x5D;

  // Every parameter is 0.
  static void Store(int type, const char* version) {
    UnitStatusTable[Unit] = {};
    UnitStatusTable[Unit][DataLevelRow] = StatusKnown;
    UnitStatusTable[Unit][StatusStoredRow] = 1;
    UnitStatusTable[Unit][DeviceTypeRow] = quint8(type);
    for (int i = 0; i < 4; ++i) UnitStatusTable[Unit][VersionRow + i] = quint8(version[i]);
    EquipmentConfigReply[Unit] = {};
    EquipmentConfigReply[Unit][0] = quint8(type);
    for (int block = 0; block <= 9; ++block) {
      OrvaDeviceBlock[Unit][block] = {};
      OrvaDeviceBlock[Unit][block][ParametersInBlock] = 1;
      OrvaBlockReceived[Unit][block] = true;
    }
  }
  static void SetRaw(OrvaNumber number, int raw) {
    OrvaDeviceBlock[Unit][number.block][number.Byte()] = quint8(raw);
  }
  static void SetValue(OrvaNumber number, double value) {
    SetRaw(number, OrvaRaw(OrvaRowOf(Unit, number), GetVersionText(Unit), value).value());
  }
};
