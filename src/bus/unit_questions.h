// What a polled unit is asked next: its type, its version, its status, its boards, and its zone devices.
#pragma once

#include <QList>

#include "bus/frame.h"

// How far the search for the zones of a unit has got: ZoneDeviceKind when the unit relays, ZoneDeviceFlag
// when a network controller is asked.
enum ZoneSearchState { ZonesUnknown = 100, ZonesKnown = 101, ZonesPolled = 102 };

QList<Frame> NextQuestions(Address unit);

// The status, and the records of the boards if there are any.
QList<Frame> StatusQuestions(Address unit);

void ForgetWhatWasAsked();  // at the start of a connection
