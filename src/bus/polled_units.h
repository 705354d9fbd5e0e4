// Which addresses the poller goes round.
#pragma once

#include "core/address.h"

bool IsPolled(Address unit);  // the unit's poll flag
void SetPolled(Address unit, bool polled);
void PollNobody();

int PolledUnitCount();  // as it was counted last
void CountPolledUnits();

// The unit's data level when it was polled last; -1 before its first poll.
int PolledDataLevel(Address unit);
void NotePolledDataLevel(Address unit, int level);

// From the file of the connected network. A damaged one polls nobody, and is reported once.
void LoadPollList();
void ExpectSoundPollList();  // the next damaged one is reported again

// The blocks of 31 addresses behind the first one are given up when their first address has no unit. That is
// known when the third is polled.
void DropEmptyBlock(Address polled);
