// Small services that have no better place.
#pragma once

#include "platform/message_box.h"

// Adds 1 and gives the new value; 255 stays.
inline quint8 IncrementByte(quint8& value) { return value < 255 ? ++value : value; }

inline void DebugMsg(const QString& text) { ShowMessage(text, "DebugMsg"); }
