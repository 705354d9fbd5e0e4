#include "bus/polling.h"

#include "bus/bus_events.h"
#include "bus/discovery.h"
#include "bus/line_display.h"
#include "bus/poll_list.h"
#include "bus/search.h"
#include "bus/send.h"
#include "bus/unit_questions.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/message_box.h"
#include "platform/timer.h"

bool BusBusy = false;
bool OtherMasterActive = false;
bool PollingPaused = false;

namespace {

constexpr int PauseAbove = 75;  // frames waiting in the low queue
constexpr int ResumeBelow = 50;
constexpr int Unpolled = -1;

struct PolledUnit {
  bool polled = false;
  int dataLevel = Unpolled;
};

PerUnit<PolledUnit> polledUnits;
Address resumeAt = FirstUnit;
int countedUnits = 0;
int pollInterval = 500;
bool overTcp = false;
bool autoPoll = false;
bool damageReported = false;

void OnTick();

Timer& PollTimer() {
  static Timer& timer = *new Timer(pollInterval, &OnTick);
  return timer;
}

void SetInterval(int milliseconds) {
  pollInterval = milliseconds;
  PollTimer().SetInterval(milliseconds);
}

// Up to 254, so that a unit which is silent for days doesn't look new.
void CountNoResponse(Address unit) {
  quint8& count = UnitStatusTable[unit][NoResponseRow];
  if (count < 254) ++count;
}

void CountPolledUnits() {
  countedUnits = static_cast<int>(std::count_if(polledUnits.begin(), polledUnits.end(),
                                                [](const PolledUnit& unit) { return unit.polled; }));
}

void LoadPollList() {
  const std::optional<PollList> list = ReadPollList(NetworkName, PollAsNewNetwork);
  polledUnits = {};
  if (list) {
    for (const Address unit : list->units) SetPolled(unit, true);
  } else if (!std::exchange(damageReported, true)) {
    PostMessageBox(
        "The list of units to poll is damaged or missing. Please reconnect to poll as a new network.");
  }
}

void ReloadPollList() {
  DropLowQuestions();
  PollingPaused = false;
  if (autoPoll) {
    for (PolledUnit& unit : polledUnits) unit.polled = true;
  } else if (!SingleControllerMode) {
    LoadPollList();
  }
  ClearUnitTable();
}

// The blocks of 31 addresses behind the first are given up when their first address has no unit.
void DropEmptyBlock(Address polled) {
  for (const Address first : {FirstUnit + UnitsInBlock, FirstUnit + 2 * UnitsInBlock}) {
    if (polled != first + 2 || GetDeviceType(first) != 0) continue;
    for (Address unit = first; unit < first + UnitsInBlock; ++unit) SetPolled(unit, false);
  }
}

// How many questions were asked.
int PollUnit(Address unit) {
  const int unanswered = GetNoResponseCount(unit);
  const bool known = GetDeviceType(unit) != 0;
  polledUnits[unit].dataLevel = known ? GetDataLevel(unit) : NothingKnown;
  UnitPresent[unit] = known;
  CountNoResponse(unit);
  if (!known) {
    DropEmptyBlock(unit);
    if (unanswered >= 1) SetPolled(unit, false);
  }
  const QList<Frame> questions = NextQuestions(unit);
  for (const Frame& question : questions) SendFrame(Low, question);
  return static_cast<int>(questions.size());
}

// The sweep goes up the addresses and ends with a tick that asks nobody.
int PollNextUnit() {
  for (Address unit = resumeAt; unit <= LastUnit; ++unit) {
    if (!IsPolled(unit)) continue;
    resumeAt = unit == LastUnit ? FirstUnit : unit + 1;
    return PollUnit(unit);
  }
  if (resumeAt == FirstUnit) ReloadPollList();
  resumeAt = FirstUnit;
  return 0;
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
  // The line takes one question every half second, so a unit with more of them holds back the next one.
  const int questions = PollNextUnit();
  PollTimer().SetInterval(pollInterval + 500 * std::max(0, questions - 1));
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

void SetPolling(bool on) { PollTimer().SetEnabled(on); }
bool IsPolling() { return PollTimer().Enabled(); }

bool IsPolled(Address unit) { return polledUnits[unit].polled; }
void SetPolled(Address unit, bool polled) { polledUnits[unit].polled = polled; }
int PolledUnitCount() { return countedUnits; }
int PolledDataLevel(Address unit) { return polledUnits[unit].dataLevel; }

void SetPollInterval() { SetInterval(countedUnits == 1 ? 5000 : overTcp ? 1000 : 500); }

void SetFirstPollInterval(bool tcp) {
  overTcp = tcp;
  SetInterval(overTcp ? 750 : 500);
}

void ClearDisplayArea() {
  static const auto throttle = QObject::connect(&OnBus(), &BusEvents::QueueLevelChanged, &OnQueueLevel);
  Q_UNUSED(throttle);
  SetPolling(false);
  polledUnits = {};
  resumeAt = FirstUnit;
  autoPoll = damageReported = false;
  ForgetWhatWasAsked();
  ZonePolled = {};
  ZoneReplyValues = {};
  std::fill(ZoneDeviceKind.begin(), ZoneDeviceKind.end(), ZonesUnknown);
  std::fill(ZoneDeviceFlag.begin(), ZoneDeviceFlag.end(), ZonesUnknown);
}

void PollOnly(Address unit) {
  const int type = GetDeviceType(unit);
  DropLowQuestions();
  ClearUnitTable();
  polledUnits = {};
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
    if (GetDeviceType(unit) == 0) polledUnits[unit] = {};
    if (!IsPolled(unit)) UnitStatusTable[unit][DataLevelRow] = NothingKnown;
  }
  CountPolledUnits();
  SetPollInterval();
  SetPolling(true);
}

void IdentifyAnew(Address unit) {
  ClearUnitIdentity(unit);
  UnitStatusTable[unit][NoResponseRow] = 0;
  polledUnits[unit].dataLevel = NothingKnown;
}
