// When a unit last told what the tables hold of it.
#pragma once

#include <QtGlobal>
#include <optional>

#include "core/address.h"

enum class StoredReply { Status, BoardRecords };

void NoteReplyStored(Address unit, StoredReply reply);
void ForgetReplyTimes(Address unit);
std::optional<qint64> TimeOfReply(Address unit, StoredReply reply);  // in Clock::SteadySeconds
