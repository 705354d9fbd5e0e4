// What several windows tell a controller, or ask of it.
#pragma once

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "core/address.h"

Receipt ResetController(Address unit);

Frame StatusQuestion(Address unit);  // the long or the short one, as the unit knows it
void AskStatus(Address unit);

Frame BlockQuestion(Address unit, int block);  // a building controller's blocks are 0 to 5
