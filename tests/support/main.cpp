#include <QApplication>
#include <QPointer>

#include "platform/program/program_font.h"
#include "platform/window.h"
#include "simulator/simulated_pc.h"
#include "tests/support/expect.h"
#include "tests/support/program_end.h"

// In a build with the checks for bad memory: the search for lost memory otherwise follows what it takes for
// an old C library's notes about a thread, and crashes where a thread's memory happens to lie at a certain
// address.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  ::testing::InitGoogleTest(&argc, argv);
  SimulatedPC pc;
  WatchProgramEnd([&] { pc.home.remove(); });
  OnCriticalMessage([](const QString& text) { ADD_FAILURE() << text.toStdString(); });
  QApplication application(argc, argv);
  UseProgramFont();
  const int result = RUN_ALL_TESTS();
  // Tests leave windows open, and these don't count as lost memory.
  QList<QPointer<Window>> open;
  for (QWidget* widget : QApplication::topLevelWidgets()) open.append(qobject_cast<Window*>(widget));
  for (const auto& window : open) delete window.data();
  return result;
}
