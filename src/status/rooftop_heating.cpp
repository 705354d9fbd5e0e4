#include "core/device_types.h"
#include "core/unit_tables.h"
#include "status/rooftop_rows.h"
#include "status/states.h"

namespace {

// A heat section with its safety switches. An electric one has only the limits.
struct Section {
  StatusBit lowStage;
  SwitchCell primaryLimit, secondaryLimit;
  SwitchCell gasValve, combustionAir, rollOut;
};
const Section Sections[] = {
    {IsHeatStage1On,
     {"lblS10", "S10", IsPrimaryLimit1Open, Open, Ok},
     {"lblS21", "S21", IsSecondaryLimit1Open, Open, Ok},
     {"lblGV1", "GV1", IsGasValve1SenseOn, On, Off},
     {"lblS18", "S18", IsCab1OrElecHeat2LimitOk, Ok, Open},
     {"lblS47", "S47", IsRos1OrElecHeat1LimitOpen, Open, Ok}},
    {IsHeatStage3On,
     {"lblS99", "S99", IsPrimaryLimit2Open, Open, Ok},
     {"lblS100", "S100", IsSecondaryLimit2Open, Open, Ok},
     {"lblGV3", "GV3", IsGasValve2SenseOn, On, Off},
     {"lblS45", "S45", IsCab2Ok, Ok, Open},
     {"lblS69", "S69", IsRos2Open, Open, Ok}},
};

// The switches are wired one behind the other: behind an open one nothing can be said of the next.
void ShowLimits(Screen& screen, const Section& section, Address unit) {
  ShowSwitch(screen, section.primaryLimit, unit);
  if (!section.primaryLimit.bit(unit)) ShowSwitch(screen, section.secondaryLimit, unit);
}

void ShowBurner(Screen& screen, const Section& section, Address unit) {
  ShowSwitch(screen, section.gasValve, unit);
  if (!section.lowStage(unit)) return;
  ShowSwitch(screen, section.rollOut, unit);
  if (!section.rollOut.bit(unit)) ShowSwitch(screen, section.combustionAir, unit);
}

void ShowElectricLimits(Screen& screen, Address unit, bool second) {
  if (!IsHeatStage1On(unit) && !IsHeatStage2On(unit) && !IsHeatStage3On(unit) && !IsHeatStage4On(unit))
    return;
  ShowSwitch(screen, {"lblGV1", "S15", IsRos1OrElecHeat1LimitOpen, Open, Ok}, unit);
  if (second && !IsRos1OrElecHeat1LimitOpen(unit))
    ShowSwitch(screen, {"lblGV3", "S63", IsCab1OrElecHeat2LimitOk, Ok, Open}, unit);
}

// The relays of the four heat stages.
struct Stage {
  const char* number;
  const char* cell;
  StatusBit on;
  const char* gas;
  const char* electric;
};
const Stage Stages[] = {
    {"lblHeating(0)", "lblA3", IsHeatStage1On, "A3", "K15"},
    {"lblHeating(1)", "lblA12", IsHeatStage2On, "W2", "K16"},
    {"lblHeating(2)", "lblW1", IsHeatStage3On, "A12", "K17"},
    {"lblHeating(3)", "lblW2", IsHeatStage4On, "W2", "K18"},
};

}  // namespace

void ShowHeating(Screen& screen, Address unit) {
  const int type = GetDeviceType(unit);
  const bool electric = IsTCxType(type) || IsTHxType(type);
  const bool second = HasBoard(type, HeatBoard);

  int number = 0;
  for (const Stage& stage : Stages) {
    if (++number > 2 && !second) break;
    screen[stage.number].enabled = true;
    ShowSwitch(screen, {stage.cell, electric ? stage.electric : stage.gas, stage.on, On, Off}, unit);
  }

  screen["lblHeatingTitle(5)"].enabled = true;
  ShowLimits(screen, Sections[0], unit);
  if (electric) {
    screen.Say("lblHeatingTitle(3)", "EH", "Electric Heat Limits");
    ShowElectricLimits(screen, unit, second || IsTHxType(type));
    return;
  }
  screen.Enable({"lblHeatingTitle(6)", "lblHeatingTitle(7)"});
  ShowBurner(screen, Sections[0], unit);
  if (!second) return;
  ShowLimits(screen, Sections[1], unit);
  ShowBurner(screen, Sections[1], unit);
}
