#include "bus/router/router.h"

#include "bus/polling/identity.h"
#include "bus/router/routes.h"
#include "bus/router/zone_answer.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"

namespace {

// Several ways of saying a thing become one. In the group of types a reply tells by its size what it is, and
// a type may also be the command of an empty frame.
Frame Plain(Frame frame) {
  if (frame.group == GroupOrvaBlock2) frame.group = GroupOrvaBlock;
  if (frame.group != GroupStatusReply) return frame;
  if (frame.data.isEmpty()) frame.data.append(char(frame.command));
  constexpr struct {
    int size, command;
  } replies[] = {{VersionKnown, StatusRequest::Version},
                 {ShortStatusKnown, StatusRequest::ShortStatus},
                 {StatusKnown, StatusRequest::Status}};
  for (const auto& reply : replies) {
    if (reply.size != frame.data.size()) continue;
    frame.group = GroupStatusRequest;
    frame.command = reply.command;
  }
  return frame;
}

void RouteZoneAnswer(int group, int command, const ZoneAnswer& answer) {
  for (const auto routes : {NetworkRoutes(), ZoneLinkRoutes(), SensorRoutes()}) {
    for (const ZoneRoute& route : routes) {
      if (route.group != group || route.command != command) continue;
      if (answer.data.size() <= route.longest) route.handle(answer);
      return;
    }
  }
}

void RouteRelayed(const Frame& frame) {
  const Frame inner = Unwrapped(frame);
  if (inner.group == GroupNetworkService || (inner.group == GroupZoneDevice && IsZoneDevice(inner.sender)))
    RouteZoneAnswer(inner.group, inner.command, {inner.sender, frame.sender, frame.receiver, inner.data});
}

void RouteFromUnit(const Frame& frame) {
  NoteHeard(frame.sender);
  if (frame.group == GroupNetworkService) {
    if (frame.command == NetworkService::CmdForwardReply) RouteRelayed(frame);
    return;
  }
  for (const auto routes : {UnitRoutes(), AlarmRoutes(), BlockRoutes()}) {
    for (const Route& route : routes) {
      if (route.group != frame.group) continue;
      if (route.command == frame.command || route.command == AnyCommand) return route.handle(frame);
    }
  }
}

// Who sent a frame decides what it can say. Whom it was meant for doesn't matter: what a device tells another
// master is as good as what it tells this program. Only on the line of a single comfort sensor it does.
void Store(const Frame& frame) {
  const ZoneAnswer direct{frame.sender, 0, frame.receiver, frame.data};
  if (IsUnitAddress(frame.sender)) {
    RouteFromUnit(frame);
  } else if (frame.sender == NetworkController) {
    if (frame.group == GroupNetworkService) RouteZoneAnswer(frame.group, frame.command, direct);
  } else if (IsZoneDevice(frame.sender) && (!SingleSensorMode || frame.receiver == OwnAddress)) {
    if (frame.group != GroupNetworkService) RouteZoneAnswer(frame.group, frame.command, direct);
  }
}

}  // namespace

void RouteFrame(const Frame& received) {
  const Frame frame = Plain(received);
  Store(frame);
  emit OnBus().FrameHeard(frame);
}
