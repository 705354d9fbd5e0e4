// What the Action menu tells a device to do. Each takes the device once, at its start: a wait that follows
// can't turn the command on another one.
#pragma once

#include <functional>

#include "diagnostic/controller_tree.h"
#include "platform/busy_state.h"

using MessageLine = std::function<void(const QString&)>;

// Keeps the window busy while the device starts anew. Only controllers and comfort sensors can be reset.
void ResetDevice(const Selection& device, BusyState& busy, const MessageLine& say);
void ClearDelays(Address unit);
void SwitchHibernation(Address unit, bool on);  // asks first

// One after the other; both ask first.
void ResetAll(const QList<Address>& units, BusyState& busy, const MessageLine& say);
void ClearAllDelays(const QList<Address>& units, BusyState& busy, const MessageLine& say);
