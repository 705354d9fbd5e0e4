// The logical addresses of the bus, and the few that have a fixed role.
#pragma once

using Address = int;

inline constexpr Address FirstUnit = 1;
inline constexpr Address LastUnit = 93;
inline constexpr Address OwnAddress = 161;         // this PC
inline constexpr Address NetworkController = 176;  // a network controller, also as the bus master
inline constexpr Address BroadcastReceiver = 192;
inline constexpr Address AnnouncementReceiver = 223;  // every master announces itself to this address

constexpr bool IsUnitAddress(Address address) { return address >= FirstUnit && address <= LastUnit; }

// What devices tell such a one is good to know, but what they refuse it is no concern of this program.
inline constexpr Address FirstOtherMaster = 129;  // below are units and zone devices
constexpr bool IsOtherMaster(Address address) {
  return address >= FirstOtherMaster && address != OwnAddress && address != BroadcastReceiver &&
         address != AnnouncementReceiver;
}

// Units lie in three blocks of 31. The bus address of a unit's own comfort sensor repeats in each of them.
inline constexpr int UnitsInBlock = 31;
inline constexpr Address FirstZoneDevice = 97;
constexpr bool IsZoneDevice(Address address) {
  return address >= FirstZoneDevice && address < FirstZoneDevice + UnitsInBlock;
}

// Where a unit's own comfort sensor stands in the tables of zones.
constexpr int OwnSensorSlot(Address unit) { return (unit - 1) % UnitsInBlock; }
constexpr Address OwnSensorAddress(Address unit) { return FirstZoneDevice + OwnSensorSlot(unit); }
static_assert(OwnSensorAddress(1) == 97 && OwnSensorAddress(32) == 97 && OwnSensorAddress(93) == 127);
