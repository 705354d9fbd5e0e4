#include "bus/zone_commands.h"

#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_zones.h"

Frame FrameFor(const ZoneContact& device, int group, int command, const QByteArray& data) {
  const Frame frame{device.address, group, command, OwnAddress, data, device.unit};
  return device.road == Road::Straight ? frame : ThroughUnit(device.unit, frame);
}

Frame StatusQuestion(const ZoneContact& sensor) {
  return FrameFor(sensor, GroupZoneDevice, ZoneDevice::AskStatus);
}

Frame ParametersQuestion(const ZoneContact& sensor) {
  return FrameFor(sensor, GroupZoneDevice, ZoneDevice::AskParameters);
}

Receipt ResetSensor(const Selection& node) {
  if (!IsComfortSensor(node)) return {};
  return SendFrame(High, FrameFor(*FindZoneDevice(node), GroupUnitCommand, UnitCommand::Reset));
}

// A zone link tells the versions of all that is behind it; a sensor on the bus tells its own.
void AskZoneVersions(Address unit) {
  if (!IsUnitAddress(unit) || ZoneDataFlags.Versions[unit]) return;
  const bool relayed = GetZoneDeviceConfig(unit) & RelayBit;
  if (NetworkControllerMaster || relayed || ZonesOf(unit, AsAwaited) == Zones::Numbered) {
    SendFrame(High, FrameFor(ZoneLinkOf(unit), GroupNetworkService, NetworkService::AskVersions));
  }
  if (!NetworkControllerMaster && HasSensorOnBus(unit)) {
    SendFrame(High, FrameFor(OwnSensorOf(unit), GroupStatusRequest, StatusRequest::AskVersion));
  }
}
