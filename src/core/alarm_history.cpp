#include "core/alarm_history.h"

std::optional<int> ReadAlarmPointer(int reported) {
  if (reported == LastAlarmPlacePointer - 1) return FirstAlarmPlacePointer;
  if (reported < LastAlarmPlacePointer || reported > FirstAlarmPlacePointer) return std::nullopt;
  return reported;
}

QList<PastAlarm> AlarmHistory(Address unit, int pointer) {
  QList<PastAlarm> alarms;
  if (!ReadAlarmPointer(pointer)) return alarms;
  const int next = AlarmPlaceOf(pointer);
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
