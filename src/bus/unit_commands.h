// What several windows tell a controller, or ask of it.
#pragma once

#include "bus/receipt.h"
#include "core/address.h"

Receipt ResetController(Address unit);
void AskStatus(Address unit);
