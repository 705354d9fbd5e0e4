#include "bus/line/send.h"

#include <QSet>
#include <algorithm>
#include <ranges>

#include "bus/bus_events.h"
#include "bus/line/bus_control.h"
#include "bus/line/connect.h"
#include "bus/line/frame_log.h"
#include "bus/line/line.h"
#include "bus/questions.h"
#include "bus/router/sensor_owner.h"
#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/program/end_request.h"
#include "platform/timer.h"

namespace {

constexpr int QueueLimit = 100;
constexpr int PumpPeriod = 500;
constexpr int TimeForCommand = 1000 * SecondsToStart + 5000;

struct QueuedFrame : Frame {
  Receipt::Stub stub = {};
  bool displaced = false;  // a question that another master has kept waiting
  bool held = false;       // and still does
};

struct SendQueue {
  const char* overflowText;
  QList<QueuedFrame> frames;
};

SendQueue lowQueue{"Low Message queue overflow. All messages in the queue will be deleted", {}};
SendQueue highQueue{"High Message queue overflow. All messages in the queue will be deleted.", {}};

SendQueue& QueueOf(Priority priority) { return priority == High ? highQueue : lowQueue; }

void TellLowQueueLevel() { emit OnBus().QueueLevelChanged(WaitingFrames(Low)); }

PerUnit<std::optional<qint64>> lastReset;  // when it left

bool IsReset(const Frame& frame) {
  return frame.group == GroupUnitCommand && frame.command == UnitCommand::Reset;
}

bool WasReset(Address unit, int secondsAgo) {
  return lastReset[unit] && Clock::Milliseconds() - *lastReset[unit] < 1000 * secondsAgo;
}

// A command that goes unheard does so without a word, so it waits a second longer than a question. No
// question overtakes it: the answer would be that of the time before.
bool WouldGoUnheard(const Frame& frame) {
  const bool commanded = std::ranges::any_of(highQueue.frames, [&](const Frame& waiting) {
    return waiting.receiver == frame.receiver && !IsQuestion(waiting);
  });
  return WasReset(frame.receiver, commanded ? SecondsToStart : SecondsToStart - 1);
}

qsizetype WaitingCommands() { return std::ranges::count_if(highQueue.frames, std::not_fn(&IsQuestion)); }

// Its place in the queue; -1 when nothing may leave.
qsizetype NextToLeave(Priority priority) {
  const QList<QueuedFrame>& frames = QueueOf(priority).frames;
  const auto next = std::ranges::find_if(frames, [priority](const QueuedFrame& frame) {
    return !frame.held && !(priority == High && WouldGoUnheard(frame));
  });
  return next == frames.end() ? -1 : next - frames.begin();
}

void OnPumpTick() {
  ReportLostLine();
  if (!LineIsOpen() || ExitRequested) {
    ClearQueues();
    return;
  }
  for (SendQueue* queue : {&highQueue, &lowQueue})
    queue->frames.removeIf([](const QueuedFrame& frame) { return frame.stub.IsGivenUp(); });
  const Priority priority = NextToLeave(High) < 0 ? Low : High;
  const qsizetype next = NextToLeave(priority);
  if (next < 0) return;
  const QueuedFrame frame = QueueOf(priority).frames.takeAt(next);
  const QByteArray bytes = frame.Bytes();
  WriteToLine(bytes);
  frame.stub.Stamp();
  if (IsReset(frame)) lastReset[frame.receiver] = Clock::Milliseconds();
  LogFrame(bytes);
  RestartPump();
  if (priority == Low) TellLowQueueLevel();
}

Timer pump(PumpPeriod, &OnPumpTick);

// Not those with a command for their device behind them: it would change their answer, or have to wait.
void Hold(QList<QueuedFrame>& frames) {
  QSet<Address> commanded;
  for (QueuedFrame& frame : frames | std::views::reverse) {
    if (!IsQuestion(frame)) commanded.insert(frame.receiver);
    if (!commanded.contains(frame.receiver)) frame.displaced = frame.held = true;
  }
}

// What is asked again and again would pile up while the master talks.
void DropHeldRepeats(QList<QueuedFrame>& frames) {
  QList<Frame> seen;
  for (auto frame = frames.begin(); frame != frames.end();) {
    if (frame->held && seen.contains(static_cast<const Frame&>(*frame))) {
      frame = frames.erase(frame);
    } else {
      if (frame->held) seen.append(*frame);
      ++frame;
    }
  }
}

// Nothing overtakes a held question on the way to the same device, and no displaced one overflows the queue.
void MakeWayFor(const Frame& frame, QList<QueuedFrame>& frames) {
  for (QueuedFrame& earlier : frames) {
    if (earlier.receiver == frame.receiver) earlier.held = false;
  }
  if (frames.size() < QueueLimit) return;
  const auto oldest = std::ranges::find(frames, true, &QueuedFrame::displaced);
  if (oldest != frames.end()) frames.erase(oldest);
}

}  // namespace

Receipt SendFrame(Priority priority, const Frame& frame) {
  if (!OwnDeviceIDSet) {
    PostMessageBox("Device ID not Set. ", "Message Processing", MessageIcon::Error);
    return {};
  }
  if (frame.data.size() > Frame::MaximumData) return {};
  SendQueue& queue = QueueOf(priority);
  MakeWayFor(frame, queue.frames);
  if (queue.frames.size() < QueueLimit) {
    RememberZoneQuestion(frame);
    queue.frames.append({frame});
    return queue.frames.last().stub.Counterpart();
  }
  queue.frames.clear();
  if (priority == Low) TellLowQueueLevel();
  PostMessageBox(queue.overflowText, "Error Message", MessageIcon::Error);
  return {};
}

Receipt SendBusMessage(Priority priority, Address receiver, int group, int command, const QByteArray& data) {
  return SendFrame(priority, {receiver, group, command, OwnAddress, data});
}

void HoldQuestions() {
  for (SendQueue* queue : {&highQueue, &lowQueue}) {
    Hold(queue->frames);
    DropHeldRepeats(queue->frames);
  }
  TellLowQueueLevel();
}

void ReleaseQuestions() {
  for (SendQueue* queue : {&highQueue, &lowQueue}) {
    for (QueuedFrame& frame : queue->frames) frame.held = false;
  }
}

void DropHighQuestions() {
  highQueue.frames.removeIf([](const QueuedFrame& frame) { return IsQuestion(frame) && !frame.displaced; });
}

void DropLowQuestions() {
  lowQueue.frames.removeIf(&IsQuestion);
  TellLowQueueLevel();
}

void Withdraw(Priority priority, const Frame& question) {
  if (IsQuestion(question)) QueueOf(priority).frames.removeOne(question);
}

void Withdraw(const Receipt& frame) {
  highQueue.frames.removeIf([&](const QueuedFrame& waiting) { return waiting.stub.Matches(frame); });
}

void ClearQueues() {
  highQueue.frames.clear();
  if (lowQueue.frames.isEmpty()) return;
  lowQueue.frames.clear();
  TellLowQueueLevel();
}

Receipt SendHibernateCommand(Address unit, bool on) {
  DropHighQuestions();
  return SendBusMessage(High, unit, GroupUnitCommand,
                        on ? UnitCommand::Hibernate : UnitCommand::EndHibernation);
}

void SendIdentifyRequest(Address address) {
  SendBusMessage(Low, address, GroupBusControl, BusControl::AskIdentity);
}

void SendAtOnce(const Frame& frame) {
  WriteToLine(frame.Bytes());
  RestartPump();
}

bool IsStarting(Address unit) {
  const auto resets = [unit](const Frame& frame) { return frame.receiver == unit && IsReset(frame); };
  return WasReset(unit, SecondsToStart) || std::ranges::any_of(highQueue.frames, resets);
}

void SetPump(bool on) { pump.SetEnabled(on); }
void RestartPump() { pump.Restart(); }

int WaitingFrames(Priority priority) { return static_cast<int>(QueueOf(priority).frames.size()); }

bool IsWaiting(Priority priority, const Frame& frame) { return QueueOf(priority).frames.contains(frame); }

bool CommandsAreWaiting() { return WaitingCommands() > 0; }

void WaitForCommands() {
  for (qsizetype left = WaitingCommands(); left > 0; --left) {
    if (!WaitUntil([left] { return !LineIsOpen() || WaitingCommands() < left; }, TimeForCommand)) return;
  }
}

void SendCommandsWithoutEvents() {
  if (!LineIsOpen() || !CommandsAreWaiting()) return;
  for (const QueuedFrame& frame : std::exchange(highQueue.frames, {})) {
    if (IsQuestion(frame)) continue;
    SleepWithoutEvents(PumpPeriod);
    WriteToLine(frame.Bytes());
    frame.stub.Stamp();
  }
  SleepWithoutEvents(PumpPeriod);  // the last device answers
}
