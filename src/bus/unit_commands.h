// What several windows tell a controller, or ask of it.
#pragma once

#include "core/address.h"

void ResetController(Address unit);
void AskStatus(Address unit);
