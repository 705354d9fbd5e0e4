#include "status/unit_status.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "status/demand.h"
#include "status/rooftop_rows.h"
#include "status/start_state.h"
#include "status/status_fields.h"

using namespace StatusTab;

// All bytes are 0 until the first status has come. Taken for a status, they would mean open safety switches.
static bool HasReported(Address unit) {
  const auto& bytes = UnitStatusTable[unit];
  return std::any_of(bytes.begin(), bytes.begin() + DataLevelRow, [](int byte) { return byte != 0; });
}

Screen UnitStatus(Address unit, int zone) {
  const int type = GetDeviceType(unit);
  if (!HasReported(unit)) {
    Screen nothing = type == BCType ? StartOfBCStatus() : StartOfUnitStatus();
    if (type != BCType) nothing[DemandFrame].visible = zone > 0;
    return nothing;
  }
  if (type == BCType) return BCStatus(unit);
  return type == NTCType ? ThermostatStatus(unit, zone) : RooftopStatus(unit, zone);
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
