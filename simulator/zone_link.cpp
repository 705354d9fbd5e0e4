#include "simulator/zone_link.h"

#include <algorithm>

#include "core/byte_tables.h"

namespace {

constexpr quint8 SettingsBehindWeights[] = {1,  1, 1,  1, 144, 89, 30, 15, 0, 5, 0, 1, 75,
                                            25, 0, 60, 3, 0,   48, 0,  1,  1, 0, 0, 0, 0};
constexpr quint8 ClockSetpoints[] = {120, 160, 104, 80};  // 70 and 60 to heat, 74 and 80 to cool, deg F
constexpr int ZoneModes[] = {1, 18, 17};  // dampers work, are at their minimum, at their maximum

QByteArray FromBytes(const quint8* bytes, qsizetype count) {
  return QByteArray(reinterpret_cast<const char*>(bytes), count);
}

// "1.02" goes over the bus as "102".
QByteArray ShortVersion(const QString& version) { return QString(version).remove('.').toLatin1(); }

}  // namespace

// Behind a unit, the unit's line describes it.
ZoneLink::ZoneLink(const DeviceDescription& description)
    : parameters(QByteArray(UnitsInBlock, 1) +
                 FromBytes(SettingsBehindWeights, sizeof(SettingsBehindWeights))),
      clockParameters(FromBytes(ClockSetpoints, sizeof(ClockSetpoints))
                          .repeated(description.Has("no-clock") ? 0 : UnitsInBlock)),
      version_(description.kind == "Master" ? description.version : "1.02"),
      state_(description.Has("long-state") ? 12 : 11, '\0') {
  state_[10] = 1;  // the second input purges, the first one is the time clock's
}

std::optional<Message> ZoneLink::Answer(const Message& message) {
  if (message.group != GroupNetworkService) return {};
  const QByteArray& data = message.data;
  const auto reply = [](int command, const QByteArray& bytes) {
    return Message{GroupNetworkService, command, bytes};
  };
  switch (message.command) {
    case NetworkService::AskVersions:
      return reply(NetworkService::Versions, Versions());
    case NetworkService::AskZonePresence:
      return reply(NetworkService::ZonePresence, data.left(1) + Presence(ByteAt(data, 0)));
    case NetworkService::AskUnitList:
      return reply(NetworkService::UnitList, QByteArray(1, static_cast<char>(ByteAt(data, 0))) + UnitList());
    case NetworkService::AskZoneStatus:
      return reply(NetworkService::ZoneStatus, data.left(1) + ZoneStatus(ByteAt(data, 0)));
    case NetworkService::AskZoneLink:
      if (parameters.isEmpty()) break;
      return reply(NetworkService::ZoneLink, parameters);
    case NetworkService::AskZoneLinkClock:
      if (clockParameters.isEmpty()) break;
      return reply(NetworkService::ZoneLinkClock, clockParameters);
    case NetworkService::AskZoneLinkData:
      return reply(NetworkService::ZoneLinkData, state_);
    case NetworkService::WriteZoneLink:
      Overwrite(parameters, data);
      break;
    case NetworkService::WriteZoneLinkClock:
      Overwrite(clockParameters, data);
      break;
    case NetworkService::SetZoneLinkModes:
      state_[0] = static_cast<char>(ByteAt(data, 0));
      for (const auto& [zone, sensor] : zones) sensor->SetMode(ZoneModes[ByteAt(data, 0) % 3]);
      for (int point = 0; point < 4; ++point) {
        const int mode = ByteAt(data, 1 + point);
        state_[1 + 2 * point] = static_cast<char>(mode);
        state_[2 + 2 * point] = mode == 1;  // on
      }
      break;
  }
  return {};
}

QByteArray ZoneLink::Versions() const {
  QByteArray versions = ShortVersion(version_);
  for (int zone = 1; zone <= UnitsInBlock; ++zone) {
    const auto sensor = zones.find(zone);
    versions += sensor == zones.end() ? QByteArray(3, '0') : ShortVersion(sensor->second->version);
  }
  return versions;
}

QByteArray ZoneLink::Presence(Address unit) const {
  QByteArray presence(UnitsInBlock, '\0');
  for (const auto& [zone, sensor] : zones) {
    const auto owner = owners.find(zone);
    presence[zone - 1] = owner == owners.end() || owner->second == unit;
  }
  return presence;
}

QByteArray ZoneLink::UnitList() const {
  QByteArray list(UnitsInBlock, '\0');
  for (const Address unit : units) list[OwnSensorSlot(unit)] = static_cast<char>(unit);
  return list;
}

QByteArray ZoneLink::ZoneStatus(int block) const {
  QByteArray status;
  for (int zone = block * ZonesInStatusBlock + 1;
       zone <= std::min((block + 1) * ZonesInStatusBlock, UnitsInBlock); ++zone) {
    const auto found = zones.find(zone);
    if (found == zones.end() || found->second->dead) {
      status += QByteArray(BytesOfEachZone, '\0');
      continue;
    }
    found->second->CatchUp();
    status += found->second->status.Bytes().left(BytesOfEachZone);
  }
  return status;
}
