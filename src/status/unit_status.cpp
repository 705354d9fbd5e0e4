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

Screen UnitStatus(Address unit, int zone) {
  return GetDeviceType(unit) == NTCType ? ThermostatStatus(unit, zone) : RooftopStatus(unit, zone);
}

Screen RooftopStatus(Address unit, int zone) {
  Screen screen = StartOfUnitStatus();
  ShowDemand(screen, unit, zone);
  ShowCompressors(screen, unit);
  ShowHeating(screen, unit);
  ShowFans(screen, unit);
  ShowSensors(screen, unit);
  ShowReheatValves(screen, unit);
  ShowExhaustFan(screen, unit);
  ShowEconomizer(screen, unit);
  return screen;
}
