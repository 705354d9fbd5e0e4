#include "core/reply_times.h"

#include <map>

#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

std::map<StoredReply, PerSender<std::optional<qint64>>> times;

}  // namespace

void NoteReplyStored(Address unit, StoredReply reply) { times[reply][unit] = Clock::SteadySeconds(); }

void ForgetReplyTimes(Address unit) {
  for (auto& [reply, time] : times) time[unit].reset();
}

std::optional<qint64> TimeOfReply(Address unit, StoredReply reply) { return times[reply][unit]; }
