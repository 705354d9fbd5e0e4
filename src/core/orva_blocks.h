// The parameter blocks of the devices, as they were read: one copy for each device.
#pragma once

#include <QByteArray>
#include <optional>

#include "core/orva_number.h"
#include "core/shared_state.h"
#include "core/told_by_units.h"

// Bytes 0 to 26 are the parameters .01 to .27. Byte 27 marks a filled block. That it is their sum and 1 is a
// guess, so no block may be refused for another value.
inline constexpr int ParametersInBlock = 27;
using OrvaBytes = Bytes<ParametersInBlock + 1>;

// Of a rooftop controller. They tell what the optional inputs are used for, and how the exhaust fan runs.
inline constexpr int InputsBlock = 5;
inline constexpr int ExhaustFanBlock = 8;

// By the slots of core/orva_number.h: 0, 1 for the heating block and A1, 4 for 4 and A2, and so on. A block's
// own number leads there too.
template <class T>
struct PerOrvaBlock : BoundedArray<T, 0, 9> {
  T& operator[](OrvaSlot slot) { return BoundedArray<T, 0, 9>::operator[](slot.number); }
};

inline ToldByUnits<PerOrvaBlock<OrvaBytes>> OrvaDeviceBlock;
inline ToldByUnits<PerOrvaBlock<bool>> OrvaBlockReceived;

// The block has come, and came whole.
bool HasOrvaBlock(Address unit, OrvaSlot slot);
// The parameter's byte; nothing while its block is missing.
std::optional<int> ReceivedParameter(Address unit, OrvaNumber number);

// For a unit whose parameters may have changed: they must be asked for again.
void ForgetOrvaBlocks(Address unit);

// New parameters take effect at a reset. A unit stays flagged until it has been sent one, or until one would
// do harm: after half an upload, or while it loads its defaults.
inline ToldByUnits<bool> OrvaChanged;

// The six configuration blocks of a building controller.
template <class T>
using PerBCBlock = BoundedArray<T, 0, 5>;
inline ToldByUnits<PerBCBlock<OrvaBytes>> AllBCBlocks;

// The parameters of zone devices: of a zone link (ZL), of its time clock (ZLTC) and of comfort sensors (CS).
using ZoneParameters = Bytes<176>;

struct StoredParameters {
  ZoneParameters bytes;
  int lastRow = -1;  // one less than their number
};
struct ZoneDeviceBlockTables {
  ToldByUnits<StoredParameters> ZL;
  ToldByUnits<StoredParameters> ZLTC;
  ToldByUnits<PerZone<StoredParameters>> CS;
  ToldByUnits<BoundedArray<ZoneParameters, 0, 3>> Status;  // the status blocks of the zone link, as they came
};
inline ZoneDeviceBlockTables ZoneDeviceBlocks;

// What is held of a unit's zone devices, and needn't be asked for again.
struct ZoneDataFlagTables {
  ToldByUnits<bool> Versions;
  ToldByUnits<bool> ZL;
  ToldByUnits<bool> ZLTC;
  ToldByUnits<PerZone<bool>> CS;
};
inline ZoneDataFlagTables ZoneDataFlags;

// Keeps what a device sent under its unit.
void StoreZLOrva(Address unit, const QByteArray& parameters);
void StoreZLTCOrva(Address unit, const QByteArray& parameters);
void StoreCSOrva(Address unit, int zoneSlot, const QByteArray& parameters);
