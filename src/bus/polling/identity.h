// Whether a unit is still the one that it was. Boards are exchanged, and the tool's cable is moved, so a unit
// that answers again after it was offline is asked anew for its type and version.
#pragma once

#include <QList>

#include "bus/line/frame.h"

// It has told its type and version, and nothing has cast doubt on them since: its parameter blocks can be
// asked for.
bool IsIdentityKnown(Address unit);

// With its next polls, until it has told both; a version only where it has told one before.
void AskAnewWhoItIs(Address unit);
QList<Frame> IdentityQuestions(Address unit);  // those that are open
bool HasSaidWhoItIs(Address unit);             // none is

// For the router: the first comes before all else that is done with a unit's frame, the second stores a reply
// of StoreStatusReply. Nothing is kept of a device that has gone.
void NoteHeard(Address unit);
void StoreReplyOf(Address unit, const QByteArray& reply);
