#include <QApplication>
#include <QIcon>

#include "bus/connect.h"
#include "platform/end_request.h"
#include "zv/start.h"

int main(int argc, char** argv) {
  QApplication application(argc, argv);
  QApplication::setWindowIcon(QIcon(":/zv.png"));
  QApplication::setDesktopFileName("zv");
  if (!StartTool()) return 0;
  OnEndRequested(&ShutDownProgram);
  return QApplication::exec();
}
