#include "bus/router/follow_up.h"

#include "bus/line/send.h"

namespace {

Address watched = 0;

}  // namespace

void WatchUnit(Address unit) { watched = unit; }

void FollowUp(Address unit, int group, int command, const QByteArray& data) {
  if (unit == watched && IsUnitAddress(unit)) SendBusMessage(High, unit, group, command, data);
}
