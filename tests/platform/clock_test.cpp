// The one clock: timers, waits that nest, the end of the program, and windows that close under a handler.
#include "platform/clock.h"

#include <QTest>

#include "platform/program/program_end.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "tests/support/support.h"

using ClockTest = ToolTest;

TEST_F(ClockTest, AnHourOfTicksTakesNoTimeAndMissesNone) {
  int ticks = 0;
  Timer timer(500, [&] { ++ticks; });
  timer.SetEnabled(true);
  Elapse(3'600'000);
  EXPECT_EQ(ticks, 7200);
}

TEST_F(ClockTest, EnablingARunningTimerKeepsItsPeriodAndAnIntervalStartsItAnew) {
  QList<qint64> times;
  const qint64 start = Clock::Milliseconds();
  Timer timer(1000, [&] { times.append(Clock::Milliseconds() - start); });
  timer.SetEnabled(true);
  Elapse(600);
  timer.SetEnabled(true);
  Elapse(600);
  timer.SetInterval(1000);
  Elapse(1000);
  EXPECT_EQ(times, (QList<qint64>{1000, 2200}));
}

TEST_F(ClockTest, AHandlerThatWaitsIsNotEnteredAgainAndTheMissedTickComesAfterIt) {
  int depth = 0, deepest = 0, ticks = 0, others = 0;
  Timer other(100, [&] { ++others; });
  other.SetEnabled(true);
  Timer timer(200, [&] {
    deepest = std::max(deepest, ++depth);
    if (++ticks == 1) WaitMilliseconds(900);
    --depth;
  });
  timer.SetEnabled(true);
  Elapse(1100);
  EXPECT_EQ(deepest, 1);
  EXPECT_EQ(ticks, 2) << "one tick for all that fell due during the wait";
  EXPECT_GE(others, 10) << "other timers go on during the wait";
}

TEST_F(ClockTest, WaitsNestAndEndAtTheirOwnTime) {
  qint64 outerEnd = 0, innerEnd = 0;
  const qint64 start = Clock::Milliseconds();
  Clock::After(100, [&] {
    WaitMilliseconds(1000);
    innerEnd = Clock::Milliseconds() - start;
  });
  WaitHalfSecond();
  outerEnd = Clock::Milliseconds() - start;
  EXPECT_EQ(innerEnd, 1100);
  EXPECT_EQ(outerEnd, 1100) << "an outer wait can't return before an inner one";
}

TEST_F(ClockTest, TheProgramEndsFromInsideAWaitAndRunsNoMoreHandlers) {
  bool laterRan = false;
  Clock::After(200, [&] { laterRan = true; });
  Clock::After(100, [] { EndProgram(); });
  ExpectProgramEnd([&] { EXPECT_FALSE(laterRan); });
  WaitSeconds(1);
  FAIL() << "the program goes on";
}

namespace {

class Closable : public Window {
 public:
  Closable() : Window("frmClosable") {}
  bool refuses = false;
  int loads = 0, unloads = 0;

  void WaitInHandler() {
    WaitHalfSecond();
    ++loads;  // touches the window after it was closed
  }

 protected:
  void OnLoad() override { ++loads; }
  bool OnUnload() override {
    ++unloads;
    Unload();  // as a window does that calls the end of the program, which unloads it
    return !refuses;
  }
};

}  // namespace

TEST_F(ClockTest, AWindowClosedDuringItsOwnHandlerLivesUntilTheHandlerIsOver) {
  QPointer<Closable> window = new Closable;
  window->Present();
  Clock::After(100, [&] { window->close(); });
  Clock::After(0, [&] { window->WaitInHandler(); });
  Elapse(450);
  ASSERT_TRUE(window);
  EXPECT_FALSE(window->IsLoaded());
  Elapse(200);
  EXPECT_FALSE(window);
}

TEST_F(ClockTest, AWindowCanRefuseToCloseAndLoadsOnce) {
  Closable* window = new Closable;
  window->Load();
  window->Present();
  EXPECT_EQ(window->loads, 1);
  window->refuses = true;
  EXPECT_FALSE(window->close());
  EXPECT_TRUE(window->isVisible());
  EXPECT_EQ(FindWindow("frmClosable"), window);
  window->refuses = false;
  EXPECT_TRUE(window->Unload());
  EXPECT_EQ(window->unloads, 2);
  EXPECT_EQ(FindWindow("frmClosable"), nullptr);
}

// The same on the clock that users have.
TEST(RealClock, KeepsTheTimeOfWaitsAndTimersAndTheWindowOfAHandler) {
  int ticks = 0;
  Timer timer(20, [&] { ++ticks; });
  timer.SetEnabled(true);
  const qint64 start = Clock::Milliseconds();
  WaitMilliseconds(200);
  EXPECT_GE(Clock::Milliseconds() - start, 200);
  EXPECT_GE(ticks, 2);
  EXPECT_LE(ticks, 10);

  QPointer<Closable> window = new Closable;
  window->Present();
  bool handled = false;
  Clock::After(0, [&] {
    window->Unload();
    for (int i = 0; i < 5; ++i) ProcessEvents();
    EXPECT_TRUE(window) << "deleted under its own handler";
    handled = true;
  });
  EXPECT_TRUE(QTest::qWaitFor([&] { return handled && !window; }, 5000));
}
