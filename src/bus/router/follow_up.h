// The questions that the router asks by itself, because of what a unit has just said. Only the selected unit
// is asked.
#pragma once

#include <QByteArray>

#include "core/address.h"

void FollowUp(Address unit, int group, int command, const QByteArray& data = {});
