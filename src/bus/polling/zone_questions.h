// What is asked of the zone devices behind a unit, and of the unit while its zones are being looked for.
#pragma once

#include <QList>

#include "bus/line/frame.h"

QList<Frame> ZoneQuestions(Address unit);

// The zone devices of this unit have been asked often enough: nobody need wait for them any longer.
bool ZoneDeviceIsSilent(Address unit);
