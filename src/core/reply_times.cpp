#include "core/reply_times.h"

#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

PerSender<std::optional<qint64>> statusTimes, boardTimes;

auto& TimesOf(StoredReply reply) { return reply == StoredReply::Status ? statusTimes : boardTimes; }

}  // namespace

void NoteReplyStored(Address unit, StoredReply reply) { TimesOf(reply)[unit] = Clock::SteadySeconds(); }

void ForgetReplyTimes(Address unit) { statusTimes[unit] = boardTimes[unit] = {}; }

std::optional<qint64> TimeOfReply(Address unit, StoredReply reply) { return TimesOf(reply)[unit]; }
