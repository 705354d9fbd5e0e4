// The line to the bus while the program is connected, whatever kind of link it goes over.
#pragma once

#include <QString>
#include <functional>
#include <memory>

#include "platform/links/link.h"

// What the user chose in the connection window.
struct ConnectionChoice {
  enum class Target { Network, SingleUnit, SingleSensor };
  Target target = Target::Network;
  QString networkName;
  bool checkForNewControllers = false;  // search all addresses, not the network's own list

  enum class Road { Serial, Modem, Tcp };
  Road road = Road::Tcp;
  QString device;      // "COM1", or the modem's name
  QString dialString;  // modem only
  QString host;
  int port = 3001;
};

inline bool OwnDeviceIDSet = false;  // nothing is sent before the first connect

struct LineEvents {
  std::function<void()> opened;
  std::function<void(int number, const QString& description)> failed;  // it couldn't be opened
};
void OpenLine(const ConnectionChoice& choice, const LineEvents& events);
void CloseLine();

bool LineIsOpen();  // or being opened
void WriteToLine(const QByteArray& bytes);
void FlushLine();  // drops what has arrived or waits to leave
QString LineStatusText();

// It was open and isn't any more, though this program didn't close it.
bool LineWasLost();

// What the tests put on the other end of the line.
void UseLinkForTests(std::function<std::unique_ptr<Link>(const ConnectionChoice&)> maker);
