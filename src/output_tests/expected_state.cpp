#include "output_tests/expected_state.h"

#include <algorithm>
#include <ranges>

#include "bus/messages.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

bool TellsOf(qint64 answerAt, const Receipt& frame, int timeToObey) {
  return frame.Dropped() || (frame.Left() && answerAt > *frame.LeftAt() + timeToObey);
}

bool IsStoredStatus(const Frame& heard) {
  constexpr int MarkedByte = 25;
  const bool isLong = heard.command == StatusRequest::Status && heard.data.size() == StatusKnown;
  const bool isShort = heard.command == StatusRequest::ShortStatus && heard.data.size() == ShortStatusKnown;
  return heard.group == GroupStatusRequest && (isLong || isShort) &&
         ByteAt(heard.data, MarkedByte) == GetUnitByte(heard.sender, MarkedByte);
}

void ExpectedState::Note(const StatusBit& point, bool on, const Receipt& frame, int timeToObey) {
  for (Command& earlier : commands_)
    if (earlier.IsFor(point)) earlier.timeToObey = TimeToObey;  // this one counts now
  commands_.append({point, on, frame, timeToObey});
}

void ExpectedState::OnStatus() {
  commands_.removeIf([this](const Command& command) {
    const int time = command.point(unit) == command.on ? TimeToObey : command.timeToObey;
    return TellsOf(Clock::Milliseconds(), command.frame, time);
  });
}

bool ExpectedState::MayBe(const StatusBit& point, bool on) const {
  return point(unit) == on || std::ranges::any_of(commands_, [&](const Command& command) {
           return command.IsFor(point) && command.on == on;
         });
}

bool ExpectedState::WillBeOn(const StatusBit& point) const {
  for (const Command& command : commands_ | std::views::reverse) {
    if (command.IsFor(point)) return command.on;
  }
  return point(unit);
}
