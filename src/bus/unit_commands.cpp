#include "bus/unit_commands.h"

#include "bus/line/send.h"
#include "core/device_types.h"

Receipt ResetController(Address unit) {
  return SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::Reset);
}

Frame StatusQuestion(Address unit) {
  return {unit, GroupStatusRequest,
          HasShortStatus(unit) ? StatusRequest::AskShortStatus : StatusRequest::AskStatus};
}

void AskStatus(Address unit) { SendFrame(High, StatusQuestion(unit)); }
