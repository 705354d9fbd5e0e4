#include "core/unit_tables.h"

#include <algorithm>

#include "core/reply_times.h"
#include "core/shared_state.h"

namespace {

constexpr int NotToBeStored = 0x80;  // in byte 25 of a status block

void BlankVersion(Address unit) {
  for (int i = 0; i < 4; ++i) UnitStatusTable[unit][VersionRow + i] = ' ';
}

}  // namespace

int GetUnitByte(Address unit, int row) { return IsUnitAddress(unit) ? UnitStatusTable[unit][row] : 0; }
int GetExpansionByte(Address unit, int byte) {
  return IsUnitAddress(unit) ? UnitExpandedTable[unit][byte] : 0;
}
int GetDeviceType(Address unit) { return GetUnitByte(unit, DeviceTypeRow); }
int GetDataLevel(Address unit) { return GetUnitByte(unit, DataLevelRow); }
bool HasSentStatus(Address unit) { return GetUnitByte(unit, StatusStoredRow); }
int GetNoResponseCount(Address unit) { return GetUnitByte(unit, NoResponseRow); }
bool HasFallenSilent(Address unit) { return GetNoResponseCount(unit) >= MissedPollsOfSilent; }
bool IsOffline(Address unit) { return GetNoResponseCount(unit) > MissedPollsOfSilent; }

int GetStatusByteChecked(Address unit, int byte) {
  if (byte < 0 || byte >= StatusKnown) return 0;
  const int neededLevel = byte < ShortStatusKnown ? StatusKnown : LongerStatusKnown;
  return UnitStatusTable[unit][DataLevelRow] >= neededLevel ? UnitStatusTable[unit][byte] : 0;
}

int GetStatusBitChecked(Address unit, int byte, int bit) {
  return bit >= 0 && bit <= 7 ? GetStatusByteChecked(unit, byte) & (1 << bit) : 0;
}

QString GetVersionText(Address unit) {
  return UnitStatusTable[unit][DataLevelRow] < VersionKnown ? QStringLiteral(" ")
                                                            : GetStoredVersionText(unit);
}

QString GetStoredVersionText(Address unit) {
  QString text;
  for (int i = 0; i < 4; ++i) text += QLatin1Char(static_cast<char>(UnitStatusTable[unit][VersionRow + i]));
  return text;
}

bool IsVersionKnown(Address unit) {
  return std::ranges::any_of(GetStoredVersionText(unit), [](QChar letter) { return letter > ' '; });
}

QByteArray KnownIdentity(Address unit, qsizetype size) {
  if (size == DeviceTypeKnown && GetDeviceType(unit) != 0)
    return QByteArray(1, static_cast<char>(GetDeviceType(unit)));
  if (size == VersionKnown && IsVersionKnown(unit)) return GetStoredVersionText(unit).toLatin1();
  return {};
}

void SetDataLevel(Address unit, int count) {
  UnitStatusTable[unit][DataLevelRow] = static_cast<quint8>(count);
  UnitStatusTable[unit][NoResponseRow] = 0;
  if (count == NothingKnown) UnitStatusTable[unit][DeviceTypeRow] = 0;
  if (count == NothingKnown || count == DeviceTypeKnown) BlankVersion(unit);
}

void StoreStatusReply(Address sender, const QByteArray& data) {
  const int count = static_cast<int>(data.size());
  auto& rows = UnitStatusTable[sender];
  // Every master asks for type and version. Told again, they take nothing back that has come since.
  if (count > 0 && rows[DataLevelRow] > count && data == KnownIdentity(sender, count)) {
    rows[NoResponseRow] = 0;
    return;
  }
  // Another master may ask for the short status all the time. It takes nothing back of the long one.
  const bool isKnownInFull = count == ShortStatusKnown && rows[DataLevelRow] == StatusKnown;
  SetDataLevel(sender, isKnownInFull ? StatusKnown : count);
  switch (count) {
    case DeviceTypeKnown:
      rows[DeviceTypeRow] = static_cast<quint8>(data[0]);
      break;
    case VersionKnown:
      for (int i = 0; i < 4; ++i) rows[VersionRow + i] = static_cast<quint8>(data[i]);
      break;
    case ShortStatusKnown:
    case StatusKnown:
      if (ByteAt(data, 25) & NotToBeStored) break;
      StoreBytes(rows, data);
      rows[StatusStoredRow] = 1;
      NoteReplyStored(sender, StoredReply::Status);
      if (count == StatusKnown) NoteReplyStored(sender, StoredReply::LongStatus);
      break;
  }
}

void StoreExpansionBoardReply(Address sender, const QByteArray& data) {
  StoreBytes(UnitExpandedTable[sender], data);
  NoteReplyStored(sender, StoredReply::BoardRecords);
}

void ClearUnitIdentity(Address unit) {
  UnitStatusTable[unit][DataLevelRow] = 0;
  UnitStatusTable[unit][DeviceTypeRow] = 0;
  BlankVersion(unit);
}

void ClearUnitTable() {
  for (Address unit = 0; unit <= LastUnit; ++unit) {
    ClearUnitIdentity(unit);
    UnitStatusTable[unit][NoResponseRow] = 0;
  }
}
