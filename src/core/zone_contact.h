// How a comfort sensor or a zone link is reached: its address, its slot and its road. Frames for it are made
// by bus/zone_commands.h.
#pragma once

#include <optional>

#include "core/selection.h"

enum class Road { Straight, ThroughUnit };

// A value: taken before a wait, it still means the same device after it.
struct ZoneContact {
  Address unit = 0;  // whose device it is; the address alone doesn't tell
  Address address = 0;
  int slot = -1;  // in the tables of zones; -1: a zone link
  Road road = Road::Straight;
  bool operator==(const ZoneContact&) const = default;
};

// The device that a zone or a zone link's node stands for. Nothing for a controller, and for a zone that has
// no comfort sensor and is only another name for its unit.
std::optional<ZoneContact> FindZoneDevice(const Selection& node);

// For those who know that the device is there, or ask in order to learn it.
ZoneContact SensorInSlot(Address unit, int slot);
inline ZoneContact OwnSensorOf(Address unit) { return SensorInSlot(unit, OwnSensorSlot(unit)); }
ZoneContact ZoneLinkOf(Address unit);

int SensorSlotOf(const Selection& node);  // -1: it is no comfort sensor
inline bool IsComfortSensor(const Selection& node) { return SensorSlotOf(node) >= 0; }
