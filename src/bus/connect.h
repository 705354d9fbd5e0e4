// Connecting and ending: from what the user chose to an open link and the search for devices.
#pragma once

#include <QString>
#include <functional>
#include <memory>

#include "platform/link.h"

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

// Opens the link and starts the search; the outcome comes by BusEvents.
void Connect(const ConnectionChoice& choice);
void Disconnect();  // closes the link, without giving the bus back

// Says so when the line was lost, and gives the connection up.
void ReportLostLine();

// The orderly end of the program, from any window: gives the bus back, unloads the windows, ends the process.
void ShutDownProgram();

// What the tests put on the other end of the line.
void UseLinkForTests(std::function<std::unique_ptr<Link>(const ConnectionChoice&)> maker);
