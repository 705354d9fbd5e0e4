// The demand frame: what the thermostat, the zone sensor or the comfort sensor asks of the unit.
#pragma once

#include <QList>

#include "core/address.h"
#include "ui/screen.h"

// Zone 0 is the unit itself: it is asked for nothing by itself, so the frame is hidden.
void ShowDemand(Screen& screen, Address unit, int zone);

// The inputs of a unit that a thermostat runs.
struct ThermostatInput {
  const char* title;
  const char* designator;
  bool on;
};
QList<ThermostatInput> ReadThermostat(Address unit);

// The sensor wired to the unit itself, A2. Old software has none.
QString OwnZoneTemperature(Address unit);
bool KnowsZoneSensor(Address unit);
