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
void ShowLimits(Cells& cells, const Section& section, Address unit) {
  ShowSwitch(cells, section.primaryLimit, unit);
  if (!section.primaryLimit.bit(unit)) ShowSwitch(cells, section.secondaryLimit, unit);
}

void ShowBurner(Cells& cells, const Section& section, Address unit) {
  ShowSwitch(cells, section.gasValve, unit);
  if (!section.lowStage(unit)) return;
  ShowSwitch(cells, section.rollOut, unit);
  if (!section.rollOut.bit(unit)) ShowSwitch(cells, section.combustionAir, unit);
}

void ShowElectricLimits(Cells& cells, Address unit, bool second) {
  if (!IsHeatStage1On(unit) && !IsHeatStage2On(unit) && !IsHeatStage3On(unit) && !IsHeatStage4On(unit))
    return;
  ShowSwitch(cells, {"lblGV1", "S15", IsRos1OrElecHeat1LimitOpen, Open, Ok}, unit);
  if (second && !IsRos1OrElecHeat1LimitOpen(unit))
    ShowSwitch(cells, {"lblGV3", "S63", IsCab1OrElecHeat2LimitOk, Ok, Open}, unit);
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

void ShowHeating(Cells& cells, Address unit) {
  const int type = GetDeviceType(unit);
  const bool electric = IsTCxType(type) || IsTHxType(type);
  const bool second = HasBoard(type, HeatBoard);

  int number = 0;
  for (const Stage& stage : Stages) {
    if (++number > 2 && !second) break;
    cells[stage.number].enabled = true;
    ShowSwitch(cells, {stage.cell, electric ? stage.electric : stage.gas, stage.on, On, Off}, unit);
  }

  cells["lblHeatingTitle(5)"].enabled = true;
  ShowLimits(cells, Sections[0], unit);
  if (electric) {
    cells.Say("lblHeatingTitle(3)", "EH", "Electric Heat Limits");
    ShowElectricLimits(cells, unit, second || IsTHxType(type));
    return;
  }
  cells["lblHeatingTitle(6)"].enabled = cells["lblHeatingTitle(7)"].enabled = true;
  ShowBurner(cells, Sections[0], unit);
  if (!second) return;
  ShowLimits(cells, Sections[1], unit);
  ShowBurner(cells, Sections[1], unit);
}
