// The frames of a rooftop controller's status, one function for each.
#pragma once

#include "core/address.h"
#include "status/cells.h"

void ShowCompressors(Cells& cells, Address unit);
void ShowHeating(Cells& cells, Address unit);
void ShowFans(Cells& cells, Address unit);
void ShowSensors(Cells& cells, Address unit);
void ShowReheatValves(Cells& cells, Address unit);
void ShowExhaustFan(Cells& cells, Address unit);
void ShowEconomizer(Cells& cells, Address unit);

// The boards that a type names, by its low bits.
enum OptionBoard { CompressorBoard1 = 1, CompressorBoard2 = 2, HeatBoard = 4, EconomizerBoard = 8 };
bool HasBoard(int type, OptionBoard board);

// Input A24 is set up for an OAC signal; the fourth sensor row then shows that one instead of the CO2 level.
bool IsA24ForOAC(Address unit);
