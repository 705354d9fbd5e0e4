#include "simulator/rooftop_plant.h"

#include <algorithm>
#include <cmath>

#include "simulator/day.h"
#include "simulator/unit_rows.h"

namespace {

constexpr double MinimumRunTime = 240, MinimumOffTime = 300;
constexpr int MinimumDamper = 15;

// How a unit looks when nothing is wrong with it.
struct State {
  StatusBit row;
  bool on;
};
const State Healthy[] = {
    {IsCab1OrElecHeat2LimitOk, true},
    {IsRos1OrElecHeat1LimitOpen, false},
    {IsSecondaryLimit1Open, false},
    {IsPrimaryLimit1Open, false},
    {IsCab2Ok, true},
    {IsRos2Open, false},
    {IsSecondaryLimit2Open, false},
    {IsPrimaryLimit2Open, false},
    {IsFreezestat1Open, false},
    {IsFreezestat2Open, false},
    {IsFreezestat3Open, false},
    {IsFreezestat4Open, false},
    {IsHighPressure1Ok, true},
    {IsHighPressure2Ok, true},
    {IsHighPressure3Ok, true},
    {IsHighPressure4Ok, true},
    {IsLowPressure1Ok, true},
    {IsLowPressure2Ok, true},
    {IsLowPressure3Ok, true},
    {IsLowPressure4Ok, true},
};

constexpr StatusBit NTCAirFlowOk{1, 0x01};

// With the scale of the set point, which the measured value shares.
constexpr StatusValue IndoorRH{GetIndoorRHRaw.byte, 0, 20, 51};

}  // namespace

int RHSetpointOf(const DeviceDescription& unit) { return unit.Has("siccavel") ? 45 : 55; }

RooftopPlant::RooftopPlant(const DeviceDescription& description, int type, ReportedBytes& status)
    : type_(type),
      compressors_(std::clamp(description.Number("compressors", 2), 1, IsTHxType(type) ? 2 : 4)),
      driesAir_(description.Has("siccavel")),
      address_(description.address),
      status_(status),
      room_(description.address) {
  for (const State& state : Healthy) status_.Set(state.row, state.on);
  status_.Set(GetEconMaxDamperSetting, 100);
  status_.Set(GetEconMinDamperSetting, MinimumDamper);
  status_.Set(GetEnthalpySetpoint, 12);
  status_.Set(GetRHSetpoint, RHSetpointOf(description));
  status_.Set(GetOACVoltage, 4.5);
  status_.Set(IsFourStageThermostat, description.Has("four-stage"));
  status_.Set(IsFSBoardPresent, description.Has("four-stage"));
}

void RooftopPlant::Pass(double seconds, double hour) {
  for (double& time : sinceSwitched_) time += seconds;
  alarmSigns_.TakeBackOld(status_);
  const int mode = status_.At(GetSystemModeCode.byte);
  if (mode == RemoteStandby || status_.Is(IsSmokeAlarmOn) || status_.Is(IsNoRunLockout)) {
    SwitchAllOff();
  } else if (mode != RemoteTest) {
    Run(AskThermostat(hour), hour);
  } else if (type_ & EconomizerBoard) {
    status_.Set(GetEconDamperPosition, status_.Is(IsBlowerOn) ? status_.At(GetEconMinDamperSetting.byte) : 0);
  }
  for (int i = 0; i < compressors_; ++i) {
    const bool on = status_.Is(Compressors[i]);
    status_.Set(CompressorDelays[i], sinceSwitched_[i] < (on ? MinimumRunTime : MinimumOffTime));
  }
  status_.Set(type_ == NTCType ? NTCAirFlowOk : IsAirFlowOk, status_.Is(IsBlowerOn));
  room_.Pass(seconds, hour, StagesInEffect());
  Measure(seconds, hour);
  alarmSigns_.Show(status_);
}

Demand RooftopPlant::AskThermostat(double hour) {
  if (inputsHeld_)
    return {status_.Is(IsW1InputOn) + status_.Is(IsW2InputOn),
            status_.Is(IsY1InputOn) + status_.Is(IsY2InputOn)};
  const bool occupied = IsOccupiedHour(hour);
  const auto [heatSetpoint, coolSetpoint] = RoomSetpoints(address_, occupied);
  const Demand demand = room_.Ask(heatSetpoint, coolSetpoint);
  const bool ownSensor = status_.At(GetSystemModeCode.byte) != LocalThermostat;
  status_.Set(GetHeatingSetpoint, ownSensor ? heatSetpoint : 100);
  status_.Set(GetCoolingSetpoint, ownSensor ? coolSetpoint : 100);
  status_.Set(IsOccupied, occupied);
  status_.Set(IsW1InputOn, demand.heat > 0);
  status_.Set(IsW2InputOn, demand.heat > 1);
  status_.Set(IsY1InputOn, demand.cool > 0);
  status_.Set(IsY2InputOn, demand.cool > 1);
  if (status_.Is(IsFSBoardPresent)) {
    status_.Set(IsFSBoardW1InputOn, demand.heat > 0);
    status_.Set(IsFSBoardW2InputOn, demand.heat > 1);
    status_.Set(IsFSBoardY1InputOn, demand.cool > 0);
    status_.Set(IsFSBoardY2InputOn, demand.cool > 1);
  }
  status_.Set(IsGInputOn, occupied || demand.heat || demand.cool);
  status_.Set(IsWarmUpCoolDownActive, hour >= 6 && hour < 7 && (demand.heat || demand.cool));
  return demand;
}

void RooftopPlant::Run(const Demand& demand, double hour) {
  const bool heatPump = IsTHxType(type_);
  const bool freeCooling = (type_ & EconomizerBoard) && demand.cool && OutdoorTemperature(hour) < 65;
  const int coolStages = demand.cool - freeCooling;
  // A heat pump heats with its compressors, and with its heat stages only what they can't.
  const int compressorStages = heatPump && demand.heat ? demand.heat : coolStages;
  RunCompressors((compressors_ * compressorStages + 1) / 2);
  const int heatStages = std::max(0, demand.heat - heatPump);
  const int stagesFitted = type_ & HeatBoard ? 4 : 2;
  for (int i = 0; i < stagesFitted; ++i) status_.Set(HeatStages[i], i % 2 < heatStages);
  const bool burning = IsTGxType(type_) && heatStages;
  status_.Set(IsGasValve1SenseOn, burning);
  status_.Set(IsGasValve2SenseOn, burning);
  status_.Set(IsReversingValve1On, heatPump && coolStages);
  status_.Set(IsReversingValve2On, heatPump && coolStages && compressors_ > 1);
  const bool cooling = coolStages && status_.Is(IsCompressor1On);
  status_.Set(IsReheatValve1On, driesAir_ && cooling);
  const bool icy = heatPump && OutdoorTemperature(hour) < 50;
  status_.Set(IsDefrostTempSwitch1On, icy);
  status_.Set(IsDefrostBit4On, icy && demand.heat && std::fmod(hour, 1) < 0.1);
  status_.Set(IsBlowerOn, status_.Is(IsGInputOn) || demand.heat || RunningCompressors());
  RunEconomizer(freeCooling, hour);
}

void RooftopPlant::RunCompressors(int wanted) {
  for (int i = 0; i < compressors_; ++i) {
    const bool on = status_.Is(Compressors[i]), want = i < wanted && !status_.Is(CompressorLockouts[i]);
    if (on == want || sinceSwitched_[i] < (on ? MinimumRunTime : MinimumOffTime)) continue;
    sinceSwitched_[i] = 0;
    status_.Set(Compressors[i], want);
    // The second fan of a heat pump is wired as the third.
    status_.Set(OutdoorFans[IsTHxType(type_) ? 2 * i : i], want);
  }
}

void RooftopPlant::RunEconomizer(bool freeCooling, double hour) {
  if (!(type_ & EconomizerBoard)) return;
  const bool suitable = OutdoorTemperature(hour) < 65, blowerOn = status_.Is(IsBlowerOn);
  status_.Set(IsOutdoorAirSuitable, suitable);
  status_.Set(IsEconOutdoorAirSuitable, suitable);
  const bool overridden = status_.Is(IsEconOverride);
  status_.Set(overridden    ? IsEconStateOverride
              : !blowerOn   ? IsEconStateOff
              : freeCooling ? IsEconStateFreeCooling
                            : IsEconStateMinDamper);
  const int damper = !blowerOn || overridden ? 0
                     : freeCooling           ? 85
                                             : status_.At(GetEconMinDamperSetting.byte);
  status_.Set(GetEconDamperPosition, damper);
  status_.Set(GetEconDamperDriver, damper);
  status_.Set(IsExhaustFanStage1On, damper > 50);
}

int RooftopPlant::RunningCompressors() const {
  return static_cast<int>(
      std::count_if(std::begin(Compressors), std::end(Compressors),
                    [this](const StatusBit& compressor) { return status_.Is(compressor); }));
}

double RooftopPlant::StagesInEffect() const {
  const double heat = status_.Is(IsHeatStage1On) + status_.Is(IsHeatStage2On);
  const bool pumpHeats = IsTHxType(type_) && !status_.Is(IsReversingValve1On);
  const double freeCooling = status_.Is(IsEconStateFreeCooling);
  return heat + (pumpHeats ? 2.0 : -2.0) * RunningCompressors() / compressors_ - freeCooling;
}

void RooftopPlant::Measure(double seconds, double hour) {
  const double room = room_.Temperature(), outdoor = OutdoorTemperature(hour), returnAir = room + 0.8;
  const double stages = StagesInEffect();
  const double discharge = returnAir + stages * (stages > 0 ? 22 : 10);
  dischargeTemperature_ += (discharge - dischargeTemperature_) * std::min(1.0, seconds / 90);
  status_.Set(GetReturnAirTemp, returnAir);
  status_.Set(GetDischargeAirTemp, dischargeTemperature_);
  status_.Set(GetOutdoorAirTemp, outdoor);
  status_.Set(GetCO2Level, room_.CO2(hour));
  status_.Set(IndoorRH, room_.Humidity(hour));
  status_.Set(GetIndoorEnthalpy, 4 + room / 10);
  status_.Set(GetOutdoorEnthalpy, 4 + outdoor / 10);
  const bool hasZoneSensor = status_.At(GetSystemModeCode.byte) != LocalThermostat;
  status_.Set(GetZoneSensorTemperature, hasZoneSensor ? room : 100);
}

void RooftopPlant::Switch(const StatusBit& output, bool on) {
  if (status_.Is(output) == on) return;
  status_.Set(output, on);
  status_.Set(type_ == NTCType ? NTCAirFlowOk : IsAirFlowOk, status_.Is(IsBlowerOn));
  for (int i = 0; i < 4; ++i)
    if (Compressors[i].byte == output.byte && Compressors[i].mask == output.mask) sinceSwitched_[i] = 0;
}

void RooftopPlant::SwitchAllOff() {
  for (const StatusBit& compressor : Compressors) Switch(compressor, false);
  for (const StatusBit& stage : HeatStages) status_.Set(stage, false);
  for (const StatusBit& fan : OutdoorFans) status_.Set(fan, false);
  for (const StatusBit& row : {IsBlowerOn, IsReversingValve1On, IsReversingValve2On, IsExhaustFanStage1On,
                               IsGasValve1SenseOn, IsGasValve2SenseOn, IsW1InputOn, IsW2InputOn, IsY1InputOn,
                               IsY2InputOn, IsGInputOn, IsServiceRelayOn, IsReheatValve1On, IsReheatValve2On})
    status_.Set(row, false);
  status_.Set(IsEconStateOff);
  status_.Set(GetEconDamperPosition, 0);
  status_.Set(GetEconDamperDriver, 0);
}
