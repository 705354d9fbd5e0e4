// The commands that only tests send. Those of the single outputs and inputs stand in switches.cpp.
#pragma once

#include <QByteArray>
#include <initializer_list>

#include "bus/messages.h"

namespace TestCommand {
enum : quint8 {
  // GroupUnitTest
  SetRHSetpoint = 0x07,
  SetAirSetpoints = 0x0C,  // heating, cooling; 0 leaves one as it is
  BeginThermostatTest = 0x49,
  SetMinimumDamper = 0x5B,
  // GroupOutputTest; with data they also set the volts of their drive, in tenths
  BlowerOn = 0x88,
  ExhaustFanOn = 0x89,
  // GroupBCTest
  SetOverrides = 0x01,  // a byte of the controller's own, the outputs forced on, those forced off
  // GroupZoneDevice
  ForceBox = 0x31,
  ReleaseBox = 0x32,
  ForceDamper = 0x41,
  ReleaseDamper = 0x42,
};
}

inline QByteArray DataOf(std::initializer_list<int> bytes) {
  QByteArray data;
  for (const int byte : bytes) data += static_cast<char>(byte);
  return data;
}

inline Frame CommandFor(Address unit, int group, int command, std::initializer_list<int> bytes = {}) {
  return {unit, group, command, OwnAddress, DataOf(bytes)};
}
