#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "status/air_temperatures.h"
#include "status/demand.h"
#include "status/start_state.h"
#include "status/states.h"
#include "status/unit_status.h"

namespace {

// The first status byte tells which equipment the thermostat runs, the second the state of its inputs.
enum Equipment { HeatPump1 = 0x01, HeatPump2 = 0x02 };
int CoolingStages(int equipment) { return (equipment >> 2) & 3; }
int HeatingStages(int equipment) { return equipment & 0x20 ? 2 : equipment & 0x10 ? 1 : 0; }

// An optional input has the function that a parameter of block A3 gives it.
struct OptionalInput {
  const char* title;
  const char* cell;
  int parameter;
  StatusBit active;
  const char* functions[3];  // by the parameter's value; the first is also any other's
};
const OptionalInput OptionalInputs[] = {
    {"lblunitstatus(11)", "lbla17", 3, {1, 0x02}, {"Service Input Energized", "Dirty Filter"}},
    {"lblunitstatus(12)", "lbxFan(0)", 2, {1, 0x08}, {"NO Input Energ.", "Smoke Alarm"}},
    {"lblunitstatus(13)",
     "lbxFan(1)",
     1,
     {1, 0x04},
     {"NC Input Energ.", "Blower Overload Trip", "Loss of Phase Protector Trip"}},
};

void ShowOptionalInputs(Screen& screen, Address unit) {
  screen["fraustatus(2)"].caption = "Optional Inputs";
  for (const OptionalInput& input : OptionalInputs) {
    const int value = OrvaDeviceBlock[InputsBlock][unit][input.parameter];
    const char* function = value < 3 ? input.functions[value] : nullptr;
    screen[input.title].caption = function ? function : input.functions[0];
    ShowSwitch(screen, {input.cell, nullptr, input.active, Yes, No}, unit);
  }
}

void ShowHeatingOutputs(Screen& screen, Address unit, int stages) {
  screen["fraustatus(4)"].caption = "Heating Outputs";
  screen["lblHeatingTitle(0)"].caption.clear();
  screen.Enable({"lblHeatingTitle(3)", "lblHeatingTitle(4)"}, false);
  screen["lblHeating(0)"].caption = "W1";
  screen["lblHeating(2)"].caption = "W2";
  screen["lblHeating(2)"].enabled = true;
  screen.Hide({"lblHeating(1)", "lblA12", "lblHeating(3)", "lblW2"});  // there are two stages at most
  if (stages > 0) ShowSwitch(screen, {"lblA3", nullptr, IsHeatStage1On, On, Off}, unit);
  if (stages > 1) ShowSwitch(screen, {"lblW1", nullptr, IsHeatStage2On, On, Off}, unit);
}

void ShowCoolingOutputs(Screen& screen, Address unit, int stages) {
  screen["fraustatus(5)"].caption = "Cooling Outputs";
  screen["lblCompressorTitle(0)"].caption.clear();
  screen.Enable({"lblCompressorTitle(2)", "lblCompressorTitle(3)", "lblCompressorTitle(4)"}, false);
  screen.Hide({"lblCompressor4", "lblK146", "lblS96", "lblS97", "lblS95"});
  const struct {
    const char* number;
    const char* name;
    const char* cell;
    StatusBit on, lockout;
  } rows[] = {{"lblCompressor1", "Y1", "lblK1", IsCompressor1On, IsCompressor1Lockout},
              {"lblCompressor2", "Y2", "lblK2", IsCompressor2On, IsCompressor2Lockout},
              {"lblCompressor3", "Y3", "lblK14", IsCompressor3On, IsCompressor3Lockout}};
  for (const auto& [number, name, cell, on, lockout] : rows) {
    screen[number].caption = name;
    screen[number].enabled = stages > 0;
    if (stages-- > 0) ShowState(screen, cell, nullptr, on(unit) ? On : lockout(unit) ? Delay : Off);
  }
}

}  // namespace

Screen ThermostatStatus(Address unit, int zone) {
  Screen screen = StartOfUnitStatus();
  ShowDemand(screen, unit, zone);
  ShowAirTemperatures(screen, unit);
  const double co2 = RoundHalfEven(GetCO2Level(unit));
  screen["lblunitstatus(9)"].enabled = co2 > 0;
  if (co2 > 0) screen.Say("lblSensors(3)", WholeText(co2) + " ppm");
  ShowHumidity(screen, unit);

  if (!IsTwoStageEcmUnit(unit))
    ShowSwitch(screen, {"lblFanBlower(6)", nullptr, IsBlowerOn, On, Off}, unit);
  else if (BlowerDataReceived[unit])
    screen.Say("lblFanBlower(6)", QString(" %1%").arg(UnitReply150Table[unit][3] * 10), {}, StatusForeColor);
  ShowSwitch(screen, {"lblFanBlower(7)", nullptr, {1, 0x01}, Ok, Open}, unit);

  const int equipment = GetStatusByteChecked(unit, 0);
  ShowOptionalInputs(screen, unit);
  ShowHeatingOutputs(screen, unit, HeatingStages(equipment));
  ShowCoolingOutputs(screen, unit, CoolingStages(equipment));
  const int heatPump = equipment & (HeatPump1 | HeatPump2);
  if (heatPump == HeatPump1 || heatPump == HeatPump2) {
    screen["lblCompressorTitle(5)"].enabled = true;
    ShowSwitch(screen, {"lblL1", nullptr, IsReversingValve1On, On, Off}, unit);
  }
  ShowDamperTravel(screen, unit);
  return screen;
}
