// Before version 5.00 a unit tells of its economizer only when asked. While the loop runs, that unit is asked
// for the details and for its status in turn, and polling rests.
#pragma once

#include "core/address.h"

void BeginEconomizerLoop(Address unit);
void EndEconomizerLoop();  // nothing more is asked, also not after a late answer; no command is dropped

// For the router: each answer of the loop's unit brings the next question.
void AskEconomizerAfterStatus(Address sender, int group);
void AskStatusAfterEconomizer(Address sender);
