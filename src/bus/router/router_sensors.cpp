// What comfort sensors say: status, parameters, version, and the registers of their CO2 sensors.
#include "bus/bus_events.h"
#include "bus/messages.h"
#include "bus/router/sensor_owner.h"
#include "bus/router/zone_answer.h"
#include "core/orva_blocks.h"
#include "core/text_helpers.h"
#include "core/zone_tables.h"

namespace {

int ZoneIndex(const ZoneAnswer& answer) { return answer.sender - FirstZoneDevice; }

Address UnitOfStatus(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : UnitOfSensorStatus(answer.sender);
}

Address UnitOfData(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : UnitOfSensorData(answer.sender);
}

void Status(const ZoneAnswer& answer) {
  const Address unit = UnitOfStatus(answer);
  StoreBytes(ZoneStatusTable[unit][ZoneIndex(answer)], answer.data);
  const bool overheard = !answer.throughUnit && NetworkControllerMaster && answer.receiver != OwnAddress;
  if (!overheard) ZonePolled[unit] = true;
  if (!answer.throughUnit && !NetworkControllerMaster && ZoneDeviceKind[unit] < ZonesPolled) {
    ZoneDeviceKind[unit] = ZonesKnown;
  }
  emit OnBus().ZoneStatusArrived(unit, ZoneIndex(answer) + 1);
}

void Parameters(const ZoneAnswer& answer) {
  StoreCSOrva(UnitOfData(answer), ZoneIndex(answer), answer.data);
  if (!SingleSensorMode || answer.data.isEmpty()) return;
  SingleSensorZone = ZoneIndex(answer) + 1;
  SingleSensorFound = true;
}

void Register(const ZoneAnswer& answer) {
  emit OnBus().RegisterArrived(UnitOfData(answer), ZoneIndex(answer) + 1, answer.data);
}

void Version(const ZoneAnswer& answer) {
  const Address unit = UnitOfData(answer);
  ZoneNames[unit][ZoneIndex(answer)] = TextOf(answer.data.left(4));
  if (!SingleSensorMode) ZoneDeviceKind[unit] = ZonesUnknown;
}

constexpr ZoneRoute Routes[] = {
    {GroupZoneDevice, ZoneDevice::Status, AnyLength, &Status},
    {GroupZoneDevice, ZoneDevice::Parameters, ZoneParameters::size(), &Parameters},
    {GroupZoneDevice, ZoneDevice::AskRegister, AnyLength, &Register},
    {GroupStatusRequest, StatusRequest::Version, AnyLength, &Version},
};

}  // namespace

std::span<const ZoneRoute> SensorRoutes() { return Routes; }
