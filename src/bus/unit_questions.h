// What a polled unit is asked next: its type, its version, its status, its boards, and its zone devices.
#pragma once

#include <QList>

#include "bus/frame.h"

QList<Frame> NextQuestions(Address unit);

// The status, and the records of the boards if there are any.
QList<Frame> StatusQuestions(Address unit);

// Only the long status tells of zones, and older controllers don't send it.
bool IsNeverAskedForZones(Address unit);

void ForgetWhatWasAsked();  // at the start of a connection
