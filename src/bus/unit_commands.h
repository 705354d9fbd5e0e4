// What several windows tell a controller, or ask of it.
#pragma once

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "core/address.h"

// A controller that was reset hears nothing until it has started anew.
inline constexpr int SecondsToStart = 10;

Receipt ResetController(Address unit);
bool IsStarting(Address unit);

Frame StatusQuestion(Address unit);  // the long or the short one, as the unit knows it
void AskStatus(Address unit);
