#include "bus/send.h"

#include "bus/bus_events.h"
#include "bus/connect.h"
#include "bus/frame_log.h"
#include "bus/line.h"
#include "bus/sensor_owner.h"
#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/timer.h"

namespace {

constexpr int QueueLimit = 100;
constexpr int PumpPeriod = 500;

struct QueuedFrame : Frame {
  Receipt::Stub stub = {};
};

struct SendQueue {
  const char* overflowText;
  QList<QueuedFrame> frames;
};

SendQueue lowQueue{"Low Message queue overflow. All messages in the queue will be deleted", {}};
SendQueue highQueue{"High Message queue overflow. All messages in the queue will be deleted.", {}};

SendQueue& QueueOf(Priority priority) { return priority == High ? highQueue : lowQueue; }

void TellLowQueueLevel() { emit OnBus().QueueLevelChanged(WaitingFrames(Low)); }

void OnPumpTick() {
  ReportLostLine();
  if (!LineIsOpen()) {
    ClearQueues();
    return;
  }
  const Priority priority = highQueue.frames.isEmpty() ? Low : High;
  SendQueue& queue = QueueOf(priority);
  if (queue.frames.isEmpty()) return;
  const QueuedFrame frame = queue.frames.takeFirst();
  const QByteArray bytes = frame.Bytes();
  WriteToLine(bytes);
  frame.stub.Stamp();
  LogFrame(bytes);
  RestartPump();
  if (priority == Low) TellLowQueueLevel();
}

Timer pump(PumpPeriod, &OnPumpTick);

void DropQuestions(Priority priority) { QueueOf(priority).frames.removeIf(&IsQuestion); }

}  // namespace

Receipt SendFrame(Priority priority, const Frame& frame) {
  if (!OwnDeviceIDSet) {
    PostMessageBox("Device ID not Set. ", "Message Processing", MessageIcon::Error);
    return {};
  }
  if (frame.data.size() > Frame::MaximumData) return {};
  SendQueue& queue = QueueOf(priority);
  if (queue.frames.size() < QueueLimit) {
    queue.frames.append({frame});
    return queue.frames.last().stub.Counterpart();
  }
  queue.frames.clear();
  if (priority == Low) TellLowQueueLevel();
  PostMessageBox(queue.overflowText, "Error Message", MessageIcon::Error);
  return {};
}

Receipt SendBusMessage(Priority priority, Address receiver, int group, int command, const QByteArray& data) {
  const Frame frame{receiver, group, command, OwnAddress, data};
  RememberSensorQuestion(frame, SelectedAddress);  // windows ask for the unit that they show
  return SendFrame(priority, frame);
}

Receipt SendThroughUnit(Priority priority, Address unit, Address receiver, int group, int command,
                        const QByteArray& data) {
  return SendFrame(priority, ThroughUnit(unit, {receiver, group, command, OwnAddress, data}));
}

void DropHighQuestions() { DropQuestions(High); }

void DropLowQuestions() {
  DropQuestions(Low);
  TellLowQueueLevel();
}

void Withdraw(Priority priority, const Frame& question) {
  if (IsQuestion(question)) QueueOf(priority).frames.removeOne(question);
}

void ClearQueues() {
  highQueue.frames.clear();
  if (lowQueue.frames.isEmpty()) return;
  lowQueue.frames.clear();
  TellLowQueueLevel();
}

void SendHibernateCommand(Address unit, bool on) {
  DropHighQuestions();
  SendBusMessage(High, unit, GroupUnitCommand, on ? UnitCommand::Hibernate : UnitCommand::EndHibernation);
}

void SendIdentifyRequest(Address address) {
  SendBusMessage(Low, address, GroupBusControl, BusControl::AskIdentity);
}

void SendAtOnce(const Frame& frame) {
  WriteToLine(frame.Bytes());
  RestartPump();
}

void SetPump(bool on) { pump.SetEnabled(on); }
void RestartPump() { pump.Restart(); }

int WaitingFrames(Priority priority) { return static_cast<int>(QueueOf(priority).frames.size()); }

bool IsWaiting(Priority priority, const Frame& frame) { return QueueOf(priority).frames.contains(frame); }

bool CommandsAreWaiting() {
  return !std::all_of(highQueue.frames.cbegin(), highQueue.frames.cend(), &IsQuestion);
}
