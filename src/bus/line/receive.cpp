#include "bus/line/receive.h"

#include "bus/line/bus_control.h"
#include "bus/line/frame_log.h"
#include "bus/line/frame_parser.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/router/router.h"
#include "platform/clock.h"

namespace {

// A modem may let the rest of a frame wait longer than that. But what begins like a frame is no such rest: it
// would fill up one that has lost its end, whose checksum then fits now and then.
constexpr int LongestGap = 400;

FrameParser parser;
qint64 lastArrival = 0;

void HandleFrame(const Frame& frame) {
  BusTrafficSeen = true;
  HeedMasters(frame);
  LogFrame(frame.Bytes());
  ShowFrame(frame);
  RouteFrame(frame);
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

}  // namespace

void ReceiveBytes(const QByteArray& bytes) {
  const qint64 now = Clock::Milliseconds(), gap = now - std::exchange(lastArrival, now);
  const bool beginsAnew = bytes == "\xAA" || bytes.startsWith("\xAA\x55");
  if (gap >= LongestGap && beginsAnew) parser.GiveUpUnfinished();
  parser.Append(bytes);
  ShowIndicator(LineIndicator::Receiving, 2);
  HandleNextFrame();
}

void ForgetReceivedBytes() { parser.Clear(); }
