// Which frames only ask for something, and what answers them.
#pragma once

#include <optional>

#include "bus/messages.h"

// Whether the frame only asks for something. What is no question changes a device, and must not be dropped
// from a queue in favour of a newer question. A relayed frame is what its inner frame is.
bool IsQuestion(const Frame& frame);

// Whether the one frame answers the question that the other one asked.
bool IsAnswer(const Frame& question, const Frame& answer);

// Whether the one frame comes from the device that the other one was meant for, and on the same road.
bool ComesFromReceiver(const Frame& sent, const Frame& heard);

// Whether the device refuses this program something about its parameters. What it refuses another master is
// no answer.
bool IsRefusalBy(Address device, const Frame& heard);

// The number of the parameter block that a device has sent, by which it is asked for. Nothing when it doesn't
// belong to such a device, or when the device hasn't told the version by which it counts.
std::optional<int> BlockNumberIn(const Frame& reply);
