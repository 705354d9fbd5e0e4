// Makes the PDF of one manual: manual_maker <text.md> <alarm folder> <manual.pdf> <dependencies.d>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QGuiApplication>
#include <QLoggingCategory>
#include <cstdio>

#include "manual_pages.h"
#include "manual_text.h"

namespace {

int Fail(const QString& message) {
  std::fprintf(stderr, "manual_maker: %s\n", qPrintable(message));
  return 1;
}

// What the PDF was made from, for the build.
bool WriteDependencies(const QString& path, const QString& pdf, const QStringList& files) {
  QString text = pdf + ':';
  for (QString file : files) text += " \\\n  " + file.replace(' ', "\\ ");
  QFile out(path);
  return out.open(QIODevice::WriteOnly) && out.write(text.toUtf8() + '\n') > 0;
}

}  // namespace

int main(int argc, char** argv) {
  if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
  QLoggingCategory::setFilterRules("default.warning=false");  // Qt grumbles where a build has no desktop
  QGuiApplication application(argc, argv);
  const QStringList arguments = application.arguments();
  if (arguments.size() != 5) return Fail("usage: manual_maker TEXT ALARM_FOLDER PDF DEPENDENCY_FILE");

  const QString& pdf = arguments[3];
  const ManualText text = ReadManual(arguments[1], arguments[2]);
  if (!text.error.isEmpty()) return Fail(arguments[1] + ": " + text.error);
  QDir().mkpath(QFileInfo(pdf).path());
  const QString error = WriteManual(text.markdown, QFileInfo(arguments[1]).path(), pdf);
  if (!error.isEmpty()) return Fail(arguments[1] + ": " + error);
  return WriteDependencies(arguments[4], pdf, text.readFiles) ? 0 : Fail("cannot write " + arguments[4]);
}
