// Which addresses the poller goes round.
#pragma once

#include "core/address.h"

bool IsPolled(Address unit);  // the unit's poll flag
void SetPolled(Address unit, bool polled);
void PollNobody();
void PollEverybody();

int PolledUnitCount();  // as it was counted last
void CountPolledUnits();

// The unit's data level when it was polled last; -1 before its first poll.
int PolledDataLevel(Address unit);
void NotePolledDataLevel(Address unit, int level);

// The sweep has come to the unit more often than a sound one needs to tell all about itself and its zones.
// Nobody waits any longer for what it still owes.
bool HasHadItsPolls(Address unit);
void CountPoll(Address unit);

// From the file of the connected network. A damaged one polls nobody, and is reported once.
void LoadPollList();
void ExpectSoundPollList();  // the next damaged one is reported again

// An address has been asked for the last time who it is. It is given up unless it answers in a moment.
void AwaitLastAnswer(Address unit);
void GiveUpSilentAddresses();  // those whose moment has passed
bool AnyAnswerIsAwaited();

// Whether the sweep asks this address now. In a search, the blocks of 31 addresses behind the first one are
// only tried at their first three, until somebody in the block has answered; they are given up with the
// third. The network's own list is no search: all of it is asked.
bool IsDueForPoll(Address unit);
