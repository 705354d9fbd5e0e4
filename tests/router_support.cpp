#include "router_support.h"

extern QList<Frame> stubSent;

RouterTest::RouterTest() {}

QStringList RouterTest::Asked() {
  Elapse(3000);
  QStringList asked;
  for (const Frame& frame : std::exchange(stubSent, {})) {
    asked.append(QString("%1 %2/%3 %4")
                     .arg(frame.receiver)
                     .arg(frame.group, 0, 16)
                     .arg(frame.command, 0, 16)
                     .arg(QString(frame.data.toHex()))
                     .trimmed());
  }
  return asked;
}
