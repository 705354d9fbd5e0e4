#include "bus/polling/polling.h"

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/polling/discovery.h"
#include "bus/polling/search.h"
#include "bus/polling/status_questions.h"
#include "bus/polling/unit_questions.h"
#include "bus/router/follow_up.h"
#include "bus/router/sensor_owner.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/timer.h"

namespace {

constexpr int PauseAbove = 75;  // frames waiting in the low queue
constexpr int ResumeBelow = 50;
constexpr int BetweenQuestions = 500;  // to one unit
constexpr int UntilQueueMoves = 100;
constexpr int SlowInterval = 10'000;

Address resumeAt = FirstUnit;
int pollInterval = 500;
bool slowly = false;
qint64 nextPoll = 0;  // so that a poller that is often interrupted gets on all the same
bool overTcp = false;
bool autoPoll = false;

QList<Frame> questions;      // left to ask of the unit that was polled last
Frame lastQuestion;          // only one of the polls waits in the queue, where they would pile up
Receipt endOfPollOutOfTurn;  // and only one of these

void OnTick();
Timer pollTimer(pollInterval, &OnTick);

void PollIn(int milliseconds) {
  nextPoll = Clock::Milliseconds() + milliseconds;
  pollTimer.SetInterval(milliseconds);
}

int IntervalNow() { return slowly ? SlowInterval : pollInterval; }

void SetInterval(int milliseconds) {
  pollInterval = milliseconds;
  PollIn(IntervalNow());
}

// A poll can only stay unanswered if it asks the unit itself: what it passes on, another device answers. One
// that is starting misses it for a good reason. The count goes up to 254, so that a unit which is silent for
// days doesn't look new.
void ExpectAnswer(Address unit, const QList<Frame>& poll) {
  const bool asksUnit = std::any_of(poll.begin(), poll.end(), [&](const Frame& q) {
    return q.receiver == unit && q.group != GroupNetworkService;
  });
  quint8& count = UnitStatusTable[unit][NoResponseRow];
  if (asksUnit && count < 254 && !IsStarting(unit)) ++count;
}

void ReloadPollList() {
  questions.clear();
  DropLowQuestions();
  PollingPaused = false;
  if (autoPoll) {
    PollEverybody();
  } else if (!SingleControllerMode) {
    LoadPollList();
  }
  ClearUnitTable();
}

void PollUnit(Address unit) {
  const bool known = GetDeviceType(unit) != 0;
  NotePolledDataLevel(unit, known ? GetDataLevel(unit) : NothingKnown);
  UnitPresent[unit] = known;
  CountPoll(unit);
  questions = NextQuestions(unit);
  ExpectAnswer(unit, questions);
}

// The sweep goes up the addresses and ends with a tick that asks nobody.
void PollNextUnit() {
  for (Address unit = resumeAt; unit <= LastUnit; ++unit) {
    if (!IsDueForPoll(unit)) continue;
    resumeAt = unit == LastUnit ? FirstUnit : unit + 1;
    PollUnit(unit);
    return;
  }
  if (resumeAt == FirstUnit && !AnyAnswerIsAwaited()) ReloadPollList();  // nobody is left to be polled
  resumeAt = FirstUnit;
}

// An address gets two chances to say who it is.
bool WasLastChance(const Frame& question) {
  const Address unit = question.receiver;
  return IsUnitAddress(unit) && GetDeviceType(unit) == 0 && GetNoResponseCount(unit) >= 2;
}

// The one before has left.
void AskNextQuestion() {
  const Frame asked = std::exchange(lastQuestion, {});
  if (WasLastChance(asked)) AwaitLastAnswer(asked.receiver);
  if (questions.isEmpty()) PollNextUnit();
  GiveUpSilentAddresses();  // only now, so that the search sees an empty list before it is read anew
  if (questions.isEmpty()) return;
  lastQuestion = questions.takeFirst();
  SendFrame(Low, lastQuestion);
}

void OnTick() {
  SetPolling(false);
  if (ShutdownInProgress) return;
  if (!NetworkEstablished) WatchDiscovery();
  if (SingleUnitSearchPending) {
    SearchSingleUnit();
    return;
  }
  if (BusBusy || OtherMasterActive || PollingPaused) return;
  if (IsWaiting(Low, lastQuestion)) {
    PollIn(UntilQueueMoves);
  } else {
    AskNextQuestion();
    PollIn(questions.isEmpty() ? IntervalNow() : BetweenQuestions);
  }
  SetPolling(true);
}

void OnQueueLevel(int waiting) {
  if (waiting > PauseAbove && !PollingPaused) {
    SetPolling(false);
    PollingPaused = true;
    ShowPollingButton(false);
    ShowIndicator(LineIndicator::Polling, 1);
  } else if (waiting < ResumeBelow && PollingPaused) {
    PollingPaused = false;
    SetPolling(true);
    ShowPollingButton(true);
  }
}

}  // namespace

BusyState BusBusy([] { SetPolling(!BusBusy && LineIsOpen()); });

void SetPolling(bool on) {
  if (on && !IsPolling()) {
    const qint64 left = nextPoll - Clock::Milliseconds();
    pollTimer.SetInterval(static_cast<int>(std::max<qint64>(left, UntilQueueMoves)));
  }
  pollTimer.SetEnabled(on);
}
bool IsPolling() { return pollTimer.Enabled(); }

void PollNow(Address unit) {
  if (OtherMasterActive || endOfPollOutOfTurn.Waits()) return;
  QList<Frame> poll = NextQuestions(unit);
  // The sweep leaves the status out while it looks for the unit's zones, and asks older units for the short
  // one, which tells no alarm. Whoever looks at the unit needs it all.
  if (IsVersionKnown(unit)) {
    for (const Frame& question : StatusQuestions(unit))
      if (!poll.contains(question)) poll.append(question);
  }
  ExpectAnswer(unit, poll);
  for (const Frame& question : poll) endOfPollOutOfTurn = SendFrame(Low, question);
}

void PollSlowly(bool slow) {
  slowly = slow;
  PollIn(IntervalNow());
}

void SetPollInterval() { SetInterval(PolledUnitCount() == 1 ? 5000 : overTcp ? 1000 : 500); }

int SecondsOfSweep() {
  constexpr int UsualQuestions = 4;
  int ticks = 1;  // the last one asks nobody
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) ticks += IsPolled(unit);
  return ticks * (IntervalNow() + UsualQuestions * BetweenQuestions) / 1000;
}

void SetFirstPollInterval(bool tcp) {
  overTcp = tcp;
  SetInterval(overTcp ? 750 : 500);
}

void InterruptPolling() {
  OtherMasterActive = true;
  SetPolling(false);
}

void ClearDisplayArea() {
  [[maybe_unused]] static const auto once =
      QObject::connect(&OnBus(), &BusEvents::QueueLevelChanged, &OnQueueLevel);
  SetPolling(false);
  PollNobody();
  CountPolledUnits();  // the last connection may have counted its single unit
  questions.clear();
  resumeAt = FirstUnit;
  autoPoll = false;
  ExpectSoundPollList();
  NoteBoardLists();
  ForgetZoneQuestions();
  WatchUnit(0);
}

void PollOnly(Address unit) {
  const int type = GetDeviceType(unit);
  DropLowQuestions();
  ClearUnitTable();
  PollNobody();
  SetPolled(unit, true);
  StoreStatusReply(unit, QByteArray(1, static_cast<char>(type)));
  CountPolledUnits();
  SetFirstPollInterval(overTcp);
  SetPolling(true);
}

void AutoPoll() {
  autoPoll = true;
  CountPolledUnits();
  ReloadPollList();
  SetPolling(true);
}

void RemoveAddressesWithoutType() {
  DropLowQuestions();
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (GetDeviceType(unit) == 0) SetPolled(unit, false);
    if (!IsPolled(unit)) UnitStatusTable[unit][DataLevelRow] = NothingKnown;
  }
  CountPolledUnits();
  SetPollInterval();
  SetPolling(true);
}

void IdentifyAnew(Address unit) {
  ClearUnitIdentity(unit);
  UnitStatusTable[unit][NoResponseRow] = 0;
  NotePolledDataLevel(unit, NothingKnown);
}
