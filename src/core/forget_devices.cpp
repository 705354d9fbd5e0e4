#include "core/forget_devices.h"

#include "core/orva_blocks.h"
#include "core/reply_times.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"

namespace {

template <class... Table>
void Empty(Address unit, Table&... tables) {
  const auto empty = [](auto& entry) { entry = std::remove_reference_t<decltype(entry)>(); };
  (empty(tables[unit]), ...);
}

}  // namespace

void ForgetDevice(Address unit) {
  Empty(unit, UnitStatusTable, UnitExpandedTable, UnitReply150Table, BlowerDataReceived);
  ClearUnitIdentity(unit);
  Empty(unit, SiccavelBoardPresent, VAVBoardPresent, GPBoardPresent, MGVBoardPresent);
  Empty(unit, EquipmentConfigReply, EconomizerDetailReply, GPBoardReply, OutputTestReply,
        MGVTestAcknowledged);
  Empty(unit, UnitHasAlarm, DeviceAlarmFlag, AlarmCodes, AlarmTimeStamps, CurrentAlarmCode);
  Empty(unit, ZoneLinkPresent, ZonePolled, ZonePresent, ZoneStatusTable);
  Empty(unit, ZoneSensorNames, ZoneNames, ZoneDataFlags.Versions);
  Empty(unit, ZoneDataFlags.ZL, ZoneDataFlags.ZLTC, ZoneDataFlags.CS);
  Empty(unit, OrvaChanged);
  ForgetOrvaBlocks(unit);
  for (PerUnit<OrvaBytes>& block : AllBCBlocks) block[unit] = {};
  ForgetReplyTimes(unit);
}

void ForgetDevices() {
  SelectedAddress = SelectedZone = 0;
  for (Address sender = 0; sender < UnitStatusTable.size(); ++sender) ForgetDevice(sender);
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) Empty(unit, UnitPresent, ZoneReplyValues);
}
