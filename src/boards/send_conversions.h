// Changed conversions go to their controller when the tab is left. Those that can't get there are said.
#pragma once

#include <QByteArray>

#include "ui/device_panel.h"

// Waits until they have left, unless the program ends or the link is lost.
void SendGPConversions(Address unit, const QByteArray& data, Departure why);

void SayConversionsNotSent(Address unit);
