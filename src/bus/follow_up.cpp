#include "bus/follow_up.h"

#include "bus/send.h"
#include "core/shared_state.h"

void FollowUp(Address unit, int group, int command, const QByteArray& data) {
  if (unit == SelectedAddress && IsUnitAddress(unit)) SendBusMessage(High, unit, group, command, data);
}
