// The sweep over all known units. Windows hold it back while they need the bus for themselves.
#pragma once

#include "core/address.h"

void SetPolling(bool on);  // the poll timer
bool IsPolling();

// While a window holds the bus, the poll tick sends nothing. Whoever sets it switches polling on again.
extern bool BusBusy;
extern bool OtherMasterActive;
extern bool PollingPaused;

bool IsPolled(Address unit);  // the unit's poll flag
void SetPolled(Address unit, bool polled);
int PolledUnitCount();
void SetPollInterval();
