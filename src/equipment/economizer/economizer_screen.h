// What the Economizer Detail tab says of a unit.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

// Before version 5.00 the details come in an answer of their own; from then on the status holds them.
enum class EconomizerSource { DetailReply, Status };
EconomizerSource EconomizerSourceOf(Address unit);

// What hasn't come yet stays empty.
Screen EconomizerScreen(Address unit, EconomizerSource source);
