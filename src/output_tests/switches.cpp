#include "output_tests/switches.h"

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "output_tests/rooftop/fitted_parts.h"
#include "output_tests/rooftop/rooftop_fields.h"
#include "status/states.h"

using namespace RooftopTest;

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

// The commands of such rows follow one another.
QList<Switch> Switches(std::span<const PointRow> rows, int offCommand,
                       const QList<Interlock>& beforeOn = {}) {
  QList<Switch> switches;
  for (const PointRow& row : rows) switches.append(Switch{row, offCommand++, beforeOn});
  return switches;
}

const QList<Switch> Outputs = QList<Switch>{{Blower, 0x80, {}, BeforeBlowerOff}, {ServiceRelay, 0x30}} +  //
                              Switches(Compressors, 0x01, BeforeCompressor) +                             //
                              Switches(Fans, 0x51) +                                                      //
                              Switches(ReversingValves, 0x61) +                                           //
                              Switches(ReheatValves, 0x71) +                                              //
                              Switches(ExhaustRelays, 0x81);
const QList<Switch> GasHeat = Switches(HeatStages, 0x21);
const QList<Switch> ElectricHeat = Switches(HeatStages, 0x11, BeforeElectricHeat);

const QList<Switch> Inputs = {
    {W1,
     0x20,
     {{&YIsOn, "Y Input(s) must be turned OFF before W1 is enabled"}, {&DelayRuns, ClearDelayFirst}}},
    {W2,
     0x21,
     {{&YIsOn, "Y Input(s) must be turned OFF before W2 is enabled"}, {&DelayHoldsW2, ClearDelayFirst}}},
    {Y1,
     0x22,
     {{&GIsOff, "G Input must be turned ON before Y1"},
      {&WIsOn, "W Input(s) must be turned OFF before Y1 is enabled"}}},
    {Y2,
     0x23,
     {{&GIsOff, "G Input must be turned ON before Y2"},
      {&WIsOn, "W Input(s) must be turned OFF before Y2 is enabled"}}},
    {G,
     0x25,
     {},
     {{&YHoldsG, ""},
      {&YIsOn, "All Y Inputs must be turned OFF before G"},
      {&CompressorIsOn, "Compressor delays must be cleared before G is turned OFF"}}},
};
const QList<Switch> SmokeAndEconomizer = {
    {Smoke, 0x40},
    {EconomizerOperation, 0x54, {}, {}, 0x55},
};

}  // namespace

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

const QList<Switch>& ThermostatInputs() { return Inputs; }
const QList<Switch>& LastingInputs() { return SmokeAndEconomizer; }
