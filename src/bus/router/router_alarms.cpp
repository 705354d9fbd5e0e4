// What units say about their alarms.
#include "bus/router/routes.h"
#include "core/alarm_history.h"

namespace {

void AlarmPage(const Frame& frame) {
  const int page = ByteAt(frame.data, 0);
  if (page >= AlarmPages) return;
  for (int i = 0; i < AlarmsOnPage; ++i) {
    AlarmCodes[frame.sender][FirstPlaceOnPage(page) + i] = static_cast<quint8>(ByteAt(frame.data, 1 + i));
  }
  emit OnBus().AlarmPageArrived(frame.sender, page);
}

void AlarmPointer(const Frame& frame) {
  const int reported = ByteAt(frame.data, 0);
  emit OnBus().AlarmPointerArrived(frame.sender, ReadAlarmPointer(reported).value_or(reported));
}

void AlarmsCleared(const Frame& frame) { emit OnBus().AlarmsCleared(frame.sender); }

constexpr Route Routes[] = {
    {GroupStatusRequest, StatusRequest::AlarmPage, &AlarmPage},
    {GroupStatusRequest, StatusRequest::AlarmPointer, &AlarmPointer},
    {GroupStatusRequest, StatusRequest::AlarmsCleared, &AlarmsCleared},
};

}  // namespace

std::span<const Route> AlarmRoutes() { return Routes; }
