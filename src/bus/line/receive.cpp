#include "bus/line/receive.h"

#include "bus/bus_events.h"
#include "bus/line/bus_control.h"
#include "bus/line/frame_log.h"
#include "bus/line/frame_parser.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/router/router.h"
#include "platform/timer.h"

namespace {

// No frame has such a gap in it. Shorter than the pump's period, or the polls' answers would never leave one.
constexpr int SilenceAfterFrame = 400;

FrameParser parser;

void HandleFrame(const Frame& frame) {
  BusTrafficSeen = true;
  HeedMasters(frame);
  LogFrame(frame.Bytes());
  ShowFrame(frame);
  RouteFrame(frame);
  emit OnBus().FrameHeard(frame);
  RestartPump();
}

// One frame at a time. It is out of the parser before it is handled, since its handling may run the event
// loop and bring the next one.
void HandleNextFrame() {
  const std::optional<Frame> frame = parser.Next();
  ShowChecksumErrors(parser.Errors());
  if (!frame) return;
  if (parser.HasBytes()) Clock::After(0, &HandleNextFrame);
  HandleFrame(*frame);
}

Timer silence(SilenceAfterFrame, [] {
  silence.SetEnabled(false);
  parser.BreakOff();
  Clock::After(0, &HandleNextFrame);
});

}  // namespace

void ReceiveBytes(const QByteArray& bytes) {
  parser.Append(bytes);
  silence.Restart();
  ShowIndicator(LineIndicator::Receiving, 2);
  HandleNextFrame();
}

void ForgetReceivedBytes() { parser.Clear(); }
