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
}

void AlarmsCleared(const Frame& frame) { emit OnBus().AlarmsCleared(frame.sender); }

constexpr Route Routes[] = {
    {GroupStatusRequest, StatusRequest::AlarmPage, &AlarmPage},
    {GroupStatusRequest, StatusRequest::AlarmsCleared, &AlarmsCleared},
};

}  // namespace

std::span<const Route> AlarmRoutes() { return Routes; }
