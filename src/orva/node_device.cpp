#include "orva/node_device.h"

#include "core/versions.h"
#include "core/zone_contact.h"

OrvaDevice OrvaDeviceOf(const Selection& node) {
  const OrvaDevice controller = OrvaDevice::Controller(node.unit);
  if (node.IsController() || controller.kind == OrvaDevice::None) return controller;
  const bool isZoneLink = node.zone == ZoneLinkNode;
  if (!isZoneLink && !IsComfortSensor(node)) return {};
  const bool isNTC = controller.kind == OrvaDevice::Thermostat;
  if (!IsFrom(node.unit, isNTC ? FirstNTCWith::ZoneDeviceSetup : FirstWith::ZoneDeviceSetup))
    return controller;
  return isZoneLink ? OrvaDevice::ZoneLinkOf(node.unit) : OrvaDevice::SensorOf(node.unit, SensorSlotOf(node));
}
