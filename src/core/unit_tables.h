// What each unit on the bus said of itself, byte for byte, and how it is stored and read.
#pragma once

#include <QByteArray>
#include <QString>

#include "core/told_by_units.h"

// Rows 0 to 71 of the status table are the status block; these stand behind it.
enum UnitStatusRow {
  DataLevelRow = 72,     // how far the unit has got in telling: the size of the reply that told most
  DeviceTypeRow = 73,    // core/device_types.h
  VersionRow = 74,       // four characters
  NoResponseRow = 78,    // polls without an answer since the last reply, up to 254
  StatusStoredRow = 79,  // 1 once a status block has been stored
};

enum DataLevel {
  NothingKnown = 0,
  DeviceTypeKnown = 1,
  VersionKnown = 4,
  ShortStatusKnown = 30,
  StatusKnown = 72,
  LongerStatusKnown = 76,  // of a size that isn't stored; such a unit is asked no more
};

inline ToldBySenders<Bytes<80>> UnitStatusTable;
inline ToldBySenders<Bytes<77>> UnitExpandedTable;  // core/board_accessors.h
inline ToldBySenders<Bytes<7>> UnitReply150Table;   // bytes 3 and 5: the blower of a two-stage ECM unit
inline ToldBySenders<bool> BlowerDataReceived;  // zeros alone don't tell: they are also a blower that stands

// These give 0 for an address that isn't a unit's.
int GetUnitByte(Address unit, int row);
int GetExpansionByte(Address unit, int byte);
int GetDeviceType(Address unit);
int GetDataLevel(Address unit);
bool HasSentStatus(Address unit);  // stays true when a shorter reply lowers the data level

// The polls in a row that a unit has left unanswered. Two of them may be under way, so a single lost answer
// can make three. Then nobody waits for the unit any longer, and lists call it offline. With one more it is
// gone.
int GetNoResponseCount(Address unit);
inline constexpr int MissedPollsOfSilent = 3;
bool HasFallenSilent(Address unit);  // three or more
bool IsOffline(Address unit);        // more than three

// These give 0 until the data level is StatusKnown, and for bytes from 30 on until it is LongerStatusKnown.
int GetStatusByteChecked(Address unit, int byte);
int GetStatusBitChecked(Address unit, int byte, int bit);  // bit 0 to 7; gives 0, or its weight

QString GetVersionText(Address unit);        // " " while the version isn't known; see core/versions.h
QString GetStoredVersionText(Address unit);  // whatever is stored

bool IsVersionKnown(Address unit);

// What the unit has told in a reply of this size: its type in one byte, its version in four. Empty when it
// has told none, and for other sizes.
QByteArray KnownIdentity(Address unit, qsizetype size);

void StoreStatusReply(Address sender, const QByteArray& data);
void StoreExpansionBoardReply(Address sender, const QByteArray& data);
void SetDataLevel(Address unit, int count);
void ClearUnitIdentity(Address unit);
void ClearUnitTable();
