#include "bus/sensor_owner.h"

#include "bus/messages.h"
#include "core/byte_tables.h"
#include "core/status_accessors.h"

namespace {

PerZone<Address> statusAskedFor;
PerZone<Address> dataAskedFor;

int Slot(Address sensor) { return sensor - FirstZoneDevice; }

bool HasSensorOnBus(Address unit) {
  constexpr int Sensor = 0x40, ReachedThroughUnit = 0x80;
  return (GetZoneDeviceConfig(unit) & (Sensor | ReachedThroughUnit)) == Sensor;
}

}  // namespace

void RememberSensorQuestion(const Frame& question, Address unit) {
  if (!IsZoneDevice(question.receiver)) return;
  auto& askedFor = question.command == ZoneDevice::AskStatus ? statusAskedFor : dataAskedFor;
  askedFor[Slot(question.receiver)] = unit;
}

Address UnitOfSensorStatus(Address sensor) {
  const Address first = Slot(sensor) + 1;
  const Address asked = statusAskedFor[Slot(sensor)];
  if (HasSensorOnBus(asked)) return asked;
  for (Address unit = first; unit <= LastUnit; unit += UnitsInBlock) {
    if (HasSensorOnBus(unit)) return unit;
  }
  return first;
}

Address UnitOfSensorData(Address sensor) {
  const Address asked = dataAskedFor[Slot(sensor)];
  return IsUnitAddress(asked) ? asked : UnitOfSensorStatus(sensor);
}
