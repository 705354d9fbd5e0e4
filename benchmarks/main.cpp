// What parts of the tool cost the machine that it runs on. Build them as a release.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QSettings>
#include <QTemporaryDir>

#include "platform/message_box.h"
#include "platform/settings.h"

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QApplication application(argc, argv);
  const QTemporaryDir home;
  QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, home.path() + "/settings");
  WriteSetting("KV/Location", home.path() + "/user/");
  const ScriptedDialogs nobodyIsAsked;
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
