#include <QApplication>
#include <QPointer>

#include "platform/program_font.h"
#include "platform/window.h"
#include "tests/support/expect.h"
#include "tests/support/program_end.h"

namespace {

// What the program calls critical is a slip of ours, such as a misspelt control. A user's program goes on.
void OnQtMessage(QtMsgType type, const QMessageLogContext&, const QString& text) {
  if (type == QtCriticalMsg) {
    ADD_FAILURE() << text.toStdString();
  } else if (!text.startsWith("This plugin does not support")) {  // no screen raises or moves a window
    std::fprintf(stderr, "%s\n", qPrintable(text));
  }
}

}  // namespace

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  ::testing::InitGoogleTest(&argc, argv);
  WatchProgramEnd();
  qInstallMessageHandler(&OnQtMessage);
  QApplication application(argc, argv);
  UseProgramFont();
  const int result = RUN_ALL_TESTS();
  // Tests leave windows open, and these don't count as lost memory.
  QList<QPointer<Window>> open;
  for (QWidget* widget : QApplication::topLevelWidgets()) open.append(qobject_cast<Window*>(widget));
  for (const auto& window : open) delete window.data();
  return result;
}
