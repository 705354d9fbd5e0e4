#include "bus/unit_commands.h"

#include "bus/send.h"
#include "core/device_types.h"

Receipt ResetController(Address unit) {
  return SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::Reset);
}

void AskStatus(Address unit) {
  SendBusMessage(High, unit, GroupStatusRequest,
                 HasShortStatus(unit) ? StatusRequest::AskShortStatus : StatusRequest::AskStatus);
}
