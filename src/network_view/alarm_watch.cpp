#include "network_view/alarm_watch.h"

#include <algorithm>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/reply_times.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

constexpr int LongestLook = 5000;  // then the polls get the line

// Events that every unit has now and then.
bool IsEvent(int code) {
  constexpr int Events[] = {0, 1, 40, 41, 80, 82, 95, 127};
  return std::find(std::begin(Events), std::end(Events), code) != std::end(Events);
}

bool IsWatched(Address unit) { return UnitPresent[unit] && IsControllerType(GetDeviceType(unit)); }

// The answer of the unit that was asked, and of no other; nothing when it doesn't come.
std::optional<Frame> Ask(Address unit, int command) {
  constexpr int Patience = 5000;
  // Who doesn't answer polls would only be waited for.
  if (OtherMasterActive || HasFallenSilent(unit)) return std::nullopt;
  const Frame question{unit, GroupStatusRequest, command};
  std::optional<Frame> answer;
  const auto connection = QObject::connect(&OnBus(), &BusEvents::FrameHeard, [&](const Frame& heard) {
    if (IsAnswer(question, heard)) answer = heard;
  });
  SendFrame(High, question);
  WaitUntil([&] { return answer.has_value(); }, Patience);
  QObject::disconnect(connection);
  return answer;
}

}  // namespace

QList<int> NewAlarmPlaces(int earlierPointer, int pointer) {
  QList<int> places;
  for (int next = earlierPointer; next != pointer;) {
    places.prepend(AlarmPlaceOf(next));
    next = next == LastAlarmPlacePointer ? FirstAlarmPlacePointer : next - 1;
  }
  return places;
}

AlarmWatch::AlarmWatch() {
  connect(&OnBus(), &BusEvents::AlarmsCleared, this, [this](Address unit) { rings_[unit].read = Outdated; });
  connect(&OnBus(), &BusEvents::StatusArrived, this, [this](Address unit) {
    if (rings_[unit].read == Outdated) rings_[unit].read = Unknown;
  });
}

std::optional<int> AlarmWatch::ReadPointer(Address unit) {
  if (!HasShortStatus(unit)) return ReadAlarmPointer(GetAlarmPointer(unit));
  const auto answer = Ask(unit, StatusRequest::AskAlarmPointer);
  return answer ? ReadAlarmPointer(ByteAt(answer->data, 0)) : std::nullopt;
}

void AlarmWatch::Look() {
  const qint64 end = Clock::Milliseconds() + LongestLook;
  for (int looks = 0; looks < LastUnit && Clock::Milliseconds() < end; ++looks) {
    lastUnit_ = lastUnit_ == LastUnit ? FirstUnit : lastUnit_ + 1;
    if (IsWatched(lastUnit_)) Look(lastUnit_);
  }
}

void AlarmWatch::Look(Address unit) {
  const std::optional<int> pointer = ReadPointer(unit);
  Ring& ring = rings_[unit];
  if (!pointer || ring.read == Outdated) return;
  if (ring.read == Unknown) ring = {*pointer, *pointer};
  if (ring.seen != *pointer) NoteNew(unit, *pointer);
  if (ring.read == *pointer) return;

  const int earlier = ring.read;
  const std::optional<bool> attention = NeedsAttention(unit, NewAlarmPlaces(earlier, *pointer));
  // When it didn't answer, the next look begins where this one did.
  if (!attention || ring.read != earlier) return;
  const bool isAcknowledged = ring.isMarked && !DeviceAlarmFlag[unit];
  DeviceAlarmFlag[unit] = *attention && !isAcknowledged;
  ring.read = *pointer;
}

// The pages may take long, or never come.
void AlarmWatch::NoteNew(Address unit, int pointer) {
  Ring& ring = rings_[unit];
  const QString now = Clock::Today().toString("MM/dd/yyyy hh:mm:ss AP");
  for (const int place : NewAlarmPlaces(ring.seen, pointer)) AlarmTimeStamps[unit][place] = now;
  ring.seen = pointer;
  ring.isMarked = UnitHasAlarm[unit];
  DeviceAlarmFlag[unit] |= ring.isMarked;
}

// Reads as many pages as it takes to find an alarm; without one, the unit's own state counts, or the mark
// that stands where it doesn't tell its state.
std::optional<bool> AlarmWatch::NeedsAttention(Address unit, const QList<int>& places) {
  int pageRead = -1;
  for (const int place : places) {
    const int page = AlarmPageOf(place);
    if (page != pageRead && !Ask(unit, StatusRequest::AskAlarmPage0 + page)) return std::nullopt;
    pageRead = page;
    if (!IsEvent(AlarmCodes[unit][place])) return true;
  }
  if (!TimeOfReply(unit, StoredReply::LongStatus)) return DeviceAlarmFlag[unit];
  // A pointer that was asked for is newer than the last status.
  if (HasShortStatus(unit) && !Ask(unit, StatusRequest::AskStatus)) return std::nullopt;
  return UnitHasAlarm[unit];
}
