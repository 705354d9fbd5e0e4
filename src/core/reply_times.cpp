#include "core/reply_times.h"

#include <array>

#include "core/told_by_units.h"
#include "platform/clock.h"

namespace {

ToldBySenders<std::array<std::optional<qint64>, 3>> times;

std::optional<qint64>& Time(Address unit, StoredReply reply) {
  return times[unit][static_cast<size_t>(reply)];
}

}  // namespace

void NoteReplyStored(Address unit, StoredReply reply) { Time(unit, reply) = Clock::SteadySeconds(); }

std::optional<qint64> TimeOfReply(Address unit, StoredReply reply) { return Time(unit, reply); }
