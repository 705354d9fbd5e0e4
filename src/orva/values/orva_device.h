// A device as far as its parameters go: which blocks it has, and which tables describe them.
#pragma once

#include <QList>
#include <QString>

#include "core/address.h"
#include "core/orva_number.h"

struct OrvaDevice {
  enum Kind { None, Rooftop, Thermostat, Sensor, ZoneLink };

  // As they are known now. A building controller, and a unit that hasn't told its type, are of no kind.
  static OrvaDevice Controller(Address unit);
  static OrvaDevice SensorOf(Address unit, int zoneSlot);
  static OrvaDevice ZoneLinkOf(Address unit);

  bool IsController() const { return kind == Rooftop || kind == Thermostat; }

  // In the order in which they are asked for and uploaded.
  QList<int> Blocks() const;
  // Block 6 of a rooftop controller before 3.00 has no table: it is never shown, and nobody misses it.
  bool Shows(int block) const;
  // For HeatingSlot it is 1, 2, 3 or BlockA1. -1 for none.
  int BlockInSlot(OrvaSlot slot) const;

  // The group of versions that share their tables, such as "v5_2"; empty for a version that is in none.
  QString ControllerVersionKey() const;
  // Whether parameters mean the same here as in such a device with that version.
  bool FitsVersion(const QString& other) const;

  bool operator==(const OrvaDevice&) const = default;

  Kind kind = None;
  int type = 0;  // of a controller, without its option boards: core/device_types.h
  QString version = {};
  Address unit = 0;  // the controller itself, or the one that the zone device belongs to
  int zoneSlot = 0;  // of a sensor, in the tables of zones
};

// The own number of a family's heating block: 1, 2 or 3, and BlockA1 for a thermostat control.
int HeatingBlockOf(int type);
