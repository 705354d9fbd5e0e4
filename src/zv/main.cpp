#include <QApplication>
#include <QIcon>

#include "zv/start.h"

int main(int argc, char** argv) {
  QApplication application(argc, argv);
  QApplication::setWindowIcon(QIcon(":/zv.png"));
  QApplication::setDesktopFileName("zv");
  if (!StartTool()) return 0;
  return QApplication::exec();
}
