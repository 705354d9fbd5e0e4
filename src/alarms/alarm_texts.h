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

// The texts that ship were made up for the simulated network. They stay samples until the user's folder has
// the site's own file for that type of device; a mere copy of the shipped one is none.
bool AlarmTextsAreSamples(int deviceType);

// Stands wherever they are read, a sentence to a line.
inline const QString SampleTextsWarning =
    "These error texts are samples, made up for the simulated network.\n"
    "On a real device, look the code up in the device's own papers.";
