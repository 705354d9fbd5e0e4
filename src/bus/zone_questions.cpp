#include "bus/zone_questions.h"

#include "bus/messages.h"
#include "bus/unit_questions.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

constexpr int PatiencePolls = 3;  // a zone device that hasn't answered by then holds nobody up

PerUnit<int> pollsWithoutZones;

// What stands behind a unit, by its zone configuration.
enum class Zones {
  None,
  OwnSensor,        // one comfort sensor, on the same bus as the unit
  RelayedSensor,    // one comfort sensor, which only the unit reaches
  ZoneLink,         // a zone link with up to 31 zones
  RelayedUnitList,  // nothing to poll, but a list of the units that share a zone link
};

Zones ZonesOf(Address unit) {
  const int config = GetZoneDeviceConfig(unit);
  const bool relayed = config & RelayBit;
  if (config & OwnSensorBit) return relayed ? Zones::RelayedSensor : Zones::OwnSensor;
  if (config & ZoneBlockBits) return Zones::ZoneLink;
  return relayed ? Zones::RelayedUnitList : Zones::None;
}

Frame AskSensor(Address sensor) { return {sensor, GroupZoneDevice, ZoneDevice::AskStatus}; }

// The zone link behind a unit answers at the same address as a network controller does.
Frame AskZoneLink(Address unit, int command, int argument) {
  return ThroughUnit(unit, {NetworkController, GroupNetworkService, command, OwnAddress,
                            QByteArray(1, static_cast<char>(argument))});
}

QList<Frame> AskZones(Address unit, Zones zones) {
  if (zones == Zones::OwnSensor || zones == Zones::RelayedSensor) {
    ZonePresent[unit][OwnSensorSlot(unit)] = true;
    const Frame question = AskSensor(OwnSensorAddress(unit));
    return {zones == Zones::OwnSensor ? question : ThroughUnit(unit, question)};
  }
  QList<Frame> questions;
  if (zones == Zones::ZoneLink) {
    for (int block = 0; block < 4; ++block) {
      if (GetZoneDeviceConfig(unit) & (1 << block)) {
        questions.append(AskZoneLink(unit, NetworkService::AskZoneStatus, block));
      }
    }
  }
  return questions;
}

// What tells which zones there are; nothing when that is known without asking.
QList<Frame> LookForZones(Address unit, Zones zones) {
  switch (zones) {
    case Zones::OwnSensor:
      return AskZones(unit, zones);
    case Zones::ZoneLink:
      return {AskZoneLink(unit, NetworkService::AskZonePresence, unit)};
    case Zones::RelayedSensor:
      if (ZoneReplyValues[unit] != 0) return {};
      [[fallthrough]];
    case Zones::RelayedUnitList:
      return {AskZoneLink(unit, NetworkService::AskUnitList, unit)};
    case Zones::None:
      break;
  }
  return {};
}

QList<Frame> AskThroughUnit(Address unit) {
  const Zones zones = ZonesOf(unit);
  if (zones != Zones::None && zones != Zones::OwnSensor) ZoneLinkPresent[unit] = true;
  int& state = ZoneDeviceKind[unit];
  if (state == ZonesUnknown) {
    const QList<Frame> questions = LookForZones(unit, zones);
    if (questions.isEmpty()) state = ZonesKnown;
    return questions;
  }
  const bool polledBefore = std::exchange(state, ZonesPolled) == ZonesPolled;
  return AskZones(unit, zones) + (polledBefore ? StatusQuestions(unit) : QList<Frame>());
}

// The zone devices of a network controller are on the bus themselves.
QList<Frame> AskBehindController(Address unit) {
  ZoneLinkPresent[unit] = true;
  if (ZoneDeviceFlag[unit] == ZonesUnknown) {
    return {{NetworkController, GroupNetworkService, NetworkService::AskZonePresence, OwnAddress,
             QByteArray(1, static_cast<char>(unit))}};
  }
  QList<Frame> questions;
  const PerZone<bool>& present = ZonePresent[unit];
  if (GetDeviceType(unit) == BCType) {
    ZonePolled[unit] = true;
  } else if (IsRunByZones(unit)) {
    for (int zone = 0; zone < UnitsInBlock; ++zone) {
      if (present[zone]) questions.append(AskSensor(FirstZoneDevice + zone));
    }
  } else if (present[OwnSensorSlot(unit)]) {
    questions.append(AskSensor(OwnSensorAddress(unit)));
  } else {
    ZonePolled[unit] = true;
  }
  return questions + StatusQuestions(unit);
}

}  // namespace

QList<Frame> ZoneQuestions(Address unit) {
  const int state = NetworkControllerMaster ? ZoneDeviceFlag[unit] : ZoneDeviceKind[unit];
  pollsWithoutZones[unit] = state == ZonesUnknown ? pollsWithoutZones[unit] + 1 : 0;
  const QList<Frame> questions = NetworkControllerMaster ? AskBehindController(unit) : AskThroughUnit(unit);
  return ZoneDeviceIsSilent(unit) ? questions + StatusQuestions(unit) : questions;
}

bool ZoneDeviceIsSilent(Address unit) { return pollsWithoutZones[unit] > PatiencePolls; }

void ForgetZoneQuestions() { pollsWithoutZones = {}; }
