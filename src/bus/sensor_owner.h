// Whose comfort sensor it is: the units z, z + 31 and z + 62 give their own sensors one and the same address,
// and a sensor's answer doesn't name the unit.
#pragma once

#include "core/address.h"

// To be told with each question that goes to a sensor and not through a unit.
void RememberSensorQuestion(Address sensor, int command, Address unit);

// Whom an answer belongs to. The status goes to a unit that has a sensor of its own on the bus, anything else
// to the unit for which it was asked.
Address UnitOfSensorStatus(Address sensor);
Address UnitOfSensorData(Address sensor);
