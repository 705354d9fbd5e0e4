#include "core/orva_blocks.h"

namespace {

StoredParameters Stored(const QByteArray& parameters) {
  StoredParameters stored;
  StoreBytes(stored.bytes, parameters);
  stored.lastRow = qMin<int>(parameters.size(), ZoneParameters::size()) - 1;
  return stored;
}

void Edit(const StoredParameters& stored, ZoneParameters& bytes, int& lastRow) {
  bytes = stored.bytes;
  lastRow = stored.lastRow;
}

}  // namespace

void CopyOrvaBlock(int block, Address unit) {
  if (IsUnitAddress(unit)) OrvaRawBlock[block] = OrvaDeviceBlock[block][unit];
}

void StoreZLOrva(Address unit, const QByteArray& parameters) {
  const StoredParameters stored = Stored(parameters);
  Edit(stored, ZLOrvaBytes, OrvaRowCount.ZL);
  ZoneDeviceBlocks.ZL[unit] = stored;
  ZoneDataFlags.ZL[unit] = true;
}

void StoreZLTCOrva(Address unit, const QByteArray& parameters) {
  const StoredParameters stored = Stored(parameters);
  Edit(stored, ZLTCOrvaBytes, OrvaRowCount.ZLTC);
  ZoneDeviceBlocks.ZLTC[unit] = stored;
  ZoneDataFlags.ZLTC[unit] = true;
}

void StoreCSOrva(Address unit, int zoneIndex, const QByteArray& parameters) {
  const StoredParameters stored = Stored(parameters);
  Edit(stored, CSOrvaBytes, OrvaRowCount.CS);
  ZoneDeviceBlocks.CS[unit][zoneIndex] = stored;
  ZoneDataFlags.CS[unit][zoneIndex] = true;
}

void CopyZLOrva(Address unit) {
  if (IsUnitAddress(unit)) Edit(ZoneDeviceBlocks.ZL[unit], ZLOrvaBytes, OrvaRowCount.ZL);
}

void CopyZLTCOrva(Address unit) {
  if (IsUnitAddress(unit)) Edit(ZoneDeviceBlocks.ZLTC[unit], ZLTCOrvaBytes, OrvaRowCount.ZLTC);
}

void CopyCSOrva(Address unit, int zoneIndex) {
  const auto& zones = ZoneDeviceBlocks.CS[unit];
  if (IsUnitAddress(unit) && zones.Holds(zoneIndex)) Edit(zones[zoneIndex], CSOrvaBytes, OrvaRowCount.CS);
}
