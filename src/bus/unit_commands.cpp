#include "bus/unit_commands.h"

#include <QHash>

#include "bus/line/send.h"
#include "core/device_types.h"
#include "platform/clock.h"

namespace {

QHash<Address, Receipt> lastResets;

}  // namespace

Receipt ResetController(Address unit) {
  return lastResets[unit] = SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::Reset);
}

bool IsStarting(Address unit) {
  const Receipt reset = lastResets.value(unit);
  return reset.Waits() || (reset.Left() && Clock::Milliseconds() - *reset.LeftAt() < SecondsToStart * 1000);
}

Frame StatusQuestion(Address unit) {
  return {unit, GroupStatusRequest,
          HasShortStatus(unit) ? StatusRequest::AskShortStatus : StatusRequest::AskStatus};
}

void AskStatus(Address unit) { SendFrame(High, StatusQuestion(unit)); }
