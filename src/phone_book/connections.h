// What "Connect Using" offers: the serial ports, the modems and TCP/IP.
#pragma once

#include <QStringList>

struct PhoneBookEntry;

QStringList SerialPortNames();

// Ports, then modems, then TCP/IP.
QStringList ConnectionNames();

// The one of them that stands for the entry. A modem entry takes the first modem of this PC, whatever the
// modem was called where the entry was made.
QString ConnectionOf(const PhoneBookEntry& entry);
