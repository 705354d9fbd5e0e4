// When a unit last told what the tables hold of it.
#pragma once

#include <QtGlobal>
#include <optional>

#include "core/address.h"

enum class StoredReply {
  Status,      // its first 30 bytes, which also come alone
  LongStatus,  // the bytes behind them
  BoardRecords,
};

void NoteReplyStored(Address unit, StoredReply reply);
std::optional<qint64> TimeOfReply(Address unit, StoredReply reply);  // in Clock::SteadySeconds
