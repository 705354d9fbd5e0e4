// The air readings that rooftop controllers and thermostat controls have in common.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

void ShowAirTemperatures(Screen& screen, Address unit);  // outdoor, discharge, return
void ShowHumidity(Screen& screen, Address unit);         // its row stays greyed without a sensor
void ShowDamperTravel(Screen& screen, Address unit);
