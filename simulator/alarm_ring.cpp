#include "simulator/alarm_ring.h"

void AlarmRing::Add(int code) {
  codes_[LastPointer - pointer_] = static_cast<char>(code);
  pointer_ = pointer_ == FirstPointer ? LastPointer : pointer_ - 1;
}

QByteArray AlarmRing::Page(int page) const {
  // The last page comes first in the ring.
  return QByteArray(1, static_cast<char>(page)) + codes_.mid((2 - page) * PageSize, PageSize);
}
