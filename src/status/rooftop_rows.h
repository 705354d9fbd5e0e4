// The frames of a rooftop controller's status, one function for each.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

void ShowCompressors(Screen& screen, Address unit);
void ShowHeating(Screen& screen, Address unit);
void ShowFans(Screen& screen, Address unit);
void ShowSensors(Screen& screen, Address unit);
void ShowReheatValves(Screen& screen, Address unit);
void ShowExhaustFan(Screen& screen, Address unit);
void ShowEconomizer(Screen& screen, Address unit);

// Input A24 is set up for an OAC signal; the fourth sensor row then shows that one instead of the CO2 level.
bool IsA24ForOAC(Address unit);
