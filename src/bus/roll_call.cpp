#include "bus/roll_call.h"

#include <QStringList>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line.h"
#include "bus/polling.h"
#include "bus/send.h"
#include "bus/unit_commands.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int Tries = 3;
constexpr int TimeToAnswer = 3000;  // from when the question has left
constexpr int LongestWaitForBus = 60'000;
constexpr int MostNames = 20;  // that fit on a message line

}  // namespace

RollCall::RollCall() : tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, [this](const Frame& frame) {
    const bool asked = unanswered_ > 0 || receipt_.Left();
    if (IsRunning() && asked && ComesFromReceiver(question_, frame)) End(Answered);
  });
}

void RollCall::Start(const Frame& question) {
  Stop();
  question_ = question;
  unanswered_ = 0;
  outcome_ = NotAsked;
  tryBeganAt_ = Clock::Milliseconds();
  receipt_ = SendFrame(High, question_);
  tick_.Restart();
}

void RollCall::Stop() {
  Withdraw(receipt_);
  tick_.SetEnabled(false);
}

// A question that was dropped from the queue is no try, and none is wasted while silence has a good reason.
void RollCall::OnTick() {
  const qint64 now = Clock::Milliseconds();
  if (!LineIsOpen()) return End(NotAsked);
  if (const std::optional<qint64> leftAt = receipt_.LeftAt()) {
    if (now - *leftAt < TimeToAnswer) return;
    if (++unanswered_ == Tries) return End(Silent);
    receipt_ = {};
    tryBeganAt_ = now;
  }
  if (now - tryBeganAt_ >= LongestWaitForBus) return End(NotAsked);
  if (receipt_.Waits() || OtherMasterActive || IsStarting(question_.receiver)) return;
  receipt_ = SendFrame(High, question_);
}

void RollCall::End(Outcome outcome) {
  outcome_ = outcome;
  Stop();
}

RollCall::Outcome CallDevice(const Frame& question) {
  RollCall call;
  call.Start(question);
  WaitUntil([&] { return !call.IsRunning() || !MayAskDevices(); },
            Tries * (LongestWaitForBus + TimeToAnswer));
  return call.Result();
}

QString Attendance::OfflineText() const {
  if (offline.size() > MostNames) return QString("%1 controllers are offline.").arg(offline.size());
  QStringList numbers;
  for (const Address unit : offline) numbers << QString::number(unit);
  return QString(offline.size() == 1 ? "Controller %1 is offline." : "Controllers %1 are offline.")
      .arg(numbers.join(", "));
}

Attendance CallControllers(const QList<Address>& units) {
  QList<Address> offline;
  for (const Address unit : units) {
    const RollCall::Outcome outcome = CallDevice(StatusQuestion(unit));
    if (outcome == RollCall::NotAsked) return {offline, false};
    if (outcome == RollCall::Silent) offline << unit;
  }
  return {offline};
}
