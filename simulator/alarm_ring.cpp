#include "simulator/alarm_ring.h"

void AlarmRing::Add(int code) {
  codes_[AlarmPlaceOf(pointer_)] = static_cast<char>(code);
  pointer_ = pointer_ == LastAlarmPlacePointer ? FirstAlarmPlacePointer : pointer_ - 1;
}

QByteArray AlarmRing::Page(int page) const {
  return QByteArray(1, static_cast<char>(page)) + codes_.mid(FirstPlaceOnPage(page), AlarmsOnPage);
}
