// The fields of a unit's status block, each a row: its byte, then its mask or scale. A row reads as a call:
// IsBlowerOn(address). An address that isn't a unit's reads as if its byte were 0.
#pragma once

#include "core/address.h"

// True when the masked bits have the wanted value: all of them set, unless the row says another value.
struct StatusBit {
  int byte;
  int mask;
  int wanted = mask;
  bool operator()(Address unit) const;
};

struct StatusByte {
  int byte;
  int operator()(Address unit) const;
};

// base + byte * factor / divisor
struct StatusValue {
  int byte;
  double base;
  double factor;
  double divisor = 1;
  double operator()(Address unit) const;
};

// Inputs
inline constexpr StatusBit IsAirFlowOk{0, 0x20};  // S52
inline constexpr StatusBit IsOccupied{4, 0x40};
inline constexpr StatusBit IsSmokeAlarmOn{4, 0x20};  // A17
inline constexpr StatusBit IsY2InputOn{4, 0x10};
inline constexpr StatusBit IsY1InputOn{4, 0x08};
inline constexpr StatusBit IsW2InputOn{4, 0x04};
inline constexpr StatusBit IsW1InputOn{4, 0x02};
inline constexpr StatusBit IsGInputOn{4, 0x01};

// By the first two stages, which every thermostat has.
bool IsHeatingWanted(Address unit);
bool IsCoolingWanted(Address unit);

// Compressors
inline constexpr StatusBit IsCompressor4Lockout{5, 0x08};  // K146
inline constexpr StatusBit IsCompressor3Lockout{5, 0x04};  // K14
inline constexpr StatusBit IsCompressor2Lockout{5, 0x02};  // K2
inline constexpr StatusBit IsCompressor1Lockout{5, 0x01};  // K1
bool IsAnyCompressorLockedOut(Address unit);
inline constexpr StatusBit IsDefrostBit5On{6, 0x20};  // either of the two means defrost
inline constexpr StatusBit IsDefrostBit4On{6, 0x10};
inline constexpr StatusBit IsCompressor4TimeDelay{6, 0x08};  // K146: minimum run time, or delay when off
inline constexpr StatusBit IsCompressor3TimeDelay{6, 0x04};  // K14
inline constexpr StatusBit IsCompressor2TimeDelay{6, 0x02};  // K2
inline constexpr StatusBit IsCompressor1TimeDelay{6, 0x01};  // K1

// Temperatures, air quality and set points
inline constexpr StatusValue GetReturnAirTemp{7, 164.45, -0.6792};     // RT16, deg F
inline constexpr StatusByte GetReturnAirTempRaw{7};                    // 0 or 255: sensor fault
inline constexpr StatusValue GetDischargeAirTemp{8, 164.45, -0.6792};  // RT6, deg F
inline constexpr StatusByte GetDischargeAirTempRaw{8};                 // 0 or 255: sensor fault
inline constexpr StatusValue GetCO2Level{9, 0, 7.843};                 // A63, ppm
inline constexpr StatusValue GetOutdoorAirTemp{10, 131.56, -0.636};    // RT17, deg F
inline constexpr StatusByte GetOutdoorAirTempRaw{10};                  // 0 or 255: sensor fault
inline constexpr StatusValue GetHeatingSetpoint{12, 100, -1, 4};       // deg F; exactly 100: none
inline constexpr StatusValue GetCoolingSetpoint{13, 100, -1, 4};       // deg F; exactly 100: none

// Outputs
inline constexpr StatusBit IsServiceRelayOn{16, 0x80};     // SR
inline constexpr StatusBit IsBlowerOn{16, 0x40};           // K3
inline constexpr StatusBit IsOutdoorFan6On{16, 0x20};      // K153
inline constexpr StatusBit IsOutdoorFan5On{16, 0x10};      // K152
inline constexpr StatusBit IsOutdoorFan4On{16, 0x08};      // K150
inline constexpr StatusBit IsOutdoorFan3On{16, 0x04};      // K149
inline constexpr StatusBit IsOutdoorFan2On{16, 0x02};      // K68
inline constexpr StatusBit IsOutdoorFan1On{16, 0x01};      // K10
inline constexpr StatusBit IsReversingValve2On{17, 0x20};  // L2
inline constexpr StatusBit IsReversingValve1On{17, 0x10};  // L1
inline constexpr StatusBit IsCompressor4On{17, 0x08};      // K146
inline constexpr StatusBit IsCompressor3On{17, 0x04};      // K14
inline constexpr StatusBit IsCompressor2On{17, 0x02};      // K2
inline constexpr StatusBit IsCompressor1On{17, 0x01};      // K1
inline constexpr StatusBit IsHeatStage4On{18, 0x08};       // gas: burner 2 high fire; electric: K18
inline constexpr StatusBit IsHeatStage3On{18, 0x04};       // gas: burner 2 low fire, A12; electric: K17
inline constexpr StatusBit IsHeatStage2On{18, 0x02};       // gas: burner 1 high fire; electric: K16
inline constexpr StatusBit IsHeatStage1On{18, 0x01};       // gas: burner 1 low fire, A3; electric: K15

// Safety switches
inline constexpr StatusBit IsGasValve2SenseOn{19, 0x10};             // GV3
inline constexpr StatusBit IsCab2Ok{19, 0x08};                       // S45
inline constexpr StatusBit IsRos2Open{19, 0x04, 0};                  // S69
inline constexpr StatusBit IsSecondaryLimit2Open{19, 0x02, 0};       // S100
inline constexpr StatusBit IsPrimaryLimit2Open{19, 0x01, 0};         // S99
inline constexpr StatusBit IsGasValve1SenseOn{20, 0x10};             // GV1
inline constexpr StatusBit IsCab1OrElecHeat2LimitOk{20, 0x08};       // gas: S18; electric: S63
inline constexpr StatusBit IsRos1OrElecHeat1LimitOpen{20, 0x04, 0};  // gas: S47; electric: S15
inline constexpr StatusBit IsSecondaryLimit1Open{20, 0x02, 0};       // S21
inline constexpr StatusBit IsPrimaryLimit1Open{20, 0x01, 0};         // S10
inline constexpr StatusBit IsDefrostPressureSwitch2On{21, 0x80};     // S104
inline constexpr StatusBit IsDefrostPressureSwitch1On{21, 0x40};     // S46
inline constexpr StatusBit IsDefrostTempSwitch2On{21, 0x20};         // S9
inline constexpr StatusBit IsDefrostTempSwitch1On{21, 0x10};         // S6
inline constexpr StatusBit IsFreezestat4Open{21, 0x08, 0};           // S95
inline constexpr StatusBit IsFreezestat3Open{21, 0x04, 0};           // S53
inline constexpr StatusBit IsFreezestat2Open{21, 0x02, 0};           // S50
inline constexpr StatusBit IsFreezestat1Open{21, 0x01, 0};           // S49
inline constexpr StatusBit IsHighPressure4Ok{22, 0x80};              // S96
inline constexpr StatusBit IsHighPressure3Ok{22, 0x40};              // S28
inline constexpr StatusBit IsHighPressure2Ok{22, 0x20};              // S7
inline constexpr StatusBit IsHighPressure1Ok{22, 0x10};              // S4
inline constexpr StatusBit IsLowPressure4Ok{22, 0x08};               // S97
inline constexpr StatusBit IsLowPressure3Ok{22, 0x04};               // S98
inline constexpr StatusBit IsLowPressure2Ok{22, 0x02};               // S88
inline constexpr StatusBit IsLowPressure1Ok{22, 0x01};               // S87

// Economizer
inline constexpr StatusValue GetEconDamperPosition{23, 0, 1, 2.55};  // percent of travel
inline constexpr StatusBit IsStatusByte24Bit6{24, 0x40};  // set: the test of the G input does nothing
inline constexpr StatusBit IsOutdoorAirSuitable{24, 0x20};
inline constexpr StatusBit IsExhaustFanStage1On{24, 0x10};  // K65
inline constexpr StatusBit IsEconStateOff{24, 0x07, 0};
inline constexpr StatusBit IsEconStateInput{24, 0x07, 1};
inline constexpr StatusBit IsEconStateIAQ{24, 0x07, 2};
inline constexpr StatusBit IsEconStateDirectControl{24, 0x07, 3};
inline constexpr StatusBit IsEconStateOverride{24, 0x07, 4};
inline constexpr StatusBit IsEconStateFreeCooling{24, 0x07, 5};
inline constexpr StatusBit IsEconStateMinDamper{24, 0x07, 7};

// Operation
inline constexpr StatusBit IsNoRunLockout{25, 0x20};
inline constexpr StatusBit IsWarmUpCoolDownActive{26, 0x80};
inline constexpr StatusBit IsCoolDownSelected{26, 0x20};  // else warm-up, unless a Y input is on
inline constexpr StatusByte GetSystemModeCode{27};        // GetSystemModeName gives its text
bool IsRunByZones(Address unit);                          // by a zoning system, not by a sensor of its own
inline constexpr StatusByte GetCurrentErrorCode{30};      // alarm code, 0: none

// Fresh-air tempering, humidity and reheat
inline constexpr StatusBit IsFreeCoolingLockout{34, 0x02};
bool HasFreeCoolingLockout(Address unit);                   // that bit, where the unit's software knows it
inline constexpr StatusBit IsFreshAirHeating{34, 0x01};     // fresh-air tempering
inline constexpr StatusByte GetIndoorRHRaw{35};             // 0: no sensor, 1: error
inline constexpr StatusValue GetIndoorRH{35, 0, 20, 51};    // A91, percent
inline constexpr StatusValue GetRHSetpoint{36, 0, 20, 51};  // percent
inline constexpr StatusBit IsDigitalDemandOn{37, 0x10};
inline constexpr StatusBit IsReheatValve2On{37, 0x02};  // L30
inline constexpr StatusBit IsReheatValve1On{37, 0x01};  // L14
inline constexpr StatusBit IsSupermarketReheatWithRH{38, 0x40};
inline constexpr StatusBit IsSupermarketReheatNoRH{38, 0x20};
inline constexpr StatusBit IsFreshAirReheat{38, 0x10};

// Options and the inputs of the FS board
inline constexpr StatusBit IsFSBoardPresent{39, 0x02};  // reads W1 to Y2 from software 5.00 on
inline constexpr StatusBit IsFourStageThermostat{39, 0x01};
bool HasFourStageThermostat(Address unit);  // that bit, where the unit's software knows four stages
inline constexpr StatusBit IsW4InputOn{40, 0x80};
inline constexpr StatusBit IsW3InputOn{40, 0x40};
inline constexpr StatusBit IsFSBoardW2InputOn{40, 0x20};
inline constexpr StatusBit IsFSBoardW1InputOn{40, 0x10};
inline constexpr StatusBit IsY4InputOn{40, 0x08};
inline constexpr StatusBit IsY3InputOn{40, 0x04};
inline constexpr StatusBit IsFSBoardY2InputOn{40, 0x02};
inline constexpr StatusBit IsFSBoardY1InputOn{40, 0x01};
inline constexpr StatusBit IsTwoStageEcmUnit{41, 0x80};  // two-stage compressor and ECM blower
inline constexpr StatusBit IsMGVFitted{41, 0x04};
inline constexpr StatusBit IsExhaustFanStage2Fitted{41, 0x02};

// Compressors held back
inline constexpr StatusBit IsLoadShedding{43, 0x80};
inline constexpr StatusBit IsFreshAirCooling{43, 0x40};  // fresh-air tempering
inline constexpr StatusBit IsLowAmbientLockout{43, 0x02};

// Economizer details
inline constexpr StatusValue GetOACVoltage{47, 0, 10, 255};  // 0 to 10 V
inline constexpr StatusByte GetStatusByte51{51};             // detail of the economizer's temperature mode
inline constexpr StatusBit IsStatusByte56Bit5Clear{56, 0x20, 0};  // with bit 3: the control mode
inline constexpr StatusBit IsGlobalInputOn{56, 0x10};
inline constexpr StatusBit IsStatusByte56Bit3Clear{56, 0x08, 0};
inline constexpr StatusBit IsEconDifferential{56, 0x04};
inline constexpr StatusByte GetEconDamperDriver{57};  // percent of travel
inline constexpr StatusBit IsEconOverride{58, 0x80};
inline constexpr StatusBit IsEconOutdoorAirSuitable{58, 0x20};  // as the economizer itself sees it

// What a unit says of its zone devices.
inline constexpr StatusByte GetZoneDeviceConfig{59};
enum ZoneConfigBits {
  RelayBit = 0x80,      // they are reached through the unit only
  OwnSensorBit = 0x40,  // a comfort sensor of its own
  ZoneLinkBit = 0x20,
  ZoneBlockBits = 0x0F,  // which status blocks its zone link has
};
inline constexpr StatusBit HasSensorOnBus{59, RelayBit | OwnSensorBit, OwnSensorBit};

// Economizer settings and sensors
inline constexpr StatusByte GetEconMaxDamperSetting{60};           // percent
inline constexpr StatusByte GetEconMinDamperSetting{62};           // percent
inline constexpr StatusValue GetEnthalpySetpoint{63, 0, 0.08032};  // mA
inline constexpr StatusValue GetIndoorEnthalpy{64, 0, 0.08032};    // mA
inline constexpr StatusValue GetOutdoorEnthalpy{65, 0, 0.08032};   // mA

// Alarms and the zone sensor
inline constexpr StatusByte GetAlarmPointer{66};  // where the unit writes its next alarm, 164 to 247
inline constexpr StatusValue GetZoneSensorTemperature{71, 100, -1, 4};  // A2, deg F
inline constexpr StatusByte GetZoneSensorRaw{71};                       // 0 or 255: no sensor
