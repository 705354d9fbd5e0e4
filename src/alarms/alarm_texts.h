// What an alarm code means and what to do about it, from the files that ship in "AlarmDatabase".
#pragma once

#include <QString>
#include <optional>

struct AlarmText {
  QString problem;
  QString action;
};

// By the type of the device that raised the alarm; nothing for a code that its file doesn't hold. The file is
// read each time, so an edited one counts at once.
std::optional<AlarmText> FindAlarmText(int deviceType, int code);
