// Which units and zones there are, as network controllers and zone links tell, and the status of zones.
#include "bus/bus_events.h"
#include "bus/messages.h"
#include "bus/polling/polling.h"
#include "bus/router/zone_answer.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/text_helpers.h"
#include "core/zone_tables.h"

namespace {

// Three characters, such as "102" for 1.02.
QString VersionAt(const QByteArray& data, int position) {
  QString text = TextOf(data.mid(position, 3));
  return text.isEmpty() ? text : text.insert(1, '.');
}

// The zone link's version, then one for each zone.
void StoreVersions(Address unit, const QByteArray& data) {
  ZoneSensorNames[unit] = VersionAt(data, 0);
  for (int zone = 0; zone < UnitsInBlock; ++zone) ZoneNames[unit][zone] = VersionAt(data, 3 + 3 * zone);
  ZoneDataFlags.Versions[unit] = true;
}

// A unit that tells them is searched for zones anew. A network controller tells them for all units behind it.
void Versions(const ZoneAnswer& answer) {
  if (answer.throughUnit) {
    ZoneDeviceKind[answer.throughUnit] = ZonesUnknown;
    StoreVersions(answer.throughUnit, answer.data);
  } else {
    for (Address unit = FirstUnit; unit <= LastUnit; ++unit) StoreVersions(unit, answer.data);
  }
}

// A unit's address, then a byte for each zone that isn't 0 when the zone is there.
void ZonePresence(const ZoneAnswer& answer) {
  const Address unit = ByteAt(answer.data, 0);
  if (answer.throughUnit) {
    ZoneDeviceKind[answer.throughUnit] = ZonesKnown;
  } else {
    ZoneDeviceFlag[unit] = ZonesKnown;
  }
  if (answer.throughUnit || IsRunByZones(unit)) {
    for (int zone = 0; zone < UnitsInBlock; ++zone) {
      ZonePresent[unit][zone] = ByteAt(answer.data, 1 + zone) != 0;
    }
  } else if (ByteAt(answer.data, 1 + OwnSensorSlot(unit))) {
    ZonePresent[unit][OwnSensorSlot(unit)] = true;
  }
}

// A byte without use, then 31 places that hold a unit's address or 0. All units of a list go by the first
// one.
void UnitList(const ZoneAnswer& answer) {
  const bool fromMaster = !answer.throughUnit && NetworkControllerMaster;
  if (answer.throughUnit) ZoneDeviceKind[answer.throughUnit] = ZonesKnown;
  Address first = 0;
  int blockStart = 0;  // the master's units are filed by their place in their block of 31
  for (int place = 1; place <= UnitsInBlock; ++place) {
    const Address unit = ByteAt(answer.data, place);
    if (!IsUnitAddress(unit)) continue;
    if (!first) {
      first = unit;
      if (fromMaster) blockStart = first - 1 - OwnSensorSlot(first);
    }
    ZoneReplyValues[unit - blockStart] = first - blockStart;
    if (fromMaster && !SingleControllerMode) SetPolled(place, true);
  }
  if (fromMaster) SetPolling(true);
}

// The number of the block, 0 to 3, then 20 bytes for each of its eight zones.
void ZoneStatusBlock(const ZoneAnswer& answer) {
  const Address unit = answer.throughUnit;
  const int block = ByteAt(answer.data, 0);
  auto& blocks = ZoneDeviceBlocks.Status[unit];
  if (!blocks.Holds(block)) return;
  StoreBytes(blocks[block], answer.data.mid(1));
  ZonePolled[unit] = true;
  for (int i = 0; i < ZonesInStatusBlock; ++i) {
    const int zone = block * ZonesInStatusBlock + i;
    if (zone >= UnitsInBlock) break;
    for (int byte = 0; byte < BytesOfEachZone; ++byte) {
      ZoneStatusTable[unit][zone][byte] = blocks[block][BytesOfEachZone * i + byte];
    }
    emit OnBus().ZoneStatusArrived(unit, zone + 1);
  }
}

constexpr ZoneRoute Routes[] = {
    {GroupNetworkService, NetworkService::Versions, AnyLength, &Versions},
    {GroupNetworkService, NetworkService::ZonePresence, AnyLength, &ZonePresence},
    {GroupNetworkService, NetworkService::UnitList, AnyLength, &UnitList},
    {GroupNetworkService, NetworkService::ZoneStatus, AnyLength, &ZoneStatusBlock},
};

}  // namespace

std::span<const ZoneRoute> NetworkRoutes() { return Routes; }
