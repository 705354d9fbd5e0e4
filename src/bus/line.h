// The line to the bus while the program is connected, whatever kind of link it goes over.
#pragma once

#include <functional>

#include "bus/connect.h"

inline bool OwnDeviceIDSet = false;  // nothing is sent before the first connect

struct LineEvents {
  std::function<void()> opened;
  std::function<void(int number, const QString& description)> failed;  // it couldn't be opened
};
void OpenLine(const ConnectionChoice& choice, const LineEvents& events);
void CloseLine();

bool LineIsOpen();  // or being opened
void WriteToLine(const QByteArray& bytes);
void FlushLine();  // drops what has arrived or waits to leave
QString LineStatusText();

// It was open and isn't any more, though this program didn't close it.
bool LineWasLost();
