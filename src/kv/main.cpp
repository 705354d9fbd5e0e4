#include <QApplication>
#include <QIcon>

#include "kv/start.h"
#include "platform/program/end_request.h"
#include "platform/program/program_end.h"

int main(int argc, char** argv) {
  QApplication application(argc, argv);
  QApplication::setWindowIcon(QIcon(":/zv.png"));
  QApplication::setDesktopFileName("zv");
  if (!kv::StartLauncher(KV_INTERNAL_NOTICE ? kv::FirstWindow::Notice : kv::FirstWindow::Start)) return 0;
  OnEndRequested(&EndProgram);
  return QApplication::exec();
}
