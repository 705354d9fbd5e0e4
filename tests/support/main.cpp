#include <gtest/gtest.h>

#include <QApplication>
#include <QPointer>

#include "platform/program_font.h"
#include "platform/window.h"

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  ::testing::InitGoogleTest(&argc, argv);
  QApplication application(argc, argv);
  UseProgramFont();
  const int result = RUN_ALL_TESTS();
  // Tests leave windows open, and these don't count as lost memory.
  QList<QPointer<Window>> open;
  for (QWidget* widget : QApplication::topLevelWidgets()) open.append(qobject_cast<Window*>(widget));
  for (const auto& window : open) delete window.data();
  return result;
}
