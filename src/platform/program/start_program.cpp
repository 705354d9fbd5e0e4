#include "platform/program/start_program.h"

#include <QProcess>

#include "platform/files/program_files.h"

QString ProgramPath(const QString& name) {
#ifdef Q_OS_WIN
  return ProgramFolder() + '/' + name + ".exe";
#else
  return ProgramFolder() + '/' + name;
#endif
}

bool StartProgram(const QString& path) { return QProcess::startDetached(path, {}); }
