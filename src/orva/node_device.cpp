#include "orva/node_device.h"

#include "core/zone_contact.h"

OrvaDevice OrvaDeviceOf(const Selection& node) {
  const OrvaDevice controller = OrvaDevice::Controller(node.unit);
  if (node.IsController() || controller.kind == OrvaDevice::None) return controller;
  const bool isZoneLink = node.zone == ZoneLinkNode;
  if (!isZoneLink && !IsComfortSensor(node)) return {};
  if (controller.version < (controller.kind == OrvaDevice::Thermostat ? "1.10" : "5.00")) return controller;
  return isZoneLink ? OrvaDevice::ZoneLinkOf(node.unit) : OrvaDevice::SensorOf(node.unit, SensorSlotOf(node));
}
