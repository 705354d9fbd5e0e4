// The frames of a rooftop controller's status, one function for each.
#pragma once

#include "core/address.h"
#include "status/states.h"

void ShowCompressors(Screen& screen, Address unit);
void ShowHeating(Screen& screen, Address unit);
void ShowFans(Screen& screen, Address unit);
void ShowSensors(Screen& screen, Address unit);
void ShowReheatValves(Screen& screen, Address unit);
void ShowExhaustFan(Screen& screen, Address unit);
void ShowEconomizer(Screen& screen, Address unit);

// What the Test tab shows likewise. The numbers count from 1.
const State& CompressorState(Address unit, int number);  // of itself, whatever holds the whole unit back
bool MayHaveFan(Address unit, int number);               // it has it, or hasn't told yet which it has
const char* EconomizerState(Address unit);               // empty for the one code that has no name

// Input A24 is set up for an OAC signal; the row of the air quality then shows it instead of the CO2 level.
bool IsA24ForOAC(Address unit);

// By what the economizer judges the outdoor air.
const char* EconomizerMode(Address unit);
