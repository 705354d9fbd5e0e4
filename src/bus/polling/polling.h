// The sweep over all known units: each tick asks one unit for what isn't known of it yet, or for its news.
#pragma once

#include "bus/polling/polled_units.h"
#include "platform/busy_state.h"

void SetPolling(bool on);  // the poll timer
bool IsPolling();

extern BusyState BusBusy;               // while a window holds the bus, the poll tick sends nothing
inline bool OtherMasterActive = false;  // the same for another master; its grant ends it
inline bool PollingPaused = false;      // the same while too many polls wait in the low queue

// Another master talks.
void InterruptPolling();

// While a window looks at one unit, that one is asked out of its turn and the others less often.
void PollNow(Address unit);  // nothing while the last such poll hasn't left: no faster than the line carries
void PollSlowly(bool slowly);

void SetPollInterval();  // by the units as they were counted last
int SecondsOfSweep();    // what it takes at the present pace, generously, while nobody holds it up

// The start of a connection: nothing is polled yet and nothing known of the zones.
void ClearDisplayArea();
void SetFirstPollInterval(bool overTcp);

// From now on only this unit is polled, whose type is known already.
void PollOnly(Address unit);

// The buttons and check boxes of the polling window.
void AutoPoll();  // all addresses, from now on
void RemoveAddressesWithoutType();
void IdentifyAnew(Address unit);
