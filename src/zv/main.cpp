#include <QApplication>
#include <QIcon>
#include <cstdlib>

#include "bus/line/bus_control.h"
#include "bus/line/connect.h"
#include "bus/line/send.h"
#include "output_tests/giving_back.h"
#include "platform/program/end_request.h"
#include "zv/start.h"

namespace {

// When the display goes away, Qt calls exit() on the spot: no window and no timer works any more. At a
// logout that can come before the signal, or in the middle of the orderly end.
void AbandonBus() {
  EndAllTests();
  SendCommandsWithoutEvents();
  for (int repetition = 0; repetition < 3; ++repetition) SendBusRelease();
  CloseLine();
}

}  // namespace

int main(int argc, char** argv) {
  QApplication application(argc, argv);
  QApplication::setWindowIcon(QIcon(":/zv.png"));
  QApplication::setDesktopFileName("zv");
  if (!StartTool()) return 0;
  OnEndRequested(&ShutDownUnattended);
  std::atexit(&AbandonBus);
  return QApplication::exec();
}
