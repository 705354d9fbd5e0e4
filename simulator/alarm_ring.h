// The 84 latest alarms of a unit, and the pointer to where the next one goes.
#pragma once

#include <QByteArray>

#include "core/alarm_history.h"

class AlarmRing {
 public:
  void Add(int code);
  void Clear() { *this = AlarmRing(); }
  int Pointer() const { return pointer_; }
  QByteArray Page(int page) const;  // the page's number, then its codes

 private:
  QByteArray codes_ = QByteArray(AlarmsKept, '\0');
  int pointer_ = FirstAlarmPlacePointer;
};
