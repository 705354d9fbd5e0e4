// The description of a simulated network: a text with one line for each device.
//
//   # address  kind  version  options
//   5          TGx   5.01     compressors=4 vav gp
//   12         TCx   4.01     zones=1-8 alarm=87
//
// What stands behind a # is a remark. Kinds: TGx, TCx, THx (gas, electric, heat pump), NTC (thermostat
// control), BC (building controller), CS (a comfort sensor, at 97 to 127), Master (another master, at 129 to
// 255; at 176 it is a network controller). The options are listed in the .cpp file.
#pragma once

#include <QList>
#include <QMap>
#include <QString>

#include "core/address.h"

struct DeviceDescription {
  Address address = 0;
  QString kind;
  QString version;
  QMap<QString, QString> options;

  bool Has(const QString& option) const { return options.contains(option); }
  int Number(const QString& option, int otherwise) const;
  QList<int> Numbers(const QString& option) const;  // "1-4,7" are five numbers
};

struct NetworkDescription {
  QList<DeviceDescription> devices;
  QString error;  // names the line; empty when all is well
};

NetworkDescription ParseNetwork(const QString& text);
