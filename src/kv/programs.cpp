#include "kv/programs.h"

#include "kv/registry_value.h"
#include "platform/program/program_version.h"
#include "platform/program/start_program.h"
#include "platform/registry/settings.h"

namespace kv {
namespace {

QString RegisteredVersion(const QString& program) {
  const QString key = "Software\\Marrowind\\Korvel Software\\" + program;
  return ReadRegistryValue(HKEY_LOCAL_MACHINE, key, "Version", RegistryText, QString()).toString();
}

}  // namespace

Programs FindPrograms() { return {ProgramPath("ZV"), ReadSetting("KV/QNPExePath").toString()}; }

QString ZVVersion() {
  const QString version = RegisteredVersion("ZV");
  return version.isEmpty() ? "E" + ProgramVersion() : version;
}

QString QNPVersion() { return RegisteredVersion("QNP"); }

QString ShownVersion(const QString& version) {
  constexpr int LongestShown = 10;
  return version.contains('E') ? version.mid(1, LongestShown) : version;
}

}  // namespace kv
