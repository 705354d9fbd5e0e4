#include "simulator/shipped_networks.h"

#include <QFile>

QString ShippedNetworkFile(const QString& name) { return SIMULATOR_FOLDER + name + ".network"; }

QString ShippedNetwork(const QString& name) {
  QFile file(ShippedNetworkFile(name));
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}
