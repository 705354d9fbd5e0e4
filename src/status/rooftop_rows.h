// The frames of a rooftop controller's status, one function for each.
#pragma once

#include "core/address.h"
#include "status/screen.h"

void ShowCompressors(Screen& screen, Address unit);
void ShowHeating(Screen& screen, Address unit);
void ShowFans(Screen& screen, Address unit);
void ShowSensors(Screen& screen, Address unit);
void ShowReheatValves(Screen& screen, Address unit);
void ShowExhaustFan(Screen& screen, Address unit);
void ShowEconomizer(Screen& screen, Address unit);

// The boards that a type names, by its low bits.
enum OptionBoard { CompressorBoard1 = 1, CompressorBoard2 = 2, HeatBoard = 4, EconomizerBoard = 8 };
bool HasBoard(int type, OptionBoard board);

// Input A24 is set up for an OAC signal; the fourth sensor row then shows that one instead of the CO2 level.
bool IsA24ForOAC(Address unit);
