// Whether a unit is still the one that it was. Boards are exchanged while the power is off, so a unit that
// answers again after it was offline is asked anew for its type and version. Until it has told them, nobody
// knows what its parameter blocks mean.
#pragma once

#include <QList>

#include "bus/line/frame.h"

// It has told its version, and nothing has cast doubt on it since.
bool IsIdentityKnown(Address unit);

// For the router: the first comes before all else that is done with a unit's frame, the second stores a reply
// of StoreStatusReply. Nothing is kept of a device that has gone.
void NoteHeard(Address unit);
void StoreReplyOf(Address unit, const QByteArray& reply);

QList<Frame> IdentityQuestions(Address unit);  // for what is to be told anew
