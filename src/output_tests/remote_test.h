// Units in remote test: which of them this program put there, and what each did before. A unit that is left
// in test heats and cools nobody.
#pragma once

#include "core/address.h"

// Before the unit is told to begin its test. A second call changes nothing, since the unit then reports the
// test as its mode.
void RememberModeBeforeTest(Address unit);

// Back to the mode before. Does nothing for a unit that wasn't put into test here.
void EndTest(Address unit);
void EndAllTests();

// Resets the units that are in test although nobody here tests them: another program has left them so.
void ResetForgottenTests();
