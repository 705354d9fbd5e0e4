#include "bus/line/connect.h"

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line/bus_control.h"
#include "bus/line/frame_log.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/polling/discovery.h"
#include "bus/polling/polling.h"
#include "bus/polling/search.h"
#include "core/forget_devices.h"
#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "platform/timer.h"
#include "platform/window.h"

namespace {

using Target = ConnectionChoice::Target;
using Road = ConnectionChoice::Road;

constexpr int SilenceOfLoneSensor = 3000;

// The windows loaded since then show what the connection brings, and end with it.
WindowMark connectionBegan = 0;

void Fail(const QString& message, const QString& title) {
  Disconnect();
  ShowMessage(message, title);
  emit OnBus().LinkFailed(message);
}

void OnSilenceOver();
Timer silence(SilenceOfLoneSensor, &OnSilenceOver);

// A lone sensor says nothing unasked. Where somebody talks, there is a network.
void OnSilenceOver() {
  silence.SetEnabled(false);
  if (!BusTrafficSeen) {
    SearchSingleSensor();
    return;
  }
  Fail(
      "You are not connected to a standalone Comfort Sensor. If you want to connect to the Korvel Network, "
      "please select \"Korvel Network.\" from the Network Options box",
      "Zelvo");
}

void StopLooking() {
  SetPolling(false);
  StopWatchingBus();
  StopWatchingDiscovery();
  StopSearching();
  silence.SetEnabled(false);
}

void OnOpened() {
  SetPump(true);
  if (SingleSensorMode) {
    BusTrafficSeen = false;
    silence.SetEnabled(true);
  } else {
    TakeBusPending = true;
    ShowIndicator(LineIndicator::Activity, 2);
    WatchBus();
  }
}

void OnSerialFailure() {
  const QString status = LineStatusText();
  Fail(status + (status.startsWith("Busy") ? "\nPlease try to call again later."
                                           : "\nPlease check your connection."),
       "Connection Error");
}

[[noreturn]] void OnTcpFailure(int number, const QString& description) {
  Disconnect();
  const QString reason =
      number == Link::ConnectionRefused
          ? QStringLiteral("The Korvel Network is occupied by another user. Connection refused.")
          : QStringLiteral("%1 (%2)").arg(description).arg(number);
  ShowMessage("TCP/IP Connection Error: " + reason, "Korvel TCP/IP Connection");
  EndProgram();
}

}  // namespace

void Connect(const ConnectionChoice& choice) {
  Disconnect();
  connectionBegan = MarkWindows();
  DeleteFrameLog();
  const bool overTcp = choice.road == Road::Tcp;
  NetworkName = choice.target == Target::Network ? choice.networkName : QString();
  PollAsNewNetwork = choice.checkForNewControllers;
  SingleControllerMode = SingleUnitSearchPending = choice.target == Target::SingleUnit;
  SingleSensorMode = choice.target == Target::SingleSensor;
  NetworkEstablished = false;
  OwnDeviceIDSet = true;
  ResetBusControl();
  ForgetDevices();
  ClearDisplayArea();
  SetFirstPollInterval(overTcp);
  OpenLine(choice, {&OnOpened, [overTcp](int number, const QString& description) {
                      if (overTcp) OnTcpFailure(number, description);
                      OnSerialFailure();
                    }});
}

void Disconnect() {
  CloseLine();
  ClearQueues();
  SetPump(false);
  StopLooking();
}

void ReportLostLine() {
  if (!LineWasLost() || ShutdownInProgress) return;
  const QString message = "You have been disconnected. Please try again.";
  Disconnect();
  ShowMessage(message);
  if (NetworkEstablished) emit OnBus().LinkLost();
  DismissWindows(connectionBegan);  // the program ends with the network view, if that was open
  CollectLeftUndone();
  ShowLeftUndone();
  if (!NetworkEstablished) emit OnBus().LinkFailed(message);
}

void ShutDownProgram() {
  // The windows that it closes call it again.
  if (std::exchange(ShutdownInProgress, true)) return;
  BeginProgramEnd();
  emit OnBus().ShutdownBegan();
  StopLooking();
  // What the windows put back on their devices leaves while the bus is still ours.
  DismissWindows(connectionBegan);
  DropHighQuestions();
  bool commanded = CommandsAreWaiting();
  WaitForCommands();
  CollectLeftUndone();
  commanded |= CommandsAreWaiting();  // a device's last answer may have called for a repetition
  WaitForCommands();

  ExitRequested = true;  // a master that announces itself now must not lend us the bus again
  ClearQueues();
  if (commanded) WaitHalfSecond();  // the last device answers, and would drown the release
  SendBusRelease();
  for (int repetition = 0; repetition < 2; ++repetition) {
    ProcessEvents();
    SendBusRelease();
  }
  DismissWindows();
  if (LineIsOpen()) Pause(1);
  CloseLine();
  ShowLeftUndone();
  EndProgram();
}

void ShutDownUnattended() {
  LeaveAllUnsaid();
  ShutDownProgram();
}
