// Changed conversions go to their controller when the tab is left. Those that can't get there are said.
#pragma once

#include <QByteArray>

#include "orva/values/orva_device.h"
#include "ui/device_panel.h"

// Asks the controller who it is, sends them, and waits until it answers again. When the program ends, that is
// done with all else that is left undone.
void SendGPConversions(const OrvaDevice& owner, const QByteArray& data, Departure why);

void SayConversionsNotSent(Address unit);
