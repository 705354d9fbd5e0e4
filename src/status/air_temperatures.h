// The air readings that rooftop controllers and thermostat controls have in common.
#pragma once

#include "core/address.h"
#include "status/cells.h"

void ShowAirTemperatures(Cells& cells, Address unit);  // outdoor, discharge, return
void ShowHumidity(Cells& cells, Address unit);         // its row stays greyed without a sensor
void ShowDamperTravel(Cells& cells, Address unit);
