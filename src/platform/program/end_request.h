// The system asks the program to end: by a terminating signal, or because the desktop's session is over.
#pragma once

#include <functional>

// The handler runs from the event loop, also from that of a wait or a message box. Nothing else ends the
// program from then on, not the closing of its last window either.
void OnEndRequested(std::function<void()> end);

// The one wait that still works when the desktop has gone before the program. No time on a simulated clock.
void SleepWithoutEvents(int milliseconds);
