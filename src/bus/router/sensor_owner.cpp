#include "bus/router/sensor_owner.h"

#include "bus/messages.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"

namespace {

PerZone<Address> statusAskedFor;
PerZone<Address> dataAskedFor;
Address zoneLinkAskedFor = 0;

int Slot(Address sensor) { return sensor - FirstZoneDevice; }

// The polls, which go on meanwhile, ask a network controller for other things.
bool AsksForZoneLink(const Frame& question) {
  return question.receiver == NetworkController && (question.command == NetworkService::AskZoneLink ||
                                                    question.command == NetworkService::AskZoneLinkClock ||
                                                    question.command == NetworkService::AskZoneLinkData);
}

bool HasSensor(Address unit, Address sensor) {
  if (NetworkControllerMaster) return ZonePresent[unit][Slot(sensor)];
  return OwnSensorAddress(unit) == sensor && HasSensorOnBus(unit);
}

Address LastUnitWithZoneLink() {
  for (Address unit = LastUnit; unit > FirstUnit; --unit) {
    if (ZoneLinkPresent[unit]) return unit;
  }
  return FirstUnit;
}

// As long as nobody is known to have it.
Address LikelyOwner(Address sensor) {
  const Address first = Slot(sensor) + 1;
  const bool isZoneOfLink = NetworkControllerMaster && ZoneReplyValues[first] == 0;
  return isZoneOfLink ? LastUnitWithZoneLink() : first;
}

}  // namespace

void RememberZoneQuestion(const Frame& question) {
  if (AsksForZoneLink(question)) zoneLinkAskedFor = question.forUnit;
  if (!IsZoneDevice(question.receiver)) return;
  auto& askedFor = question.command == ZoneDevice::AskStatus ? statusAskedFor : dataAskedFor;
  askedFor[Slot(question.receiver)] = question.forUnit;
}

void ForgetZoneQuestions() {
  statusAskedFor = dataAskedFor = {};
  zoneLinkAskedFor = 0;
}

Address UnitOfSensorStatus(Address sensor) {
  const Address asked = statusAskedFor[Slot(sensor)];
  if (HasSensor(asked, sensor)) return asked;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (HasSensor(unit, sensor)) return unit;
  }
  return LikelyOwner(sensor);
}

Address UnitOfSensorData(Address sensor) {
  const Address asked = dataAskedFor[Slot(sensor)];
  return IsUnitAddress(asked) ? asked : UnitOfSensorStatus(sensor);
}

Address UnitOfZoneLink() { return zoneLinkAskedFor; }
