// The alarms that a unit keeps: the order in which its ring of 84 places holds them.
#pragma once

#include <QList>
#include <QString>
#include <optional>

#include "core/address.h"

struct PastAlarm {
  int code;
  QString seen;  // when this program first saw it; empty when it wasn't there
};

// The pointer names the place of the unit's next alarm, counting down.
constexpr int FirstAlarmPlacePointer = 247;
constexpr int LastAlarmPlacePointer = 164;
// From what a unit reports, which has two names for the first place; nothing when the unit is mistaken.
std::optional<int> ReadAlarmPointer(int reported);

// The newest first, without the places that are still empty.
QList<PastAlarm> AlarmHistory(Address unit, int pointer);

// "1 <tab> 45 <tab> time", as the list and the reports show it.
QString AlarmLine(int number, const PastAlarm& alarm);
inline const QString NoAlarmsText = "No alarms found for this unit";
