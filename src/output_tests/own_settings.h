// What a rooftop or thermostat controller had before its test, and gets back.
#pragma once

#include <optional>

#include "bus/line/receipt.h"
#include "core/address.h"

// It is told one of the test's modes. What its last status says before the first one is what it gets back. A
// mode that it takes meanwhile stays: from the user, from its master or after a power cut.
void NoteTestMode(Address unit, int mode, const Receipt& told);
void NoteStatusInTest(Address unit);
void NoteHibernation(Address unit, bool on, const Receipt& told);  // by the user
void NoteGasValveForced(Address unit);

std::optional<int> OwnRHSetpoint(Address unit);    // the byte; nothing where the unit doesn't tell it
Receipt GiveBackThermostatSettings(Address unit);  // RH set point and gas valve, also while the test goes on

// In remote test mode although this program doesn't test it: another one has left it so, and nobody knows
// what it had.
bool IsForgottenInTest(Address unit);
void ResetForgottenTests();
