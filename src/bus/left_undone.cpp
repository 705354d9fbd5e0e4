#include "bus/left_undone.h"

#include <QStringList>
#include <algorithm>
#include <utility>

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/questions.h"
#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "platform/timer.h"

namespace {

constexpr int TimeToAnswer = 1000, LongestLastWait = 18'000;
constexpr int MostSilentTurns = 3;

QStringList unsaid;
QList<QString (*)()> toAsk;
bool nobodyIsThere = false;
bool lastBoxIsOpen = false;

// Else the windows are about to be dismissed, and an open box with them.
bool WorkGoesOn() { return LineIsOpen() && !ProgramIsEnding(); }

}  // namespace

void SayLeftUndone(const QString& text, const QString& title) {
  unsaid << text;
  Clock::After(0, [text, title] {
    if (WorkGoesOn()) ShowMessage(text, title, MessageIcon::Error);
    if (WorkGoesOn()) unsaid.removeOne(text);
  });
}

void AskAtEnd(QString (*whatIsLeft)()) {
  if (!toAsk.contains(whatIsLeft)) toAsk << whatIsLeft;
}

bool MayAskDevices() { return LineIsOpen() && !nobodyIsThere; }

void KeepAsking(const std::function<QList<Frame>(int turn)>& openQuestions) {
  int turn = 0, silentTurns = 0;
  QList<Frame> asked;
  const auto ask = [&] {
    const auto waits = [](const Frame& question) { return IsWaiting(High, question); };
    if (std::ranges::any_of(asked, waits) || ++silentTurns > MostSilentTurns) return;
    asked = openQuestions(turn++);
    for (const Frame& question : asked) SendFrame(High, question);
  };
  QObject listener;
  QObject::connect(&OnBus(), &BusEvents::FrameHeard, &listener, [&](const Frame& heard) {
    if (std::ranges::any_of(asked, [&](const Frame& question) { return IsAnswer(question, heard); }))
      silentTurns = 0;
  });
  ask();
  Timer again(TimeToAnswer, ask);
  again.SetEnabled(true);
  const auto isDone = [&] { return silentTurns > MostSilentTurns || openQuestions(turn).isEmpty(); };
  WaitUntil([&] { return !MayAskDevices() || isDone(); }, LongestLastWait);
}

QString ControllerNames(const QList<Address>& units) {
  QStringList names;
  for (const Address unit : units) names << QString("Controller %1").arg(unit);
  return names.join(", ");
}

void CollectLeftUndone() {
  for (const auto whatIsLeft : std::exchange(toAsk, {})) {
    if (const QString text = whatIsLeft(); !text.isEmpty()) unsaid << text;
  }
}

void ShowLeftUndone() {
  if (unsaid.isEmpty() || nobodyIsThere) return;
  lastBoxIsOpen = true;
  ShowLastWarning(std::exchange(unsaid, {}).join("\n\n"), "Left Undone");
  lastBoxIsOpen = false;
}

void LeaveAllUnsaid() {
  nobodyIsThere = true;
  if (lastBoxIsOpen) EndProgram();
}
