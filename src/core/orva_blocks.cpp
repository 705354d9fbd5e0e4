#include "core/orva_blocks.h"

#include "core/device_types.h"
#include "core/unit_tables.h"

namespace {

OrvaStagingSet StagingSetOf(int type) { return IsTCxType(type) ? TCxSet : IsTHxType(type) ? THxSet : TGxSet; }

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
  if (!IsUnitAddress(unit)) return;
  OrvaRawBlock[block] = OrvaDeviceBlock[block][unit];
  OrvaStagingSets[StagingSetOf(GetDeviceType(unit))][block] = OrvaRawBlock[block];
}

void StoreZLOrva(Address unit, const QByteArray& parameters) {
  ZoneDeviceBlocks.ZL[unit] = Stored(parameters);
  ZoneDataFlags.ZL[unit] = true;
}

void StoreZLTCOrva(Address unit, const QByteArray& parameters) {
  ZoneDeviceBlocks.ZLTC[unit] = Stored(parameters);
  ZoneDataFlags.ZLTC[unit] = true;
}

void StoreCSOrva(Address unit, int zoneIndex, const QByteArray& parameters) {
  ZoneDeviceBlocks.CS[unit][zoneIndex] = Stored(parameters);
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
