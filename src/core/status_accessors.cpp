#include "core/status_accessors.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "core/versions.h"

bool StatusBit::operator()(Address unit) const { return (GetUnitByte(unit, byte) & mask) == wanted; }

int StatusByte::operator()(Address unit) const { return GetUnitByte(unit, byte); }

double StatusValue::operator()(Address unit) const {
  return base + GetUnitByte(unit, byte) * factor / divisor;
}

bool IsHeatingWanted(Address unit) { return IsW1InputOn(unit) || IsW2InputOn(unit); }
bool IsCoolingWanted(Address unit) { return IsY1InputOn(unit) || IsY2InputOn(unit); }

bool IsAnyCompressorLockedOut(Address unit) {
  return IsCompressor1Lockout(unit) || IsCompressor2Lockout(unit) || IsCompressor3Lockout(unit) ||
         IsCompressor4Lockout(unit);
}

bool HasFreeCoolingLockout(Address unit) {
  return IsFrom(unit, FirstWith::FreeCoolingLockout) && IsFreeCoolingLockout(unit);
}

bool HasFourStageThermostat(Address unit) {
  return IsFrom(unit, FirstWith::FourStages) && IsFourStageThermostat(unit);
}

bool IsRunByZones(Address unit) {
  const int mode = GetSystemModeCode(unit);
  return mode >= RemoteDemand && mode <= LastRemoteDemand;
}
