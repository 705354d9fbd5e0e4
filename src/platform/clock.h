// The program's one clock: "now", timers and waits all come from it, so that a test can replace it.
#pragma once

#include <QDateTime>
#include <functional>

class Clock {
 public:
  using Task = std::function<void()>;
  using AlarmId = quint64;

  static qint64 Milliseconds();  // steady, from an arbitrary start
  static QDateTime Today();      // the date and time to show and to store
  // Seconds since the epoch as a stopwatch counts them: setting the PC's clock doesn't move them, and unlike
  // Milliseconds they go on while the PC sleeps.
  static qint64 SteadySeconds();

  // Runs the task once, at the given distance from now, from the event loop.
  static AlarmId After(int milliseconds, Task task);
  static void Cancel(AlarmId alarm);

  // For tests: time stands still but inside waits, which jump from one due alarm to the next.
  static void Simulate(const QDateTime& start = QDateTime(QDate(2026, 7, 1), QTime(8, 0)));
  static bool IsSimulated();
  // For tests: somebody sets the PC's clock, or the PC sleeps. No alarm notices either.
  static void SimulateSetting(int secondsForward);
  static void SimulateSleep(int seconds);
  // For tests: what the outermost event loop does in so many milliseconds of simulated time.
  static void Run(int milliseconds);
};

// These run the event loop until their time is over. Any handler may run meanwhile, also one that waits
// itself: whoever waits must ask afterwards whether what it was doing is still current.
void WaitMilliseconds(int milliseconds);
void WaitHalfSecond();
void WaitSeconds(double seconds);
void Pause(int seconds);

// Waits until the condition holds; false when the time is over first.
bool WaitUntil(const std::function<bool()>& condition, int milliseconds);

// Handles what is waiting in the event loop, without a wait.
void ProcessEvents();

// True while no handler is on the stack: not inside a wait, nor a message box, nor a menu.
bool IsOutermostEventLoop();
