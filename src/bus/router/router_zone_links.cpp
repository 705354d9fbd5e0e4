// The parameters and the data of zone links.
#include "bus/bus_events.h"
#include "bus/messages.h"
#include "bus/router/zone_answer.h"
#include "core/orva_blocks.h"

namespace {

// A network controller is only asked for the selected unit.
Address AskedFor(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : SelectedAddress;
}

void Parameters(const ZoneAnswer& answer) { StoreZLOrva(AskedFor(answer), answer.data); }
void ClockParameters(const ZoneAnswer& answer) { StoreZLTCOrva(AskedFor(answer), answer.data); }

void Data(const ZoneAnswer& answer) {
  if (AskedFor(answer) != SelectedAddress) return;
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
