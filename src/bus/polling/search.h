// Finds the one device on the line when the user doesn't connect to a network: its address isn't known, so
// one after another is asked.
#pragma once

// A single unit at the addresses 1 to 31. Until it is found nobody can be polled; then only this one is.
inline bool SingleUnitSearchPending = false;
void SearchSingleUnit();  // a search that is under way goes on where it is

// A comfort sensor that hangs on the line alone.
void SearchSingleSensor();

void StopSearching();
