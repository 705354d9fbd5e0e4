#include "platform/program/program_version.h"

QString ProgramVersion() {
  const QString version = ZV_VERSION;
  return version.section('.', 0, 1) + ".0" + version.section('.', 2);
}
