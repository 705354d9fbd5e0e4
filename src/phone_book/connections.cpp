#include "phone_book/connections.h"

#include "core/serial_ports.h"
#include "phone_book/phone_book.h"
#include "platform/settings.h"

QStringList SerialPortNames() {
  QStringList names;
  for (const SerialPortInfo& port : GetSerialPorts()) names.append(port.Port);
  return names;
}

QStringList ConnectionNames() {
  const auto settings = OpenSettings();
  settings->beginGroup("Modems");
  return SerialPortNames() + settings->childKeys() + QStringList(TcpConnection);
}

QString ConnectionOf(const PhoneBookEntry& entry) {
  const bool modem = entry.linkType == "Modem" && !IsComPort(entry.connectUsing);
  if (!modem || entry.connectUsing == TcpConnection) return entry.connectUsing;
  for (const QString& name : ConnectionNames())
    if (!IsComPort(name)) return name;
  return entry.connectUsing;
}
