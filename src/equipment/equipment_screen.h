// What the Equipment Configuration tab says of a unit, from that unit's own stored bytes.
#pragma once

#include "core/address.h"
#include "ui/screen.h"

// The staging buttons stay grey until the unit has answered all that it was asked on this visit.
enum class Reading { Unfinished, Complete };

Screen EquipmentScreen(Address unit, Reading reading = Reading::Complete);

// The parameter blocks that the screen reads, in the order in which they are asked for.
QList<int> EquipmentBlocks(Address unit);

bool MayLackBlock6(Address unit);    // its software is so old; the control mode is then empty
bool IsEquipmentRead(Address unit);  // nothing else is missing
