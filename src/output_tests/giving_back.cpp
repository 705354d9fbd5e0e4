#include "output_tests/giving_back.h"

#include <algorithm>
#include <list>
#include <tuple>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/questions.h"
#include "core/unit_tables.h"
#include "output_tests/expected_state.h"
#include "platform/clock.h"
#include "platform/timer.h"

namespace {

constexpr int MostTimes = 3;
constexpr int TimeInQueue = 4000, TimeToAnswer = 3000;

struct Test : TestedDevice {
  int timesTold = 0;       // that it is over; 0 while it goes on
  Receipt told = {};       // the last of these frames
  bool lacksMode = false;  // by its last answer
};
std::list<Test> tests;
int silentTurns = 0;  // of the questions as the program ends

// By its device: a controller that tells its version late is asked by another command from then on.
Test* Find(const Frame& question) {
  const auto device = [](const Frame& frame) { return std::tie(frame.receiver, frame.data, frame.forUnit); };
  const auto test = std::ranges::find_if(
      tests, [&](const Test& each) { return device(each.question) == device(question); });
  return test == tests.end() ? nullptr : &*test;
}

// Without a line it stays as it is, for the box that names its device.
void GiveBack(Test& test) {
  if (!LineIsOpen()) return;
  ++test.timesTold;
  test.told = test.giveBack();
  SendFrame(High, test.question);
  // Once more when it had its time: on a large site the next poll may be minutes away.
  Clock::After(TimeInQueue + TimeToChangeMode, [question = test.question] {
    if (Find(question)) SendFrame(High, question);
  });
}

QString StillInTest(const QStringList& names, const QString& advice) {
  return "These devices may still be in test:\n\n" + names.join('\n') + "\n\n" + advice;
}

// By an answer that has just come. One without a name is remembered as long as it takes nothing back, so that
// it isn't told for ever.
bool IsOver(Test& test) {
  const std::optional<bool> isBack = test.hasItBack();
  const auto isLaterThan = [&](int time) { return TellsOf(Clock::Milliseconds(), test.told, time); };
  // A device that can't tell, and answers late, may have been away when it was told.
  const bool hasChanged = std::exchange(test.lacksMode, isBack == false);  // so it has heard the end
  if (isBack.value_or(hasChanged || !isLaterThan(TimeToAnswer) || test.timesTold == MostTimes)) return true;
  const bool hadTime = !isBack || isLaterThan(TimeToChangeMode);
  const bool someoneElseMayBeThere = test.controller && !HasSaidWhoItIs(test.controller);
  if (!hadTime || someoneElseMayBeThere) return false;
  if (test.timesTold < MostTimes) return GiveBack(test), false;
  if (test.name.isEmpty()) return false;
  SayLeftUndone(StillInTest({test.name}, "They have not taken the end of the test. Check them."), "Test");
  return true;
}

void OnFrame(const Frame& heard) {
  std::erase_if(tests, [&](Test& test) {
    // A controller's polls may ask for the long status, and the test for the short one.
    const bool isStatus =
        heard.sender == test.controller && heard.data.size() == StatusKnown && IsStoredStatus(heard);
    const bool mayTell =
        test.timesTold > 0 && !test.told.Waits() && (isStatus || IsAnswer(test.question, heard));
    if (mayTell) silentTurns = 0;
    return mayTell && (heard.group != GroupStatusRequest || IsStoredStatus(heard)) && IsOver(test);
  });
}

// Asks each second, until nobody answers any more. At most as long as it takes to repeat what was lost.
void AwaitLastAnswers() {
  constexpr int MostSilentTurns = 4, LongestWait = 2 * TimeToChangeMode;
  silentTurns = 0;
  const auto ask = [] {
    QList<Frame> questions;
    for (const Test& test : tests) questions << IdentityQuestions(test.controller) << test.question;
    if (std::ranges::any_of(questions, std::bind_front(&IsWaiting, High))) return;
    ++silentTurns;
    for (const Frame& question : questions) SendFrame(High, question);
  };
  Timer turn(1000, ask);
  turn.SetEnabled(true);
  ask();
  WaitUntil([] { return tests.empty() || silentTurns > MostSilentTurns || !MayAskDevices(); }, LongestWait);
}

QString DevicesLeftInTest() {
  std::erase_if(tests, [](const Test& test) { return test.name.isEmpty(); });
  if (MayAskDevices()) AwaitLastAnswers();
  QStringList names;
  for (const Test& test : std::exchange(tests, {})) names << test.name;
  if (names.isEmpty()) return {};
  return StillInTest(names, "They could not be told that the test is over. Connect again and check them.");
}

Test& Note(const TestedDevice& device) {
  [[maybe_unused]] static const bool once = [] {
    QObject::connect(&OnBus(), &BusEvents::FrameHeard, &OnFrame);
    QObject::connect(&OnBus(), &BusEvents::UnitIdentified, [](Address unit, Identified news) {
      if (news == Identified::Replaced)
        std::erase_if(tests, [unit](const Test& test) { return test.controller == unit; });
    });
    return true;
  }();
  AskAtEnd(&DevicesLeftInTest);
  Test* known = Find(device.question);
  return known ? *known : tests.emplace_back(device);
}

}  // namespace

bool BeginTest(const TestedDevice& device) {
  const bool isNew = !IsTested(device.question);
  Test& test = Note(device);
  if (isNew) test = {device};
  test.question = device.question;  // which a version that was told late has changed
  test.timesTold = 0;
  test.lacksMode = false;
  return isNew;
}

bool IsTested(const Frame& question) {
  const Test* test = Find(question);
  return test && !test->name.isEmpty();
}

void EndTest(const TestedDevice& device) {
  Test& test = Note(device);
  if (test.timesTold == 0) GiveBack(test);
}

void EndAllTests() {
  for (Test& test : tests)
    if (test.timesTold == 0) GiveBack(test);
}
