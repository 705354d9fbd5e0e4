// The parameters and the data of zone links.
#include "bus/bus_events.h"
#include "bus/messages.h"
#include "bus/send.h"
#include "bus/sensor_owner.h"
#include "bus/zone_answer.h"
#include "core/orva_blocks.h"

namespace {

Address UnitOf(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : LastUnitWithZoneLink();
}

// A network controller is only asked for the selected unit.
Address AskedFor(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : SelectedAddress;
}
bool IsForSelection(const ZoneAnswer& answer) { return AskedFor(answer) == SelectedAddress; }

// The time clock has parameters of its own; they are asked for next, by the same road.
void Parameters(const ZoneAnswer& answer) {
  StoreZLOrva(UnitOf(answer), answer.data);
  if (!IsForSelection(answer)) return;
  CopyZLOrva(UnitOf(answer));
  if (answer.throughUnit) {
    SendThroughUnit(High, answer.throughUnit, NetworkController, GroupNetworkService,
                    NetworkService::AskZoneLinkClock);
  } else {
    SendBusMessage(High, NetworkController, GroupNetworkService, NetworkService::AskZoneLinkClock);
  }
}

void ClockParameters(const ZoneAnswer& answer) {
  StoreZLTCOrva(UnitOf(answer), answer.data);
  if (IsForSelection(answer)) CopyZLTCOrva(UnitOf(answer));
  emit OnBus().ZoneLinkParametersArrived(AskedFor(answer));
}

void Data(const ZoneAnswer& answer) {
  if (!IsForSelection(answer)) return;
  StoreBytes(ZLReplyData, answer.data);
  emit OnBus().ZoneLinkDataArrived(SelectedAddress);
}

constexpr ZoneRoute Routes[] = {
    {GroupNetworkService, NetworkService::ZoneLink, ZoneParameters::size(), &Parameters},
    {GroupNetworkService, NetworkService::ZoneLinkClock, ZoneParameters::size(), &ClockParameters},
    {GroupNetworkService, NetworkService::ZoneLinkData, decltype(ZLReplyData)::size(), &Data},
};

}  // namespace

std::span<const ZoneRoute> ZoneLinkRoutes() { return Routes; }
