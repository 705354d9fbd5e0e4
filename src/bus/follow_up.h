// The questions that the router asks by itself, because of what a unit has just said. Only the selected unit
// is asked.
#pragma once

#include <QByteArray>

#include "core/address.h"

void FollowUp(Address unit, int group, int command, const QByteArray& data = {});

// Half a second later, in place of all questions that still wait then. A newer one takes the place of one
// that hasn't been asked yet.
void FollowUpLater(Address unit, int group, int command, const QByteArray& data = {});
