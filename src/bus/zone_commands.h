// Frames for comfort sensors and zone links, and what several windows tell them or ask of them.
//
//   if (const auto sensor = FindZoneDevice(node))
//     download_.Start({ParametersQuestion(*sensor)});
#pragma once

#include "bus/line/send.h"
#include "core/zone_contact.h"

// For SendFrame or a Download. It takes the device's road, and the answer is filed under the device's unit.
Frame FrameFor(const ZoneContact& device, int group, int command, const QByteArray& data = {});

Frame StatusQuestion(const ZoneContact& sensor);
// Every sensor answers this one. Some tell their status only to their zone link.
Frame ParametersQuestion(const ZoneContact& sensor);

Receipt ResetSensor(const Selection& node);  // sends nothing where the node is no comfort sensor

// Asks what the devices behind a unit are, when it isn't known.
void AskZoneVersions(Address unit);
