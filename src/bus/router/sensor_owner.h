// Whose comfort sensor or zone link it is: their answers don't name the unit. The units z, z + 31 and z + 62
// give their own sensors one and the same address, and behind a network controller the zones of all units
// share the bus.
#pragma once

#include "bus/line/frame.h"

// SendFrame tells all that it sends; only what goes straight to such a device is of interest here.
void RememberZoneQuestion(const Frame& question);
void ForgetZoneQuestions();

// Whom an answer belongs to. The status goes to a unit that has the sensor, anything else to the unit for
// which it was asked.
Address UnitOfSensorStatus(Address sensor);
Address UnitOfSensorData(Address sensor);
Address UnitOfZoneLink();  // whose parameters or state a network controller tells
