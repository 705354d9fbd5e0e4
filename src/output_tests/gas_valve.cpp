#include "output_tests/gas_valve.h"

#include "bus/line/send.h"
#include "core/shared_state.h"
#include "output_tests/test_commands.h"
#include "platform/clock.h"

namespace {

constexpr int TimeToAccept = 500, LookAgain = 50;

PerUnit<Clock::AlarmId> watch;
PerUnit<Receipt> release;  // none once the valve is forced again

// The newest word counts: no repetition of an older one may follow it.
Receipt Tell(const Frame& word) {
  Clock::Cancel(std::exchange(watch[word.receiver], 0));
  return SendFrame(High, word);
}

void RepeatUnlessAccepted(Address unit, const Receipt& frame) {
  if (frame.Waits()) MGVTestAcknowledged[unit] = false;  // that was for a frame before it
  if (frame.Dropped() || MGVTestAcknowledged[unit]) return;
  if (frame.Left() && Clock::Milliseconds() >= *frame.LeftAt() + TimeToAccept) {
    Tell(GasValveRelease(unit));
  } else {
    watch[unit] = Clock::After(LookAgain, [unit, frame] { RepeatUnlessAccepted(unit, frame); });
  }
}

}  // namespace

Frame GasValveRelease(Address unit) {
  constexpr int Automatic = 0xFF;
  return CommandFor(unit, GroupUnitTest, UnitTest::TestMGV, {Automatic});
}

Receipt ForceGasValve(Address unit, int percent) {
  release[unit] = {};
  return Tell(CommandFor(unit, GroupUnitTest, UnitTest::TestMGV, {percent}));
}

Receipt ReleaseGasValve(Address unit) {
  const Receipt frame = release[unit] = Tell(GasValveRelease(unit));
  RepeatUnlessAccepted(unit, frame);
  return frame;
}

bool HasAcceptedRelease(Address unit) { return release[unit].Left() && MGVTestAcknowledged[unit]; }
