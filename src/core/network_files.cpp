#include "core/network_files.h"

#include "platform/files/program_files.h"

QString PollListFile(const QString& network) {
  return "NetworkDatabase/" + SafeFileName(network) + "_Initial.dat";
}

QString ZoneDescriptionFile(const QString& network) {
  return "NetworkDatabase/" + SafeFileName(network) + "_Description.dat";
}
