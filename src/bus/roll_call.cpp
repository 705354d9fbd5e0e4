#include "bus/roll_call.h"

#include <QStringList>
#include <algorithm>
#include <map>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "bus/unit_commands.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int Tries = 3;
constexpr int TimeToAnswer = 3000;  // from when the question has left
constexpr int LongestWaitForBus = 60'000;
constexpr int AtOnce = 20;     // of the hundred frames that the queue holds
constexpr int MostNames = 20;  // that fit on a message line

void WaitForEnd(const std::function<bool()>& haveEnded) {
  WaitUntil([&] { return haveEnded() || !MayAskDevices(); }, Tries * (LongestWaitForBus + TimeToAnswer));
}

}  // namespace

RollCall::RollCall() : tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, &RollCall::OnFrame);
}

void RollCall::Start(const Frame& question) {
  toIdentify_ = 0;
  Ask(question);
}

void RollCall::AskWhoItIs(Address unit) {
  toIdentify_ = unit;
  AskAnewWhoItIs(unit);
  Ask(IdentityQuestions(unit).first());
}

void RollCall::Ask(const Frame& question) {
  Stop();
  question_ = question;
  unanswered_ = 0;
  isThere_ = false;
  outcome_ = NotAsked;
  tryBeganAt_ = Clock::Milliseconds();
  receipt_ = SendFrame(High, question_);
  tick_.Restart();
}

void RollCall::OnFrame(const Frame& frame) {
  const bool asked = unanswered_ > 0 || receipt_.Left();
  if (!IsRunning() || !asked || !ComesFromReceiver(question_, frame)) return;
  if (!toIdentify_) {
    isThere_ = true;
    if (IsAnswer(question_, frame)) End(Answered);
    return;
  }
  const QList<Frame> open = IdentityQuestions(toIdentify_);
  if (open.isEmpty()) return End(Answered);
  if (!open.contains(question_)) Ask(open.first());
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
    if (++unanswered_ == Tries) return End(isThere_ ? Answered : Silent);
    receipt_ = {};
    tryBeganAt_ = now;
  }
  if (now - tryBeganAt_ >= LongestWaitForBus) return End(NotAsked);
  if (receipt_.Waits() || OtherMasterActive) return;
  receipt_ = SendFrame(High, question_);
}

void RollCall::End(Outcome outcome) {
  outcome_ = outcome;
  Stop();
}

RollCall::Outcome CallDevice(const Frame& question) {
  RollCall call;
  call.Start(question);
  WaitForEnd([&] { return !call.IsRunning(); });
  return call.Result();
}

RollCall::Outcome AskWhoItIs(Address unit) {
  RollCall call;
  call.AskWhoItIs(unit);
  WaitForEnd([&] { return !call.IsRunning(); });
  return call.Result();
}

QString Attendance::OfflineText() const {
  if (offline.size() > MostNames) return QString("%1 controllers are offline.").arg(offline.size());
  QStringList numbers;
  for (const Address unit : offline) numbers << QString::number(unit);
  return QString(offline.size() == 1 ? "Controller %1 is offline." : "Controllers %1 are offline.")
      .arg(numbers.join(", "));
}

// One by one, the silent ones of a large site would keep the user waiting for a quarter of an hour.
Attendance CallControllers(const QList<Address>& units) {
  Attendance attendance;
  for (qsizetype first = 0; first < units.size() && attendance.allAsked; first += AtOnce) {
    std::map<Address, RollCall> calls;
    for (const Address unit : units.mid(first, AtOnce)) calls[unit].Start(StatusQuestion(unit));
    WaitForEnd([&] {
      return std::ranges::none_of(calls, [](const auto& call) { return call.second.IsRunning(); });
    });
    for (const auto& [unit, call] : calls) {
      if (call.Result() == RollCall::Silent) attendance.offline << unit;
      attendance.allAsked &= call.Result() != RollCall::NotAsked;
    }
  }
  return attendance;
}
