#include "core/forget_devices.h"

#include "core/shared_state.h"
#include "core/unit_tables.h"

void ForgetDevice(Address unit) {
  const bool present = UnitPresent[unit];
  const Address firstOfList = ZoneReplyValues[unit];
  for (ToldTable* table : ToldTable::All()) table->Forget(unit);
  ClearUnitIdentity(unit);
  UnitPresent[unit] = present;
  ZoneReplyValues[unit] = firstOfList;
}

void ForgetDevices() {
  SingleSensorZone = 0;
  for (ToldTable* table : ToldTable::All())
    for (Address sender = 0; sender <= LastSender; ++sender) table->Forget(sender);
  ClearUnitTable();
}
