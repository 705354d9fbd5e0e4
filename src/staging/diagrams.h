// The six diagrams, each from what its one unit has said.
#pragma once

#include "staging/diagram.h"
#include "staging/staged_unit.h"

// Which stages run on which demand, in words.
Diagram RooftopThermostatDiagram(const StagedUnit& unit);
Diagram EmptyThermostatDiagram();
Diagram NTCThermostatDiagram(const StagedUnit& unit);

// Charts around the set points of the room.
Diagram RooftopSensorDiagram(const StagedUnit& unit);
QList<int> RooftopSensorBlocks(const StagedUnit& unit);  // that it is drawn from
Diagram NTCSensorDiagram(const StagedUnit& unit);

// Charts around the set points of the air that the unit blows.
Diagram DischargeAirDiagram(const StagedUnit& unit);
Diagram FreshAirDiagram(const StagedUnit& unit);
