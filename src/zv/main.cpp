#include <QApplication>
#include <QIcon>
#include <cstdlib>

#include "bus/bus_control.h"
#include "bus/connect.h"
#include "platform/end_request.h"
#include "zv/start.h"

namespace {

// When the display goes away, Qt calls exit() on the spot: no window and no timer works any more.
void AbandonBus() {
  for (int repetition = 0; repetition < 3; ++repetition) SendBusRelease();
  CloseLine();
}

}  // namespace

int main(int argc, char** argv) {
  QApplication application(argc, argv);
  QApplication::setWindowIcon(QIcon(":/zv.png"));
  QApplication::setDesktopFileName("zv");
  if (!StartTool()) return 0;
  OnEndRequested(&ShutDownProgram);
  std::atexit(&AbandonBus);
  return QApplication::exec();
}
