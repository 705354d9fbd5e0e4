#include "bus/connect.h"

#include "bus/bus_control.h"
#include "bus/bus_events.h"
#include "bus/discovery.h"
#include "bus/frame_log.h"
#include "bus/line_display.h"
#include "bus/polling.h"
#include "bus/search.h"
#include "bus/send.h"
#include "core/forget_devices.h"
#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/program_end.h"
#include "platform/timer.h"

namespace {

using Target = ConnectionChoice::Target;
using Road = ConnectionChoice::Road;

constexpr int SilenceOfLoneSensor = 3000;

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
  emit OnBus().LinkOpened();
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
  SetPolling(false);
  StopWatchingBus();
  StopWatchingDiscovery();
  StopSearching();
  silence.SetEnabled(false);
}

void ReportLostLine() {
  if (!LineWasLost() || ShutdownInProgress) return;
  const QString message = "You have been disconnected. Please try again.";
  if (!NetworkEstablished) return Fail(message, "ZV");
  Disconnect();
  ShowMessage(message);
  emit OnBus().LinkLost();
}
