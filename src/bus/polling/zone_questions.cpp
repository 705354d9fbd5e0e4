#include "bus/polling/zone_questions.h"

#include "bus/messages.h"
#include "bus/polling/status_questions.h"
#include "bus/zone_commands.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"

namespace {

constexpr int PatiencePolls = 3;  // a zone device that hasn't answered by then holds nobody up

ToldByUnits<int> pollsWithoutZones;
ToldByUnits<int> modeWhenAsked;  // the unit's, when a network controller was asked which zones it has

// Such a unit hangs on a zone link even if it has no zones of it: it shares the link with other units.
bool IsRelaying(Address unit) { return GetZoneDeviceConfig(unit) & RelayBit; }

Frame AskZoneLink(Address unit, int command, int argument) {
  return FrameFor(ZoneLinkOf(unit), GroupNetworkService, command, QByteArray(1, static_cast<char>(argument)));
}

QList<Frame> AskZones(Address unit, Zones zones) {
  if (zones == Zones::OwnSensor) {
    ZonePresent[unit][OwnSensorSlot(unit)] = true;
    return {StatusQuestion(OwnSensorOf(unit))};
  }
  QList<Frame> questions;
  if (zones == Zones::Numbered) {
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
  if (zones == Zones::Numbered) return {AskZoneLink(unit, NetworkService::AskZonePresence, unit)};
  if (!IsRelaying(unit)) return AskZones(unit, zones);
  if (zones == Zones::OwnSensor && ZoneReplyValues[unit] != 0) return {};
  return {AskZoneLink(unit, NetworkService::AskUnitList, unit)};
}

QList<Frame> AskThroughUnit(Address unit) {
  const Zones zones = ZonesOf(unit, AsPolled);
  if (zones == Zones::Numbered || IsRelaying(unit)) ZoneLinkPresent[unit] = true;
  int& state = ZoneDeviceKind[unit];
  if (state == ZonesUnknown) {
    const QList<Frame> questions = LookForZones(unit, zones);
    if (questions.isEmpty()) state = ZonesKnown;
    return questions;
  }
  const bool polledBefore = std::exchange(state, ZonesPolled) == ZonesPolled;
  return AskZones(unit, zones) + (polledBefore ? StatusQuestions(unit) : QList<Frame>());
}

// Of a unit that hibernated, was in test or ran on its backup when the network controller was asked, only its
// own sensor was noted. Remote demand without a backup is also the mode of a thermostat test, so it counts
// only where the unit's own mode wasn't seen then.
bool HasUnseenZones(Address unit) {
  const int before = modeWhenAsked[unit];
  if (before >= RemoteDemand && before <= LastRemoteDemand) return false;
  return GetSystemModeCode(unit) != RemoteDemand || before >= RemoteTest;
}

// The zone devices of a network controller are on the bus themselves.
QList<Frame> AskBehindController(Address unit) {
  ZoneLinkPresent[unit] = true;
  const Zones zones = GetDeviceType(unit) == BCType ? Zones::None : ZonesOf(unit, AsPolled);
  if (zones == Zones::Numbered && HasUnseenZones(unit)) ZoneDeviceFlag[unit] = ZonesUnknown;
  if (ZoneDeviceFlag[unit] == ZonesUnknown) {
    modeWhenAsked[unit] = GetSystemModeCode(unit);
    return {AskZoneLink(unit, NetworkService::AskZonePresence, unit)};
  }
  QList<Frame> questions;
  switch (zones) {
    case Zones::Numbered:
      for (const int slot : PresentSlots(unit)) questions.append(StatusQuestion(SensorInSlot(unit, slot)));
      break;
    case Zones::OwnSensor:
      questions.append(StatusQuestion(OwnSensorOf(unit)));
      break;
    case Zones::None:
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
