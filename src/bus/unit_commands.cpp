#include "bus/unit_commands.h"

#include "bus/line/send.h"
#include "core/device_types.h"
#include "core/orva_number.h"

Receipt ResetController(Address unit) {
  return SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::Reset);
}

Frame StatusQuestion(Address unit) {
  return {unit, GroupStatusRequest,
          HasShortStatus(unit) ? StatusRequest::AskShortStatus : StatusRequest::AskStatus};
}

void AskStatus(Address unit) { SendFrame(High, StatusQuestion(unit)); }

Frame BlockQuestion(Address unit, int block) {
  return {unit, GroupOrvaBlock, OrvaBlock::AskBlock + OrvaBlockOnBus(block)};
}
