#include "network_view/alarm_watch.h"

#include <algorithm>

#include "bus/bus_events.h"
#include "bus/send.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

// A ring's pointer counts down from 247 to 164 and names the place of the next alarm.
constexpr int FirstPlacePointer = 247;
constexpr int LastPlacePointer = 164;
constexpr int PlacesOnPage = 28;

bool IsPointer(int pointer) { return pointer >= LastPlacePointer && pointer <= FirstPlacePointer; }

// Events that every unit has now and then.
bool IsEvent(int code) {
  constexpr int Events[] = {0, 1, 40, 41, 80, 82, 95, 127};
  return std::find(std::begin(Events), std::end(Events), code) != std::end(Events);
}

// The answer of the unit that was asked, and of no other; nothing when it doesn't come.
template <class Signal>
std::optional<int> Ask(Address unit, int command, Signal signal) {
  constexpr int Patience = 2000;
  std::optional<int> answer;
  const auto connection = QObject::connect(&OnBus(), signal, [&](Address sender, int value) {
    if (sender == unit) answer = value;
  });
  SendBusMessage(High, unit, GroupStatusRequest, command);
  WaitUntil([&] { return answer.has_value(); }, Patience);
  QObject::disconnect(connection);
  return answer;
}

// Older rooftop controllers tell their pointer only when they are asked for it.
bool MustBeAsked(Address unit) { return IsVRXType(GetDeviceType(unit)) && GetVersionText(unit) < "3.03"; }

}  // namespace

QList<int> NewAlarmPlaces(int earlierPointer, int pointer) {
  QList<int> places;
  for (int next = earlierPointer; next != pointer;) {
    places.prepend(FirstPlacePointer - next);
    next = next == LastPlacePointer ? FirstPlacePointer : next - 1;
  }
  return places;
}

std::optional<int> AlarmWatch::ReadPointer(Address unit) {
  const std::optional<int> pointer =
      MustBeAsked(unit) ? Ask(unit, StatusRequest::AskAlarmPointer, &BusEvents::AlarmPointerArrived)
                        : GetAlarmPointer(unit);
  if (pointer == LastPlacePointer - 1) return FirstPlacePointer;
  return pointer && IsPointer(*pointer) ? pointer : std::nullopt;
}

void AlarmWatch::Begin() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (UnitPresent[unit]) LastAlarmPointer_[unit] = ReadPointer(unit).value_or(0);
  }
}

void AlarmWatch::Look() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (UnitPresent[unit]) Look(unit);
  }
}

void AlarmWatch::Look(Address unit) {
  const std::optional<int> pointer = ReadPointer(unit);
  if (!pointer) return;
  int& last = LastAlarmPointer_[unit];
  if (last == 0) last = *pointer;
  if (last == *pointer) return;

  const QList<int> places = NewAlarmPlaces(last, *pointer);
  const std::optional<bool> attention = NeedsAttention(unit, places);
  if (!attention) return;  // it didn't answer: the next look begins where this one did
  const QString now = Clock::Today().toString("MM/dd/yyyy hh:mm:ss AP");
  for (const int place : places) AlarmTimeStamps[unit][place] = now;
  DeviceAlarmFlag[unit] = *attention;
  last = *pointer;
}

// Reads as many pages as it takes to find an alarm; without one, the unit's own state counts.
std::optional<bool> AlarmWatch::NeedsAttention(Address unit, const QList<int>& places) {
  int pageRead = -1;
  for (const int place : places) {
    const int page = (FirstPlacePointer - place - LastPlacePointer) / PlacesOnPage;
    if (page != pageRead &&
        Ask(unit, StatusRequest::AskAlarmPage0 + page, &BusEvents::AlarmPageArrived) != page) {
      return std::nullopt;
    }
    pageRead = page;
    if (!IsEvent(AlarmCodes[unit][place])) return true;
  }
  return UnitHasAlarm[unit];
}
