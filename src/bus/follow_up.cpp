#include "bus/follow_up.h"

#include "bus/send.h"
#include "core/shared_state.h"
#include "platform/clock.h"

void FollowUp(Address unit, int group, int command, const QByteArray& data) {
  if (unit == SelectedAddress && IsUnitAddress(unit)) SendBusMessage(High, unit, group, command, data);
}

void FollowUpLater(Address unit, int group, int command, const QByteArray& data) {
  static Clock::AlarmId waiting = 0;
  if (unit != SelectedAddress) return;
  Clock::Cancel(waiting);
  waiting = Clock::After(500, [=] {
    if (unit != SelectedAddress) return;  // the user went elsewhere
    DropHighQuestions();
    FollowUp(unit, group, command, data);
  });
}
