#include "status/unit_status.h"

#include "core/bc_accessors.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "status/air_temperatures.h"
#include "status/demand.h"
#include "status/rooftop_rows.h"
#include "status/start_state.h"
#include "status/states.h"

Cells UnitStatus(Address unit, int zone) {
  return GetDeviceType(unit) == NTCType ? ThermostatStatus(unit, zone) : RooftopStatus(unit, zone);
}

Cells RooftopStatus(Address unit, int zone) {
  Cells cells = StartOfUnitStatus();
  ShowDemand(cells, unit, zone);
  ShowCompressors(cells, unit);
  ShowHeating(cells, unit);
  ShowFans(cells, unit);
  ShowSensors(cells, unit);
  ShowReheatValves(cells, unit);
  ShowExhaustFan(cells, unit);
  ShowEconomizer(cells, unit);
  return cells;
}

