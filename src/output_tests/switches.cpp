#include "output_tests/switches.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "output_tests/rooftop/fitted_parts.h"
#include "status/states.h"

namespace {

using Unit = const ExpectedState&;

bool AnyMayBeOn(Unit unit, std::initializer_list<StatusBit> points) {
  return std::ranges::any_of(points, [&](const StatusBit& point) { return unit.MayBeOn(point); });
}

bool HeatIsOn(Unit unit) {
  return AnyMayBeOn(unit, {IsHeatStage1On, IsHeatStage2On, IsHeatStage3On, IsHeatStage4On});
}
bool CompressorIsOn(Unit unit) {
  return AnyMayBeOn(unit, {IsCompressor1On, IsCompressor2On, IsCompressor3On, IsCompressor4On});
}
bool ElectricHeatIsOn(Unit unit) { return HasElectricHeat(GetDeviceType(unit.unit)) && HeatIsOn(unit); }
bool BlowerIsOff(Unit unit) { return unit.MayBeOff(IsBlowerOn); }

bool WIsOn(Unit unit) { return AnyMayBeOn(unit, {IsW1InputOn, IsW2InputOn}); }
bool YIsOn(Unit unit) { return AnyMayBeOn(unit, {IsY1InputOn, IsY2InputOn}); }
bool GIsOff(Unit unit) { return unit.MayBeOff(IsGInputOn); }
bool YHoldsG(Unit unit) { return YIsOn(unit) && IsStatusByte24Bit6(unit.unit); }

bool DelayRuns(Unit unit) {
  return std::ranges::any_of(std::array{1, 2, 3, 4}, [&](int number) {
    const State* state = FittedCompressorState(unit.unit, number);
    return state == &MinimumRunTime || state == &Delay;
  });
}
// The second stage of a heat pump joins its running compressors.
bool DelayHoldsW2(Unit unit) { return !IsTHxType(GetDeviceType(unit.unit)) && DelayRuns(unit); }

constexpr auto NotTogether = "Compressor and Electric Heat is not allowed to be on at the same time.";
constexpr auto ClearDelayFirst = "Compressor delay must be cleared before W Input(s) is enabled";

const QList<Interlock> BeforeBlowerOff = {
    {&ElectricHeatIsOn, "Blower is not allowed to turn off while electric heat is on."}};
const QList<Interlock> BeforeCompressor = {{&ElectricHeatIsOn, NotTogether}};
const QList<Interlock> BeforeElectricHeat = {
    {&BlowerIsOff, "Electric heat is not allowed to turn on unless blower is on."},
    {&CompressorIsOn, NotTogether}};

const QList<Switch> Outputs = {
    {"cmdOutputTest(0)", IsBlowerOn, 0x80, {}, BeforeBlowerOff},
    {"cmdOutputTest(1)", IsOutdoorFan1On, 0x51},
    {"cmdOutputTest(2)", IsOutdoorFan2On, 0x52},
    {"cmdOutputTest(3)", IsOutdoorFan3On, 0x53},
    {"cmdOutputTest(4)", IsOutdoorFan4On, 0x54},
    {"cmdOutputTest(5)", IsOutdoorFan5On, 0x55},
    {"cmdOutputTest(6)", IsOutdoorFan6On, 0x56},
    {"cmdOutputTest(7)", IsReversingValve1On, 0x61},
    {"cmdOutputTest(8)", IsReversingValve2On, 0x62},
    {"cmdOutputTest(9)", IsServiceRelayOn, 0x30},
    {"cmdOutputTest(10)", IsReheatValve1On, 0x71},
    {"cmdOutputTest(11)", IsReheatValve2On, 0x72},
    {"cmdOutputTest(12)", IsExhaustFanStage1On, 0x81},
    {"cmdOutputTest(13)", IsVAVRelayOutputOn, 0x82},
    {"cmdOutputTest(14)", IsCompressor1On, 0x01, BeforeCompressor},
    {"cmdOutputTest(15)", IsCompressor2On, 0x02, BeforeCompressor},
    {"cmdOutputTest(16)", IsCompressor3On, 0x03, BeforeCompressor},
    {"cmdOutputTest(17)", IsCompressor4On, 0x04, BeforeCompressor},
};
const QList<Switch> GasHeat = {
    {"cmdOutputTest(18)", IsHeatStage1On, 0x21},
    {"cmdOutputTest(19)", IsHeatStage2On, 0x22},
    {"cmdOutputTest(20)", IsHeatStage3On, 0x23},
    {"cmdOutputTest(21)", IsHeatStage4On, 0x24},
};
const QList<Switch> ElectricHeat = {
    {"cmdOutputTest(18)", IsHeatStage1On, 0x11, BeforeElectricHeat},
    {"cmdOutputTest(19)", IsHeatStage2On, 0x12, BeforeElectricHeat},
    {"cmdOutputTest(20)", IsHeatStage3On, 0x13, BeforeElectricHeat},
    {"cmdOutputTest(21)", IsHeatStage4On, 0x14, BeforeElectricHeat},
};

const QList<Switch> OutputsOfNTC = {
    {"cmdNTCOutputTest(0)", IsCompressor1On, 0x01},  //
    {"cmdNTCOutputTest(1)", IsCompressor2On, 0x02},  //
    {"cmdNTCOutputTest(2)", IsCompressor3On, 0x03},  //
    {"cmdNTCOutputTest(3)", IsHeatStage1On, 0x11},   //
    {"cmdNTCOutputTest(4)", IsHeatStage2On, 0x12},   //
    {"cmdNTCOutputTest(5)", IsBlowerOn, 0x80},       //
    {"cmdNTCOutputTest(6)", IsOccupied, 0x90},       //
    {"cmdNTCOutputTest(7)", IsReversingValve1On, 0x61},
};

const QList<Switch> Inputs = {
    {"cmdThermostatTest(1)",
     IsW1InputOn,
     0x20,
     {{&YIsOn, "Y Input(s) must be turned OFF before W1 is enabled"}, {&DelayRuns, ClearDelayFirst}}},
    {"cmdThermostatTest(2)",
     IsW2InputOn,
     0x21,
     {{&YIsOn, "Y Input(s) must be turned OFF before W2 is enabled"}, {&DelayHoldsW2, ClearDelayFirst}}},
    {"cmdThermostatTest(3)",
     IsY1InputOn,
     0x22,
     {{&GIsOff, "G Input must be turned ON before Y1"},
      {&WIsOn, "W Input(s) must be turned OFF before Y1 is enabled"}}},
    {"cmdThermostatTest(4)",
     IsY2InputOn,
     0x23,
     {{&GIsOff, "G Input must be turned ON before Y2"},
      {&WIsOn, "W Input(s) must be turned OFF before Y2 is enabled"}}},
    {"cmdThermostatTest(5)",
     IsGInputOn,
     0x25,
     {},
     {{&YHoldsG, ""},
      {&YIsOn, "All Y Inputs must be turned OFF before G"},
      {&CompressorIsOn, "Compressor delays must be cleared before G is turned OFF"}}},
};
const QList<Switch> SmokeAndEconomizer = {
    {"cmdThermostatTest(0)", IsSmokeAlarmOn, 0x40},
    {.button = "cmdThermostatTest(6)", .state = IsEconStateOverride, .offCommand = 0x54, .onCommand = 0x55},
};

}  // namespace

bool Switch::IsOn(Address unit) const {
  return std::visit([unit](const auto& bit) { return bit(unit); }, state);
}

std::optional<Interlock> Switch::WhatForbids(bool on, const ExpectedState& unit) const {
  for (const Interlock& interlock : on ? beforeOn : beforeOff) {
    if (interlock.forbids(unit)) return interlock;
  }
  return {};
}

QList<Switch> RooftopOutputs(int type) {
  if (!IsVRXType(type)) return Outputs;  // nobody knows how it heats
  return Outputs + (HasElectricHeat(type) ? ElectricHeat : GasHeat);
}

const QList<Switch>& NTCOutputs() { return OutputsOfNTC; }
const QList<Switch>& ThermostatInputs() { return Inputs; }
const QList<Switch>& LastingInputs() { return SmokeAndEconomizer; }
