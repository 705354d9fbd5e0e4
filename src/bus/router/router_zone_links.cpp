// The parameters and the data of zone links.
#include "bus/bus_events.h"
#include "bus/messages.h"
#include "bus/router/sensor_owner.h"
#include "bus/router/zone_answer.h"
#include "core/orva_blocks.h"

namespace {

Address UnitOf(const ZoneAnswer& answer) {
  return answer.throughUnit ? answer.throughUnit : UnitOfZoneLink();
}

void Parameters(const ZoneAnswer& answer) { StoreZLOrva(UnitOf(answer), answer.data); }
void ClockParameters(const ZoneAnswer& answer) { StoreZLTCOrva(UnitOf(answer), answer.data); }

void Data(const ZoneAnswer& answer) {
  const Address unit = UnitOf(answer);
  StoreBytes(ZLReplyData[unit], answer.data);
  emit OnBus().ZoneLinkDataArrived(unit);
}

constexpr ZoneRoute Routes[] = {
    {GroupNetworkService, NetworkService::ZoneLink, ZoneParameters::size(), &Parameters},
    {GroupNetworkService, NetworkService::ZoneLinkClock, ZoneParameters::size(), &ClockParameters},
    {GroupNetworkService, NetworkService::ZoneLinkData, AnyLength, &Data},
};

}  // namespace

std::span<const ZoneRoute> ZoneLinkRoutes() { return Routes; }
