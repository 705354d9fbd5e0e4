// Connecting and ending: from what the user chose to an open link and the search for devices.
#pragma once

#include "bus/line/line.h"

// Opens the link and starts the search; the outcome comes by BusEvents.
void Connect(const ConnectionChoice& choice);
void Disconnect();  // closes the link, without giving the bus back

// Says so when the line was lost, gives the connection up, and closes the windows that came with it.
void ReportLostLine();

// The orderly end of the program, from any window: closes the windows, lets their last commands leave, gives
// the bus back, names what is left undone, ends the process.
void ShutDownProgram();
// The same for a signal or a logout, which waits for nobody.
void ShutDownUnattended();
