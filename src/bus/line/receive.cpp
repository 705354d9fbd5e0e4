#include "bus/line/receive.h"

#include "bus/line/bus_control.h"
#include "bus/line/frame_log.h"
#include "bus/line/frame_parser.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/router/router.h"
#include "platform/clock.h"

namespace {

FrameParser parser;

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
  parser.Append(bytes);
  ShowIndicator(LineIndicator::Receiving, 2);
  HandleNextFrame();
}

void ForgetReceivedBytes() { parser.Clear(); }
