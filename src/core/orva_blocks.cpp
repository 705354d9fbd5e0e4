#include "core/orva_blocks.h"

#include <numeric>

namespace {

// What hasn't been filled yet comes as zeros, and they would be written back. The last byte alone doesn't
// tell: it may be the sum of the others and 1, which can be 0 too.
bool IsFilled(const OrvaBytes& block) {
  return block[ParametersInBlock] != 0 || std::accumulate(block.begin(), block.end(), 1) % 256 == 0;
}

StoredParameters Stored(const QByteArray& parameters) {
  StoredParameters stored;
  StoreBytes(stored.bytes, parameters);
  stored.lastRow = qMin<int>(parameters.size(), ZoneParameters::size()) - 1;
  return stored;
}

}  // namespace

bool HasOrvaBlock(Address unit, OrvaSlot slot) {
  return OrvaBlockReceived[unit][slot] && IsFilled(OrvaDeviceBlock[unit][slot]);
}

std::optional<int> ReceivedParameter(Address unit, OrvaNumber number) {
  if (!HasOrvaBlock(unit, number.block) || number.index < 1 || number.index > ParametersInBlock) return {};
  return OrvaDeviceBlock[unit][number.block][number.Byte()];
}

void ForgetOrvaBlocks(Address unit) {
  OrvaDeviceBlock[unit] = {};
  OrvaBlockReceived[unit] = {};
}

void StoreZLOrva(Address unit, const QByteArray& parameters) {
  ZoneDeviceBlocks.ZL[unit] = Stored(parameters);
  ZoneDataFlags.ZL[unit] = true;
}

void StoreZLTCOrva(Address unit, const QByteArray& parameters) {
  ZoneDeviceBlocks.ZLTC[unit] = Stored(parameters);
  ZoneDataFlags.ZLTC[unit] = true;
}

void StoreCSOrva(Address unit, int zoneSlot, const QByteArray& parameters) {
  ZoneDeviceBlocks.CS[unit][zoneSlot] = Stored(parameters);
  ZoneDataFlags.CS[unit][zoneSlot] = true;
}
