#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "status/rooftop_rows.h"
#include "status/states.h"
#include "status/status_fields.h"

using namespace StatusTab;

namespace {

struct Compressor {
  const CompressorRow& row;
  const char* designator;
  StatusBit on, timer, lockout;
  SwitchCell switches[3];
};
const Compressor Compressors[] = {
    {Compressor1,
     "K1",
     IsCompressor1On,
     IsCompressor1TimeDelay,
     IsCompressor1Lockout,
     {{Compressor1.highPressure, "S4", IsHighPressure1Ok, Ok, Open},
      {Compressor1.lowPressure, "S87", IsLowPressure1Ok, Ok, Open},
      {Compressor1.freezestat, "S49", IsFreezestat1Open, Open, Ok}}},
    {Compressor2,
     "K2",
     IsCompressor2On,
     IsCompressor2TimeDelay,
     IsCompressor2Lockout,
     {{Compressor2.highPressure, "S7", IsHighPressure2Ok, Ok, Open},
      {Compressor2.lowPressure, "S88", IsLowPressure2Ok, Ok, Open},
      {Compressor2.freezestat, "S50", IsFreezestat2Open, Open, Ok}}},
    {Compressor3,
     "K14",
     IsCompressor3On,
     IsCompressor3TimeDelay,
     IsCompressor3Lockout,
     {{Compressor3.highPressure, "S28", IsHighPressure3Ok, Ok, Open},
      {Compressor3.lowPressure, "S98", IsLowPressure3Ok, Ok, Open},
      {Compressor3.freezestat, "S53", IsFreezestat3Open, Open, Ok}}},
    {Compressor4,
     "K146",
     IsCompressor4On,
     IsCompressor4TimeDelay,
     IsCompressor4Lockout,
     {{Compressor4.highPressure, "S96", IsHighPressure4Ok, Ok, Open},
      {Compressor4.lowPressure, "S97", IsLowPressure4Ok, Ok, Open},
      {Compressor4.freezestat, "S95", IsFreezestat4Open, Open, Ok}}},
};

// What only a heat pump's refrigerant circuit has: its reversing valve and defrost switches.
const SwitchCell HeatPumpCircuits[][3] = {
    {{Compressor1.reversingValve, "L1", IsReversingValve1On, On, Off},
     {Compressor1.defrostTemperature, "S6", IsDefrostTempSwitch1On, On, Off},
     {Compressor1.defrostPressure, "S46", IsDefrostPressureSwitch1On, On, Off}},
    {{Compressor2.reversingValve, "L2", IsReversingValve2On, On, Off},
     {Compressor2.defrostTemperature, "S9", IsDefrostTempSwitch2On, On, Off},
     {Compressor2.defrostPressure, "S104", IsDefrostPressureSwitch2On, On, Off}},
};

// A heat pump defrosts by cooling while the heat is asked for.
bool IsDefrosting(Address unit, const StatusBit& reversingValve) {
  return reversingValve(unit) && IsHeatingWanted(unit) && IsCoolingWanted(unit);
}

// These two hold the whole unit back, whatever each compressor would do.
const State& HeldBack(Address unit, const State& otherwise) {
  if (IsLowAmbientLockout(unit)) return LowAmbient;
  return IsLoadShedding(unit) ? LoadShedding : otherwise;
}

// Until the unit has told its equipment, it may have all that its boards allow.
bool MayHaveCompressor(Address unit, int number) {
  const int type = GetDeviceType(unit);
  if (number == 1) return true;
  if (number == 2) return HasBoard(type, CompressorBoard1);
  constexpr int ThirdBit = 0x40, FourthBit = 0x80;
  // Who has a fourth compressor has a third, also when only its own bit is set.
  return !IsTHxType(type) && HasBoard(type, CompressorBoard2) &&
         (!HasToldEquipment(unit) || EquipmentConfigReply[unit][1] >= (number == 3 ? ThirdBit : FourthBit));
}

struct Fan {
  const char* title;
  SwitchCell cell;
};
const Fan OutdoorFans[] = {
    {Fan1.title, {Fan1.value, "K10", IsOutdoorFan1On, On, Off}},
    {Fan2.title, {Fan2.value, "K68", IsOutdoorFan2On, On, Off}},
    {Fan3.title, {Fan3.value, "K149", IsOutdoorFan3On, On, Off}},
    {Fan4.title, {Fan4.value, "K150", IsOutdoorFan4On, On, Off}},
    {Fan5.title, {Fan5.value, "K152", IsOutdoorFan5On, On, Off}},
    {Fan6.title, {Fan6.value, "K153", IsOutdoorFan6On, On, Off}},
};

}  // namespace

const State& CompressorState(Address unit, int number) {
  const Compressor& compressor = Compressors[number - 1];
  if (compressor.on(unit)) {
    const bool heatPump = IsTHxType(GetDeviceType(unit));
    if (heatPump && IsDefrosting(unit, HeatPumpCircuits[number - 1][0].bit)) return Defrost;
    return compressor.timer(unit) ? MinimumRunTime : On;
  }
  if (compressor.timer(unit)) return Delay;
  return compressor.lockout(unit) ? Lockout : Off;
}

bool MayHaveFan(Address unit, int number) {
  const int type = GetDeviceType(unit), most = IsTHxType(type) ? 4 : 6;
  const int count = HasToldEquipment(unit) ? EquipmentConfigReply[unit][2] : most;
  if (number == 1) return true;
  // The second fan of a heat pump is wired as its fan 3.
  if (IsTHxType(type))
    return HasBoard(type, CompressorBoard1) && (number == 3 ? count >= 2 : number <= 4 && count == 4);
  return HasBoard(type, number == 2 ? CompressorBoard1 : CompressorBoard2) && count >= number;
}

void ShowCompressors(Screen& screen, Address unit) {
  const bool heatPump = IsTHxType(GetDeviceType(unit));
  const bool oneTwoStageCompressor = IsTwoStageEcmUnit(unit);
  if (oneTwoStageCompressor) screen[CompressorHeads.title].caption = "Stages";

  int number = 0;
  for (const Compressor& compressor : Compressors) {
    if (!MayHaveCompressor(unit, ++number)) continue;
    screen[compressor.row.title].enabled = true;
    if (number > 2 && !HasToldEquipment(unit)) continue;
    const State& own = CompressorState(unit, number);
    ShowState(screen, compressor.row.state, compressor.designator,
              heatPump && number == 2 ? own : HeldBack(unit, own));
    // The second stage of a two-stage compressor has no switches of its own.
    if (number != 2 || !oneTwoStageCompressor) ShowSwitches(screen, compressor.switches, unit);
    if (heatPump) ShowSwitches(screen, HeatPumpCircuits[number - 1], unit);
  }
  const CompressorRow& heads = CompressorHeads;
  screen.Enable({heads.reversingValve, heads.defrostTemperature, heads.defrostPressure}, heatPump);
}

void ShowFans(Screen& screen, Address unit) {
  int number = 0;
  for (const Fan& fan : OutdoorFans) {
    if (!MayHaveFan(unit, ++number)) continue;
    screen[fan.title].enabled = true;
    if (number == 1 || HasToldEquipment(unit)) ShowSwitch(screen, fan.cell, unit);
  }
  const auto& blower = UnitReply150Table[unit];
  if (!IsTwoStageEcmUnit(unit))
    ShowSwitch(screen, {Blower.value, "K3", IsBlowerOn, On, Off}, unit);
  else if (BlowerDataReceived[unit])
    screen.Say(Blower.value, QString(" %1%/ %2 rpm").arg(blower[5]).arg(blower[3] * 10), {}, StatusForeColor);
  if (IsBlowerOn(unit)) ShowSwitch(screen, {AirFlow.value, "S52", IsAirFlowOk, Ok, Open}, unit);
}
