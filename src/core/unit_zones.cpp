#include "core/unit_zones.h"

#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/zone_tables.h"

namespace {

Zones ZonesBehindController(Address unit) {
  if (IsRunByZones(unit)) return Zones::Numbered;
  return ZonePresent[unit][OwnSensorSlot(unit)] ? Zones::OwnSensor : Zones::None;
}

}  // namespace

Zones ZonesOf(Address unit, const ZoneRule& rule) {
  if (NetworkControllerMaster) return ZonesBehindController(unit);
  const int config = GetZoneDeviceConfig(unit);
  const bool linkBit = config & ZoneLinkBit;
  const bool blocks = config & ZoneBlockBits;
  const bool link = (linkBit || !rule.needsLinkBit) && (blocks || !rule.needsStatusBlocks) &&
                    !(config & RelayBit && rule.noLinkWhenRelayed);
  if (link && linkBit && blocks && rule.linkBeforeOwnSensor) return Zones::Numbered;
  if (config & OwnSensorBit) return Zones::OwnSensor;
  return link ? Zones::Numbered : Zones::None;
}

QList<int> PresentSlots(Address unit) {
  QList<int> present;
  for (int slot = 0; slot < UnitsInBlock; ++slot) {
    if (ZonePresent[unit][slot]) present.append(slot);
  }
  return present;
}

bool RunsZoning(Address unit, int slot) { return GetZoneStatusByte0(unit, slot) & 0x01; }
