#include "orva/upload/upload_targets.h"

#include "core/orva_blocks.h"
#include "core/unit_zones.h"
#include "orva/files/orva_file.h"

namespace {

bool IsBehindUnit(const OrvaDevice& device) {
  return device.kind == OrvaDevice::Sensor || device.kind == OrvaDevice::ZoneLink;
}

bool ListsNumberedZones(Address unit) { return ZonesOf(unit, AsListed) == Zones::Numbered; }

QList<OrvaDevice> SensorsOf(Address unit) {
  QList<OrvaDevice> sensors;
  for (const int slot : PresentSlots(unit))
    if (ListsNumberedZones(unit) || slot == OwnSensorSlot(unit)) sensors << OrvaDevice::SensorOf(unit, slot);
  return sensors;
}

// A zone link that several units share is listed under the first of them.
bool ListsZoneLink(Address unit) {
  return ZoneLinkPresent[unit] && (ZoneReplyValues[unit] == 0 || ZoneReplyValues[unit] >= unit);
}

bool ControllerFits(const OrvaDevice& owner, const OrvaDevice& other) {
  return !SingleControllerMode && UnitPresent[other.unit] && other.kind == owner.kind &&
         other.Blocks() == owner.Blocks() && owner.FitsVersion(other.version);
}

QList<OrvaDevice> CandidatesAt(Address unit, const OrvaDevice& owner) {
  if (owner.kind == OrvaDevice::Sensor) return SensorsOf(unit);
  const bool link = owner.kind == OrvaDevice::ZoneLink;
  const OrvaDevice device = link ? OrvaDevice::ZoneLinkOf(unit) : OrvaDevice::Controller(unit);
  if (link ? ListsZoneLink(unit) : ControllerFits(owner, device)) return {device};
  return {};
}

// Then the same device is stored under both.
bool ShareZoneDevices(Address one, Address other) {
  return one == other || NetworkControllerMaster ||
         (ZoneReplyValues[one] != 0 && ZoneReplyValues[one] == ZoneReplyValues[other]);
}

}  // namespace

bool IsSameDevice(const OrvaDevice& one, const OrvaDevice& other) {
  return one.kind == other.kind && one.unit == other.unit && one.zoneSlot == other.zoneSlot;
}

bool IsReplaced(const OrvaDevice& device) {
  if (IsBehindUnit(device)) return false;
  const OrvaDevice now = OrvaDevice::Controller(device.unit);
  return now.type != device.type || (!device.version.trimmed().isEmpty() && now.version != device.version);
}

QList<OrvaDevice> UploadCandidates(const OrvaDevice& owner) {
  QList<OrvaDevice> devices;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) devices << CandidatesAt(unit, owner);
  devices.removeIf([&](const OrvaDevice& device) { return IsSameDevice(device, owner); });
  if (!IsReplaced(owner)) devices << owner;
  std::ranges::sort(devices, {},
                    [](const OrvaDevice& device) { return std::pair(device.unit, device.zoneSlot); });
  return devices;
}

QString UploadTargetName(const OrvaDevice& device) {
  if (device.kind == OrvaDevice::ZoneLink) return QString("ZL %1").arg(device.unit);
  if (device.kind != OrvaDevice::Sensor) return QString("Controller %1").arg(device.unit, 2, 10, QChar('0'));
  const bool ownSensor = !ListsNumberedZones(device.unit) && device.zoneSlot == OwnSensorSlot(device.unit);
  const int zone = ownSensor ? 1 : device.zoneSlot + 1;
  return QString("Controller %1 - %2 %3").arg(device.unit).arg(OrvaTypeText(device)).arg(zone);
}

QString UploadEntry(const OrvaDevice& device) {
  if (!device.IsController()) return UploadTargetName(device);
  const QString gap = SingleControllerMode ? "  " : "   ";
  return UploadTargetName(device) + gap + OrvaTypeText(device) + ' ' + device.version;
}

void NoteUploadedTo(const OrvaDevice& target) {
  if (target.IsController()) return ForgetOrvaBlocks(target.unit);
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!ShareZoneDevices(unit, target.unit)) continue;
    if (target.kind == OrvaDevice::Sensor) {
      ZoneDataFlags.CS[unit][target.zoneSlot] = false;
    } else {
      ZoneDataFlags.ZL[unit] = ZoneDataFlags.ZLTC[unit] = false;
    }
  }
}
