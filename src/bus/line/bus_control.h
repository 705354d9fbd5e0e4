// Who may talk: the masters of the bus, and how this program asks for the bus and gives it back.
#pragma once

#include "bus/line/frame.h"

inline Address BusMasterAddress = 0;  // the last that announced itself
inline bool TakeBusPending = false;   // ask at the next announcement
inline bool BusRequestSent = false;   // the grant is awaited
inline bool BusHeld = false;
inline bool ReleasePending = false;  // the master hasn't confirmed yet that it took the bus back
inline bool ExitRequested = false;   // announcements are no longer answered, and the queues send nothing
inline bool BusTrafficSeen = false;  // a good frame has come since this was cleared

// Everything above, at the start of a connection.
void ResetBusControl();

// Looks out for traffic during the next two seconds. A bus that stays silent belongs to whoever wants it.
void WatchBus();
void StopWatchingBus();

// What a frame means for the mastership. Doesn't return when a second PC talks.
void HeedMasters(const Frame& frame);

// The buttons of the polling window.
void TakeBusControl();
void RelinquishBusControl();

// The orderly farewell, then the line is closed. Takes up to four seconds, in which the event loop runs.
void GiveBusBack();

// To all, whoever the master is.
void SendBusRelease();
