// The serial ports of this PC, as the connection window offers them.
#pragma once

#include <QList>
#include <QString>

struct SerialPortInfo {
  QString Device;         // the system's own name, with which the port is opened
  QString Port;           // "COM1"
  QString Kind = "None";  // or "usb converter"
  QString Maker = "Unknown";
};

QList<SerialPortInfo> GetSerialPorts();

// The system's name of a port such as "COM1"; the empty text when there is none.
QString SerialDeviceOf(const QString& port);
