// What a polled unit is asked next: its type, its version, its status, its boards, and its zone devices.
#pragma once

#include <QList>

#include "bus/line/frame.h"

QList<Frame> NextQuestions(Address unit);

// Only the long status tells of zones, and older controllers don't send it.
bool IsNeverAskedForZones(Address unit);

void NoteBoardLists();  // from now on
