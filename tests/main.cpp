#include <gtest/gtest.h>

#include <QApplication>

#include "platform/program_font.h"

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  ::testing::InitGoogleTest(&argc, argv);
  QApplication application(argc, argv);
  UseProgramFont();
  return RUN_ALL_TESTS();
}
