// Long work that must not hold up the bus and the windows.
#pragma once

#include <functional>

// The work runs on a thread of its own, and so must touch no window, no timer and none of the program's
// tables. What comes afterwards runs from the event loop. On the simulated clock the work takes no time.
void WorkAside(std::function<void()> work, std::function<void()> afterwards);
