// Changed conversions go to their controller when the tab is left. Those that can't get there are said.
#pragma once

#include <QByteArray>

#include "orva/values/orva_device.h"
#include "ui/device_panel.h"

// Asks the controller who it is, and waits until they have left, unless the program ends or the link is lost.
void SendGPConversions(const OrvaDevice& owner, const QByteArray& data, Departure why);

void SayConversionsNotSent(Address unit);
