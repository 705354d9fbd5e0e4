// The questions that the router asks by itself, because of what a unit has just said. Only the watched
// unit is asked.
#pragma once

#include <QByteArray>

#include "core/address.h"

void WatchUnit(Address unit);  // the one that was opened last; 0: none was

void FollowUp(Address unit, int group, int command, const QByteArray& data = {});
