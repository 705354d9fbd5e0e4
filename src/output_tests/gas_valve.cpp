#include "output_tests/gas_valve.h"

#include "bus/line/send.h"
#include "core/shared_state.h"
#include "output_tests/test_commands.h"
#include "platform/clock.h"

namespace {

constexpr int Automatic = 0xFF;
constexpr int TimeToAccept = 500, LookAgain = 50;

PerUnit<Clock::AlarmId> watch;

// The newest word counts: no repetition of an older one may follow it.
Receipt Tell(Address unit, int value) {
  Clock::Cancel(std::exchange(watch[unit], 0));
  return SendFrame(High, CommandFor(unit, GroupUnitTest, UnitTest::TestMGV, {value}));
}

void RepeatUnlessAccepted(Address unit, const Receipt& frame) {
  if (frame.Waits()) MGVTestAcknowledged[unit] = false;  // that was for a frame before it
  if (frame.Dropped() || MGVTestAcknowledged[unit]) return;
  if (frame.Left() && Clock::Milliseconds() >= *frame.LeftAt() + TimeToAccept) {
    Tell(unit, Automatic);
  } else {
    watch[unit] = Clock::After(LookAgain, [unit, frame] { RepeatUnlessAccepted(unit, frame); });
  }
}

}  // namespace

Receipt ForceGasValve(Address unit, int percent) { return Tell(unit, percent); }

Receipt ReleaseGasValve(Address unit) {
  const Receipt frame = Tell(unit, Automatic);
  RepeatUnlessAccepted(unit, frame);
  return frame;
}
