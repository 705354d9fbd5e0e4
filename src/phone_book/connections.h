// What "Connect Using" offers: the serial ports, the modems and TCP/IP.
#pragma once

#include <QStringList>
#include <optional>

#include "platform/links/serial_ports.h"

struct PhoneBookEntry;

// Listing the ports is slow: a window does it once, when it opens.
QStringList SerialPortNames(const QList<SerialPortInfo>& ports);

// Ports, then modems, then TCP/IP.
QStringList ConnectionNames(const QList<SerialPortInfo>& ports);

// The one of them that stands for the entry. A modem entry takes the first modem of this PC, whatever the
// modem was called where the entry was made.
QString ConnectionOf(const PhoneBookEntry& entry);

// The first box that must still be filled before anything can be connected this way.
struct MissingField {
  enum Box { Connection, PhoneNumber, Host, Port } box;
  const char* text;  // for a message
};
std::optional<MissingField> FindMissingField(const QString& connection, const QString& phoneNumber,
                                             const QString& host, const QString& port);
