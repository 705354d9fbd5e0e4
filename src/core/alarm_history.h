// The alarms that a unit keeps: the order in which its ring of 84 places holds them.
#pragma once

#include <QList>
#include <QString>
#include <optional>

#include "core/shared_state.h"

struct PastAlarm {
  int code;
  QString seen;  // when this program first saw it; empty when it wasn't there
};

// The pointer names the place of the unit's next alarm, counting down.
constexpr int FirstAlarmPlacePointer = 247;
constexpr int LastAlarmPlacePointer = 164;
constexpr int AlarmPlaceOf(int pointer) { return FirstAlarmPlacePointer - pointer; }
// From what a unit reports, which has two names for the first place; nothing when the unit is mistaken.
std::optional<int> ReadAlarmPointer(int reported);

// A unit sends its alarms on pages, the last of which holds the first places.
constexpr int AlarmsOnPage = 28;
constexpr int AlarmPages = AlarmsKept / AlarmsOnPage;
constexpr int FirstPlaceOnPage(int page) { return (AlarmPages - 1 - page) * AlarmsOnPage; }
constexpr int AlarmPageOf(int place) { return AlarmPages - 1 - place / AlarmsOnPage; }

// The newest first, without the places that are still empty.
QList<PastAlarm> AlarmHistory(Address unit, int pointer);

// "1 <tab> 45 <tab> time", as the list and the reports show it.
QString AlarmLine(int number, const PastAlarm& alarm);
inline const QString NoAlarmsText = "No alarms found for this unit";
