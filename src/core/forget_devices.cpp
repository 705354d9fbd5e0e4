#include "core/forget_devices.h"

#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"

namespace {

// Entry by entry, since a whole table would be too much for the stack.
template <class... Table>
void Empty(Table&... tables) {
  const auto empty = [](auto& table) {
    for (auto& entry : table) entry = std::remove_reference_t<decltype(entry)>();
  };
  (empty(tables), ...);
}

}  // namespace

void ForgetDevices() {
  SelectedAddress = SelectedZone = 0;
  Empty(UnitStatusTable, UnitExpandedTable, UnitReply150Table, BlowerDataReceived, UnitPresent);
  ClearUnitTable();
  Empty(SiccavelBoardPresent, VAVBoardPresent, GPBoardPresent, MGVBoardPresent);
  Empty(EquipmentConfigReply, EconomizerDetailReply, GPBoardReply, OutputTestReply, MGVTestAcknowledged);
  Empty(UnitHasAlarm, DeviceAlarmFlag, AlarmCodes, AlarmTimeStamps, CurrentAlarmCode);
  Empty(ZoneReplyValues, ZoneLinkPresent, ZonePolled, ZonePresent, ZoneStatusTable);
  Empty(ZoneSensorNames, ZoneNames, ZoneDataFlags.Versions);
  Empty(ZoneDataFlags.ZL, ZoneDataFlags.ZLTC, ZoneDataFlags.CS);
  Empty(OrvaBlockReceived, OrvaDeviceBlock, OrvaChanged, AllBCBlocks);
}
