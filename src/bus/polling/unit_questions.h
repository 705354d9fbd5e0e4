// What a polled unit is asked next: its type, its version, its status, its boards, and its zone devices.
#pragma once

#include <QList>

#include "bus/line/frame.h"

QList<Frame> NextQuestions(Address unit);

// Only the long status tells of zones, and the sweep doesn't ask older controllers for it.
bool IsNeverAskedForZones(Address unit);

void NoteBoardLists();  // from now on
