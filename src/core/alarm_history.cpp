#include "core/alarm_history.h"

#include "core/shared_state.h"

QList<PastAlarm> AlarmHistory(Address unit, int pointer) {
  constexpr int PointerOfFirstPlace = 247;
  QList<PastAlarm> alarms;
  if (!IsAlarmPointer(pointer)) return alarms;
  const int next = PointerOfFirstPlace - pointer;
  for (int age = 1; age <= AlarmsKept; ++age) {
    const int place = (next - age + AlarmsKept) % AlarmsKept;
    const int code = AlarmCodes[unit][place];
    if (code) alarms.append({code, AlarmTimeStamps[unit][place]});
  }
  return alarms;
}

QString AlarmLine(int number, const PastAlarm& alarm) {
  const QString seen = alarm.seen.trimmed().isEmpty() ? "Not Available*" : alarm.seen;
  return QString("%1\t%2\t").arg(number).arg(alarm.code) + seen;
}
