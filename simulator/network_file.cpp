#include "simulator/network_file.h"

#include <QRegularExpression>
#include <QStringList>

namespace {

const QRegularExpression Blanks("\\s+");

QString LineError(const QStringList& parts) {
  bool isNumber = false;
  const int address = parts[0].toInt(&isNumber);
  if (!isNumber || address < FirstUnit || address > 255 || address == OwnAddress)
    return "\"" + parts[0] + "\" is no address of a device";
  if (parts.size() < 3) return "address, kind and version are needed";
  if (parts[2].size() != 4) return "a version has four characters, such as 5.00";
  return {};
}

}  // namespace

int DeviceDescription::Number(const QString& option, int otherwise) const {
  return Has(option) ? options[option].toInt() : otherwise;
}

QList<int> DeviceDescription::Numbers(const QString& option) const {
  QList<int> numbers;
  for (const QString& part : options.value(option).split(',', Qt::SkipEmptyParts)) {
    const int first = part.section('-', 0, 0).toInt(), last = part.section('-', -1).toInt();
    for (int number = first; number <= last; ++number) numbers.append(number);
  }
  return numbers;
}

NetworkDescription ParseNetwork(const QString& text) {
  NetworkDescription network;
  int lineNumber = 0;
  for (const QString& line : text.split('\n')) {
    ++lineNumber;
    const QStringList parts = line.section('#', 0, 0).split(Blanks, Qt::SkipEmptyParts);
    if (parts.isEmpty()) continue;
    const QString error = LineError(parts);
    if (!error.isEmpty()) return {{}, QString("Line %1: %2").arg(lineNumber).arg(error)};
    DeviceDescription device{parts[0].toInt(), parts[1], parts[2], {}};
    for (const QString& option : parts.mid(3))
      device.options[option.section('=', 0, 0)] = option.section('=', 1);
    network.devices.append(device);
  }
  return network;
}
