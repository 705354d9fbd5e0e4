#include "bus/line/bus_control.h"

#include "bus/line/connect.h"
#include "bus/line/line.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "platform/timer.h"

namespace {

constexpr int WatchPeriod = 2000;
constexpr int PauseBeforeRequest = 50;
constexpr int ReleasePatience = 3000;
constexpr Address FirstMaster = 97;

// After so long the one who talked has gone without a word. A master that lives announces itself every 5 s.
constexpr int SilenceOfMaster = 15000;

const Frame UnitListQuestion{NetworkController, GroupNetworkService, NetworkService::AskUnitList};
constexpr int MaximumListTries = 3;
int listTries = 0;
bool unitsListed = false;  // by the network controller

void OnWatched();
void OnMasterSilent();
void AskForUnits();
Timer watch(WatchPeriod, &OnWatched);
Timer masterSilence(SilenceOfMaster, &OnMasterSilent);
Timer listPatience(3000, &AskForUnits);

void TakeSilentBus() {
  BusHeld = true;
  TakeBusPending = OtherMasterActive = false;
  ReleaseQuestions();
  if (!BusBusy) SetPolling(true);
}

void OnWatched() {
  watch.SetEnabled(false);
  ShowIndicator(LineIndicator::Activity, 3);
  if (BusTrafficSeen) {
    masterSilence.SetEnabled(true);  // some master talks, and will announce itself
  } else {
    TakeSilentBus();
  }
}

void OnMasterSilent() {
  masterSilence.SetEnabled(false);
  if (LineIsOpen() && !ExitRequested) TakeSilentBus();
}

[[noreturn]] void RefuseSecondPC() {
  CloseLine();
  SetPolling(false);
  ShowMessage("Another PC is connected to the network. Connection refused.", "Zelvo Software");
  ShutDownProgram();
  EndProgram();  // it was being shut down already
}

void MakeWay() {
  InterruptPolling();
  HoldQuestions();
  masterSilence.SetEnabled(true);
}

void AskForBus() {
  if (ExitRequested || !LineIsOpen() || !(NetworkEstablished || TakeBusPending)) return;
  SendAtOnce({BusMasterAddress, GroupBusControl, BusControl::RequestBus});
  if (NetworkEstablished) {
    OtherMasterActive = false;
  } else {
    BusRequestSent = true;
  }
}

// Only a network controller's list tells which units share a zone link. One that was silent at the connect is
// asked for it later.
void AskForMissingList(int mostTries) {
  if (!NetworkControllerMaster || unitsListed || listTries >= mostTries) return;
  ++listTries;
  SendFrame(Low, UnitListQuestion);
}

void OnAnnouncement(Address master) {
  static Clock::AlarmId request = 0;
  BusMasterAddress = master;
  NetworkControllerMaster = master == NetworkController;
  ShowIndicator(LineIndicator::MasterHeard, 3);
  Clock::Cancel(request);
  request = Clock::After(PauseBeforeRequest, &AskForBus);
  // It lends no bus during the search, and may not listen to this yet: the other tries are for later.
  if (BusHeld && !NetworkEstablished) AskForMissingList(1);
}

// A network controller says which units there are, and its answer starts the polling. When none comes, the
// units of the poll list are looked for.
void AskForUnits() {
  listPatience.SetEnabled(false);
  if (IsPolling()) return;
  if (++listTries > MaximumListTries) return SetPolling(true);
  SendFrame(Low, UnitListQuestion);
  listPatience.SetEnabled(true);
}

void BeginSearch() {
  StopWatchingBus();
  ShowIndicator(LineIndicator::Activity, 3);
  BusRequestSent = false;
  BusHeld = true;
  ShowBusButtons(false, true);
  ShowFrame({});
  if (NetworkControllerMaster) {
    listTries = 0;
    AskForUnits();
  } else {
    SetPolling(true);
  }
}

void OnGrant() {
  TakeBusPending = false;
  masterSilence.SetEnabled(false);
  ReleaseQuestions();
  if (ReleasePending) {
    ReleasePending = BusHeld = false;
    ShowBusButtons(true, false);
  } else if (NetworkEstablished) {
    OtherMasterActive = false;
    SetPolling(true);
    AskForMissingList(MaximumListTries);
  } else {
    ShowIndicator(LineIndicator::BusGranted, 3);
    if (BusRequestSent) BeginSearch();
  }
}

}  // namespace

void ResetBusControl() {
  BusMasterAddress = 0;
  NetworkControllerMaster = false;
  TakeBusPending = BusRequestSent = BusHeld = ReleasePending = false;
  ExitRequested = BusTrafficSeen = false;
  OtherMasterActive = PollingPaused = false;
  listTries = 0;
  unitsListed = false;
  StopWatchingBus();
  ShowBusButtons(true, true);
}

void WatchBus() {
  BusTrafficSeen = false;
  watch.Restart();
}

void StopWatchingBus() {
  watch.SetEnabled(false);
  masterSilence.SetEnabled(false);
  listPatience.SetEnabled(false);
}

void HeedMasters(const Frame& frame) {
  if (NetworkEstablished && frame.sender == OwnAddress) RefuseSecondPC();
  if (NetworkEstablished && frame.sender >= FirstOtherMaster) MakeWay();
  // What this program asks is answered also when nobody else is left.
  if (masterSilence.Enabled() && frame.receiver != OwnAddress) masterSilence.Restart();
  if (NetworkControllerMaster && IsAnswer(UnitListQuestion, frame)) unitsListed = true;
  if (frame.group != GroupBusControl) return;
  if (frame.command == BusControl::AskIdentity && frame.receiver == AnnouncementReceiver &&
      frame.sender >= FirstMaster && frame.sender != OwnAddress) {
    OnAnnouncement(frame.sender);
  }
  if (frame.command == BusControl::GrantBus && frame.receiver == OwnAddress &&
      frame.sender == BusMasterAddress) {
    OnGrant();
  }
}

void TakeBusControl() {
  TakeBusPending = true;
  BusRequestSent = ReleasePending = BusHeld = false;
  BusTrafficSeen = true;  // so that the watch doesn't take the bus by itself
  ShowBusButtons(true, false);
}

void RelinquishBusControl() {
  ClearQueues();
  SetPolling(false);
  ShowBusButtons(true, true);
  TakeBusPending = BusRequestSent = BusHeld = false;
  ReleasePending = true;
  SendBusMessage(High, BusMasterAddress, GroupBusControl, BusControl::ReleaseBus);
}

void GiveBusBack() {
  ExitRequested = true;
  ClearQueues();
  SetPolling(false);
  FlushLine();
  if (LineIsOpen() && BusMasterAddress >= FirstMaster) {
    TakeBusPending = BusRequestSent = BusHeld = false;
    ReleasePending = true;
    WaitSeconds(1);
    SendAtOnce({BusMasterAddress, GroupBusControl, BusControl::ReleaseBus});
    WaitUntil([] { return !ReleasePending; }, ReleasePatience);
  }
  CloseLine();
}

void SendBusRelease() {
  WriteToLine(Frame{BroadcastReceiver, GroupBusControl, BusControl::ReleaseBus}.Bytes());
}
