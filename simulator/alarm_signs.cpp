#include "simulator/alarm_signs.h"

namespace {

// An alarm that isn't here leaves no sign but its code.
struct Sign {
  int alarm;
  StatusBit row;
  bool on;
};
const Sign Signs[] = {
    {2, IsSmokeAlarmOn, true},
    {3, IsAirFlowOk, false},
    {6, IsNoRunLockout, true},
    {11, IsCompressor1Lockout, true},
    {11, IsHighPressure1Ok, false},
    {13, IsCompressor2Lockout, true},
    {13, IsHighPressure2Ok, false},
    {19, IsCompressor1Lockout, true},
    {19, IsLowPressure1Ok, false},
    {29, IsCompressor2Lockout, true},
    {29, IsFreezestat2Open, true},
    {40, IsLowAmbientLockout, true},
    {41, IsLoadShedding, true},
    {42, IsPrimaryLimit1Open, true},
    {45, IsRos1OrElecHeat1LimitOpen, true},
    {46, IsCab1OrElecHeat2LimitOk, false},
    {80, IsFreeCoolingLockout, true},
};
// A sensor that is open or shorted.
struct SensorFault {
  int alarm;
  StatusByte sensor;
};
const SensorFault SensorFaults[] = {
    {68, GetDischargeAirTempRaw},
    {69, GetReturnAirTempRaw},
    {70, GetOutdoorAirTempRaw},
    {71, GetZoneSensorRaw},
};

}  // namespace

void AlarmSigns::TakeBackOld(ReportedBytes& status) {
  const int alarm = status.At(GetCurrentErrorCode.byte);
  for (const Sign& sign : Signs)
    if (sign.alarm == alarm_ && alarm != alarm_) status.Set(sign.row, !sign.on);
  alarm_ = alarm;
}

void AlarmSigns::Show(ReportedBytes& status) const {
  for (const Sign& sign : Signs)
    if (sign.alarm == alarm_) status.Set(sign.row, sign.on);
  for (const SensorFault& fault : SensorFaults)
    if (fault.alarm == alarm_) status.Set(fault.sensor, 0);
}
