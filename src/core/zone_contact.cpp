#include "core/zone_contact.h"

#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_zones.h"

// A zone stays what it is while its unit goes from zone to thermostat control and back, or into a test: so
// the unit's mode doesn't count here.
std::optional<ZoneContact> FindZoneDevice(const Selection& node) {
  const auto [unit, zone] = node;
  if (!IsUnitAddress(unit)) return {};
  if (zone == ZoneLinkNode && ZoneLinkPresent[unit]) return ZoneLinkOf(unit);
  if (zone <= 0) return {};
  const bool numbered = NetworkControllerMaster || ZonesOf(unit, AsListed) == Zones::Numbered;
  if (numbered && ZonePresent[unit][zone - 1]) return SensorInSlot(unit, zone - 1);
  // Behind a network controller the unit needn't know of its sensor: the controller lists it.
  const bool listed = ZonesOf(unit, AsListed) == Zones::OwnSensor;
  if (listed || GetZoneDeviceConfig(unit) & OwnSensorBit) return OwnSensorOf(unit);
  return {};
}

// The zone devices of a network controller are on the bus themselves.
ZoneContact SensorInSlot(Address unit, int slot) {
  const bool onBus = NetworkControllerMaster || SingleSensorMode || HasSensorOnBus(unit);
  return {unit, FirstZoneDevice + slot, slot, onBus ? Road::Straight : Road::ThroughUnit};
}

// The zone link behind a unit answers at the same address as a network controller does.
ZoneContact ZoneLinkOf(Address unit) {
  return {unit, NetworkController, -1, NetworkControllerMaster ? Road::Straight : Road::ThroughUnit};
}

int SensorSlotOf(const Selection& node) {
  const std::optional<ZoneContact> device = FindZoneDevice(node);
  return device ? device->slot : -1;
}
