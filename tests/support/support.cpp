#include "tests/support/support.h"

#include <QAction>
#include <QDir>
#include <QSettings>
#include <QTest>

#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/registry/settings.h"

ToolTest::ToolTest() {
  QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, home.path() + "/settings");
  WriteSetting("KV/Location", home.path() + "/user/");
  Clock::Simulate();
}

void ToolTest::PutFile(const QString& name, const QString& text) {
  ASSERT_TRUE(WriteTextFile(FileToWrite(name), text));
}

QString ToolTest::FileText(const QString& name) { return ReadTextFile(FileToRead(name)).value_or(QString()); }

void Click(QWidget& control, QPoint place) {
  EXPECT_TRUE(control.isVisible() && control.isEnabled()) << control.objectName().toStdString();
  QTest::mouseClick(&control, Qt::LeftButton, {}, place);
}

void Choose(const QString& window, const QString& action) {
  auto& command = Find<QAction>(window, action);
  EXPECT_TRUE(command.isVisible() && command.isEnabled()) << action.toStdString();
  command.trigger();
}

void Type(QWidget& control, const QString& text) {
  control.setFocus();
  QTest::keyClicks(&control, text);
}
