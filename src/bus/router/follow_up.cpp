#include "bus/router/follow_up.h"

#include "bus/line/send.h"
#include "core/shared_state.h"

void FollowUp(Address unit, int group, int command, const QByteArray& data) {
  if (unit == SelectedAddress && IsUnitAddress(unit)) SendBusMessage(High, unit, group, command, data);
}
