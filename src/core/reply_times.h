// When a unit last told what the tables hold of it. By the PC's date and time, which go on while it sleeps.
#pragma once

#include <QtGlobal>
#include <optional>

#include "core/address.h"

enum class StoredReply { Status, BoardRecords };

void NoteReplyStored(Address unit, StoredReply reply);
std::optional<qint64> TimeOfReply(Address unit, StoredReply reply);  // seconds since the epoch
