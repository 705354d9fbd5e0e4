// The description of a simulated network: a text with one line for each device.
//
//   # address  kind  version  options
//   5          TGx   5.01     compressors=4 vav gp
//   12         TCx   4.01     zones=1-8 alarm=87
//
// A part of a line behind a # is a remark.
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
