// Whose data a zone in the controller tree shows: one of the zones behind its unit, the unit's own comfort
// sensor, or nothing but the unit's inputs.
#pragma once

#include <QString>

#include "core/address.h"
#include "status/states.h"

struct ZoneSource {
  int slot = -1;             // in the tables of zones; -1: no comfort sensor
  bool hasData = false;      // the sensor is known, so its values can be shown
  int descriptionSlot = -1;  // whose description names it; -1: none does
  bool relayed = false;  // the unit itself tells of its own sensor, and puts other bits into its occupancy

  bool IsSensor() const { return slot >= 0; }
};

// The zone is its number under the unit, 1 to 31.
ZoneSource FindZoneSource(Address unit, int zone);

// What a comfort sensor says, as texts.
struct ZoneTexts {
  bool zoning;  // it runs zoning (CSZ), and so has a damper and perhaps a VAV box
  QString temperature;
  QString heatSetpoint;
  QString coolSetpoint;
  QString co2;
  QString humidity;
  QString damper;
  const State& boxFan;
  const State& boxHeat;
};
ZoneTexts ReadZone(Address unit, int slot);
