#include "core/device_types.h"
#include "core/unit_tables.h"
#include "status/rooftop_rows.h"
#include "status/states.h"
#include "status/status_fields.h"

using namespace StatusTab;

namespace {

// A heat section with its safety switches. An electric one has only the limits.
struct Section {
  StatusBit lowStage;
  SwitchCell primaryLimit, secondaryLimit;
  SwitchCell gasValve, combustionAir, rollOut;
};
const Section Sections[] = {
    {IsHeatStage1On,
     {Heat1.primaryLimit, "S10", IsPrimaryLimit1Open, Open, Ok},
     {Heat1.secondaryLimit, "S21", IsSecondaryLimit1Open, Open, Ok},
     {Heat1.gasValve, "GV1", IsGasValve1SenseOn, On, Off},
     {Heat1.combustionAir, "S18", IsCab1OrElecHeat2LimitOk, Ok, Open},
     {Heat1.rollOut, "S47", IsRos1OrElecHeat1LimitOpen, Open, Ok}},
    {IsHeatStage3On,
     {Heat2.primaryLimit, "S99", IsPrimaryLimit2Open, Open, Ok},
     {Heat2.secondaryLimit, "S100", IsSecondaryLimit2Open, Open, Ok},
     {Heat2.gasValve, "GV3", IsGasValve2SenseOn, On, Off},
     {Heat2.combustionAir, "S45", IsCab2Ok, Ok, Open},
     {Heat2.rollOut, "S69", IsRos2Open, Open, Ok}},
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
  ShowSwitch(screen, {Heat1.gasValve, "S15", IsRos1OrElecHeat1LimitOpen, Open, Ok}, unit);
  if (second && !IsRos1OrElecHeat1LimitOpen(unit))
    ShowSwitch(screen, {Heat2.gasValve, "S63", IsCab1OrElecHeat2LimitOk, Ok, Open}, unit);
}

// The relays of the four heat stages.
struct Stage {
  const HeatRow& row;
  StatusBit on;
  const char* gas;
  const char* electric;
};
const Stage Stages[] = {
    {Heat1, IsHeatStage1On, "A3", "K15"},
    {Heat1High, IsHeatStage2On, "W2", "K16"},
    {Heat2, IsHeatStage3On, "A12", "K17"},
    {Heat2High, IsHeatStage4On, "W2", "K18"},
};

}  // namespace

void ShowHeating(Screen& screen, Address unit) {
  const int type = GetDeviceType(unit);
  const bool electric = IsTCxType(type) || IsTHxType(type);
  const bool second = HasBoard(type, HeatBoard);

  int number = 0;
  for (const Stage& stage : Stages) {
    if (++number > 2 && !second) break;
    screen[stage.row.title].enabled = true;
    ShowSwitch(screen, {stage.row.state, electric ? stage.electric : stage.gas, stage.on, On, Off}, unit);
  }

  screen[HeatHeads.secondaryLimit].enabled = true;
  ShowLimits(screen, Sections[0], unit);
  if (electric) {
    screen.Say(HeatHeads.gasValve, "EH", "Electric Heat Limits");
    ShowElectricLimits(screen, unit, second || IsTHxType(type));
    return;
  }
  screen.Enable({HeatHeads.combustionAir, HeatHeads.rollOut});
  ShowBurner(screen, Sections[0], unit);
  if (!second) return;
  ShowLimits(screen, Sections[1], unit);
  ShowBurner(screen, Sections[1], unit);
}
