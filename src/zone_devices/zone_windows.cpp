#include "zone_devices/zone_windows.h"

#include "zone_devices/sensor/sensor_window.h"
#include "zone_devices/zone_link/link_window.h"

// The device's version may have come only with its parameters, so it is looked up anew.
Window* NewZoneDeviceWindow(const OrvaDevice& device, int zone) {
  const bool isSensor = device.kind == OrvaDevice::Sensor;
  const WorkingSet set = WorkingSet::Stored(isSensor ? OrvaDevice::SensorOf(device.unit, device.zoneSlot)
                                                     : OrvaDevice::ZoneLinkOf(device.unit));
  if (!set.IsUsable()) return nullptr;
  if (isSensor) return new SensorWindow(set, zone);
  return new LinkWindow(set);
}
