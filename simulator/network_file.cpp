#include "simulator/network_file.h"

#include <QRegularExpression>
#include <QStringList>
#include <algorithm>

namespace {

const QRegularExpression Blanks("\\s+");

const char* const Options[] = {
    "compressors",     // 1 to 4; 2 unless said
    "no-economizer",   //
    "ecm",             // a two-stage compressor, and a blower that tells its speed
    "four-stage",      // a four-stage thermostat
    "siccavel",        // the expansion boards
    "vav",             //
    "gp",              //
    "mgv",             //
    "conversions",     // their inputs have conversions stored; else none
    "mode",            // the code of the system mode, such as 0 for a local thermostat
    "alarm",           // the code of the current alarm
    "offline",         // leaves the bus so many seconds after the tool has come
    "refuses",         // the parameter blocks whose writing it answers with an error, such as 4,5
    "withholds",       // those for which it doesn't answer when asked
    "ignores",         // the questions of the status and test groups that it doesn't answer, such as 159
    "sensor",          // a comfort sensor of its own, on the bus
    "relayed-sensor",  // the same, but reached through the unit
    "relay",           // a unit that only passes questions on to its zone link
    "zones",           // the zones of its zone link, such as 1-8,12
    "dead-sensors",    // its sensors are listed, but say nothing
    // How a device differs from the others. All of this is plausible, and none of it is a fault.
    "lacks",           // the parameter blocks that it doesn't have
    "not-ready",       // those whose writing it answers with "not ready"
    "blank",           // the questions of the test group that it answers with zeros, such as 9,56
    "late-boards",     // for so many seconds after its start, its type names no option board
    "slow-mode",       // it changes its mode only so many seconds after it was told
    "plain-status",    // says its status in the group of types and versions
    "obeys-in-test",   // takes RH set point and gas valve only in the test modes
    "coarse-rh",       // rounds the RH set point that it is told
    "unacknowledged",  // doesn't say that it has taken the gas valve's setting
    "own-overrides",   // a building controller that shows what its program overrides, as a test does
    "silent-sensors",  // its sensors tell their parameters, but no status
    "no-clock",        // its zone link has no set points of a time clock
    "long-state",      // its zone link tells a byte more of its state
    "short-polls",     // a master that asks all units for the short status
};

QString LineError(const QStringList& parts) {
  bool isNumber = false;
  const int address = parts[0].toInt(&isNumber);
  if (!isNumber || address < FirstUnit || address > 255 || address == OwnAddress)
    return "\"" + parts[0] + "\" is no address of a device";
  if (parts.size() < 3) return "address, kind and version are needed";
  if (parts[2].size() != 4) return "a version has four characters, such as 5.00";
  for (const QString& option : parts.mid(3))
    if (std::find(std::begin(Options), std::end(Options), option.section('=', 0, 0)) == std::end(Options))
      return "Unknown option " + option;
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
