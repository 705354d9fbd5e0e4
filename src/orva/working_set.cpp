#include "orva/working_set.h"

#include <QStringList>

#include "core/orva_blocks.h"

namespace {

template <class Table>
QByteArray FirstBytes(const Table& table, int count) {
  return QByteArray(reinterpret_cast<const char*>(&table[0]), count);
}

QByteArray ZoneBytes(bool received, const StoredParameters& stored) {
  return received ? FirstBytes(stored.bytes, stored.lastRow + 1) : QByteArray();
}

// Empty when it hasn't come.
QByteArray StoredBlock(const OrvaDevice& owner, int block) {
  const Address unit = owner.unit;
  switch (block) {
    case SensorBlock:
      return ZoneBytes(ZoneDataFlags.CS[unit][owner.zoneSlot], ZoneDeviceBlocks.CS[unit][owner.zoneSlot]);
    case ZoneLinkBlock:
      return ZoneBytes(ZoneDataFlags.ZL[unit], ZoneDeviceBlocks.ZL[unit]);
    case TimeClockBlock:
      return ZoneBytes(ZoneDataFlags.ZLTC[unit], ZoneDeviceBlocks.ZLTC[unit]);
  }
  return HasOrvaBlock(unit, block) ? FirstBytes(OrvaDeviceBlock[unit][block], ParametersInBlock)
                                   : QByteArray();
}

bool IsPossibleLength(int block, qsizetype length) {
  return IsZoneDeviceBlock(block) ? length >= 1 && length <= ZoneParameters::size()
                                  : length == ParametersInBlock;
}

}  // namespace

WorkingSet WorkingSet::Stored(const OrvaDevice& owner) {
  WorkingSet set(owner);
  set.FillMissing();
  return set;
}

QList<int> WorkingSet::Missing() const {
  QList<int> missing = owner_.Blocks();
  missing.removeIf([this](int block) { return Holds(block) || !owner_.Shows(block); });
  return missing;
}

QByteArray WorkingSet::Block(int block) const { return Holds(block) ? blocks_.at(block) : QByteArray(); }

bool WorkingSet::SetBlock(int block, const QByteArray& parameters) {
  if (!owner_.Blocks().contains(block) || !IsPossibleLength(block, parameters.size())) return false;
  blocks_[block] = parameters;
  return true;
}

void WorkingSet::FillMissing() {
  for (const int block : owner_.Blocks())
    if (!Holds(block)) SetBlock(block, StoredBlock(owner_, block));
}

std::optional<int> WorkingSet::Raw(OrvaNumber number) const {
  const QByteArray parameters = Block(number.block);
  if (number.Byte() < 0 || number.Byte() >= parameters.size()) return std::nullopt;
  return ByteAt(parameters, number.Byte());
}

bool WorkingSet::SetRaw(OrvaNumber number, quint8 raw) {
  if (!Raw(number)) return false;
  blocks_[number.block][number.Byte()] = static_cast<char>(raw);
  return true;
}

QString OrvaBlockNames(const QList<int>& blocks) {
  QStringList names;
  for (const int block : blocks) {
    const QString number = IsZoneDeviceBlock(block) ? QString() : "Block " + OrvaBlockText(block) + '-';
    names << number + OrvaBlockSubject(block);
  }
  return names.join(", ");
}
