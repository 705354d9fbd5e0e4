#include "platform/links/serial_ports.h"

#include <QSerialPortInfo>

#include "platform/registry/settings.h"

namespace {

constexpr int FtdiVendor = 0x0403;

SerialPortInfo Describe(const QSerialPortInfo& found, int number) {
  SerialPortInfo port;
  port.Device = found.systemLocation();
  port.Port = found.portName().startsWith("COM") ? found.portName() : QString("COM%1").arg(number);
  if (found.hasVendorIdentifier()) {
    port.Kind = "usb converter";
    if (found.vendorIdentifier() == FtdiVendor) {
      port.Maker = "FTDI";
    } else if (!found.manufacturer().isEmpty()) {
      port.Maker = found.manufacturer();
    }
  }
  return port;
}

}  // namespace

std::function<QList<SerialPortInfo>()> FindSerialPorts = [] {
  QList<SerialPortInfo> ports;
  for (const QSerialPortInfo& found : QSerialPortInfo::availablePorts())
    ports.append(Describe(found, static_cast<int>(ports.size()) + 1));
  return ports;
};

QList<SerialPortInfo> GetSerialPorts() {
  QList<SerialPortInfo> ports = FindSerialPorts();
  // A port that the user named in the settings takes the place of one found under that name.
  const auto settings = OpenSettings();
  settings->beginGroup("SerialPorts");
  for (const QString& name : settings->childKeys()) {
    ports.removeIf([&](const SerialPortInfo& port) { return port.Port == name; });
    ports.append({settings->value(name).toString(), name});
  }
  return ports;
}

QString SerialDeviceOf(const QString& port) {
  for (const SerialPortInfo& known : GetSerialPorts())
    if (known.Port == port) return known.Device;
  return {};
}
