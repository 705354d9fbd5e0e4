// The serial ports of this PC, as the connection window offers them.
#pragma once

#include <QList>
#include <QString>
#include <functional>

struct SerialPortInfo {
  QString Device;         // the system's own name, with which the port is opened
  QString Port;           // "COM1"
  QString Kind = "None";  // or "usb converter"
  QString Maker = "Unknown";
};

// Those that the system knows of. A test can answer in its place.
extern std::function<QList<SerialPortInfo>()> FindSerialPorts;

// With those that the settings name.
QList<SerialPortInfo> GetSerialPorts();

// The system's name of a port such as "COM1"; the empty text when there is none.
QString SerialDeviceOf(const QString& port);
