// The PC on which tests, tour and benchmarks run: its settings and user's folder are made for the occasion,
// and it has no serial port and no printer. Those of the real one are never reached.
#pragma once

#include <QTemporaryDir>
#include <functional>

// One for the process, before the application is made.
struct SimulatedPC {
  SimulatedPC();

  QTemporaryDir home;  // also holds whatever else is temporary
};

// What the program calls critical is a slip of ours, such as a misspelt control. A user's program goes on.
void OnCriticalMessage(std::function<void(const QString&)> fail);
