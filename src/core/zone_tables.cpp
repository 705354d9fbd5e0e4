#include "core/zone_tables.h"

#include <algorithm>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"

namespace {

const CodeText ZoneModes[] = {
    {0, "Start Up"},
    {1, "Normal"},
    {9, "No Operation - Configuration Checksum Error"},
    {10, "No Operation - Sensor Error"},
    {11, "No Operation - Remote"},
    {16, "Ventilation (Vent Position)"},
    {17, "Purge (Max. Damper Position)"},
    {18, "Air Balance (Min. Damper Position)"},
    {19, "Smoke"},
    {20, "CO2"},
    {209, "Remote Standby"},
    {240, "Manufacturing Test"},
};

const CodeText ZoneStates[] = {
    {0, "Satisfied"}, {1, "Heating"},    {2, "Local Heat"},   {3, "Heating Wait"},
    {4, "Cooling"},   {5, "Local Cool"}, {6, "Cooling Wait"}, {7, "Ventilation"},
};

bool LockedOut(Address unit) {
  return IsSmokeAlarmOn(unit) || IsNoRunLockout(unit) || IsAnyCompressorLockedOut(unit);
}

const char* ThermostatDemand(Address unit) {
  if (IsFourStageThermostat(unit)) {
    if (IsFSBoardW1InputOn(unit) || IsFSBoardW2InputOn(unit) || IsW3InputOn(unit) || IsW4InputOn(unit))
      return "FS HT";
    if (IsFSBoardY1InputOn(unit) || IsFSBoardY2InputOn(unit) || IsY3InputOn(unit) || IsY4InputOn(unit))
      return "FS CL";
    return "Idle";
  }
  if (IsW2InputOn(unit)) return IsW1InputOn(unit) ? "W1 W2" : "W2";
  if (IsW1InputOn(unit)) return "W1";
  if (IsY2InputOn(unit)) return IsY1InputOn(unit) ? "Y1 Y2" : "Y2";
  return IsY1InputOn(unit) ? "Y1" : "Idle";
}

}  // namespace

int ZoneByte::operator()(Address unit, int slot) const { return ZoneStatusTable[unit][slot][byte]; }

bool ZoneBit::operator()(Address unit, int slot) const { return (ZoneByte{byte}(unit, slot) & mask) != 0; }

int ZoneValue::operator()(Address unit, int slot) const {
  return static_cast<int>(RoundHalfEven(base + ZoneByte{byte}(unit, slot) / divisor));
}

bool HasZoneReported(Address unit, int slot) {
  const auto& bytes = ZoneStatusTable[unit][slot];
  return std::any_of(bytes.begin(), bytes.end(), [](int byte) { return byte != 0; });
}

QString GetZoneModeText(Address unit, int slot) {
  if (!HasZoneReported(unit, slot)) return {};
  return TextOfCode(ZoneModes, GetZoneModeCode(unit, slot), "Unknown mode");
}

QString GetZoneStateText(Address unit, int slot) {
  if (!HasZoneReported(unit, slot)) return {};
  return TextOfCode(ZoneStates, GetZoneStateCode(unit, slot), "Unknown State");
}

QString GetUnitStateText(Address unit) {
  const int mode = GetSystemModeCode(unit);
  if (DeviceAlarmFlag[unit]) return "Alarm";
  if (HasFallenSilent(unit)) return "Offline";
  if (!HasSentStatus(unit)) return "";  // a table of zeros would read as "Idle"
  if (mode == RemoteStandby) return "Standby";
  if (LockedOut(unit)) return "Lockout";
  if (IsW1InputOn(unit) && IsFreshAirHeating(unit)) return "FAT Heat";
  if (IsFreshAirCooling(unit)) return "FAT Cool";
  if (IsReheatValve1On(unit) || (IsHeatingWanted(unit) && IsCoolingWanted(unit))) return "Reheat";
  if (mode == LocalThermostat) return ThermostatDemand(unit);
  if (IsDefrostBit4On(unit) || IsDefrostBit5On(unit)) return "Defrost";
  if (IsHeatingWanted(unit)) return IsWarmUpCoolDownActive(unit) ? "WarmUp" : "Heating";
  if (IsCoolingWanted(unit)) return IsWarmUpCoolDownActive(unit) ? "CoolDown" : "Cooling";
  return mode == AirHandler && IsBlowerOn(unit) ? "Blower On" : "Idle";
}

QString GetUnitLinkText(Address unit) {
  if (DeviceAlarmFlag[unit]) return "Alarm";
  return HasFallenSilent(unit) ? "Offline" : "Online";
}
