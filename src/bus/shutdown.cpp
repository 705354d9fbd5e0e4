#include "bus/bus_control.h"
#include "bus/bus_events.h"
#include "bus/connect.h"
#include "bus/polling.h"
#include "bus/send.h"
#include "core/shared_state.h"
#include "platform/clock.h"
#include "platform/program_end.h"
#include "platform/window.h"

namespace {

constexpr const char* Windows[] = {"frmStartUp", "frmKVSWPoll_Log_Tab", "frmKVSWSplash", "frmZVNetwork",
                                   "frmZVDiagnostic"};

}  // namespace

void ShutDownProgram() {
  // The windows that it closes call it again.
  static bool running = false;
  if (std::exchange(running, true)) return;
  emit OnBus().ShutdownBegan();
  ExitRequested = true;  // a master that announces itself now must not lend us the bus again
  ClearQueues();
  SetPolling(false);
  SendBusRelease();
  for (int repetition = 0; repetition < 2; ++repetition) {
    ProcessEvents();
    SendBusRelease();
  }
  ShutdownInProgress = true;
  for (const char* window : Windows) UnloadWindow(window);
  Pause(1);
  EndProgram();
}
