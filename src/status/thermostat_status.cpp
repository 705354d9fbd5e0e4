#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "status/air_temperatures.h"
#include "status/demand.h"
#include "status/start_state.h"
#include "status/states.h"
#include "status/status_fields.h"
#include "status/unit_status.h"

using namespace StatusTab;

namespace {

// The first status byte tells which equipment the thermostat runs, the second the state of its inputs.
enum Equipment { HeatPump1 = 0x01, HeatPump2 = 0x02 };
int CoolingStages(int equipment) { return (equipment >> 2) & 3; }
int HeatingStages(int equipment) { return equipment & 0x20 ? 2 : equipment & 0x10 ? 1 : 0; }

// An optional input has the function that a parameter of block A3 gives it. Without that, YES could be an
// alarm or not, and isn't said.
struct OptionalInput {
  Field field;
  int parameter;
  StatusBit active;
  const char* functions[3];  // by the parameter's value; the first is also any other's
};
const OptionalInput OptionalInputs[] = {
    {ServiceInput, 4, {1, 0x02}, {"Service Input Energized", "Dirty Filter"}},
    {NormallyOpenInput, 3, {1, 0x08}, {"NO Input Energ.", "Smoke Alarm"}},
    {NormallyClosedInput,
     2,
     {1, 0x04},
     {"NC Input Energ.", "Blower Overload Trip", "Loss of Phase Protector Trip"}},
};

void ShowOptionalInputs(Screen& screen, Address unit) {
  screen[OptionalInputFrame].caption = "Optional Inputs";
  for (const OptionalInput& input : OptionalInputs) {
    const std::optional<int> value = ReceivedParameter(unit, {BlockA3, input.parameter});
    const char* function = value && value < 3 ? input.functions[*value] : nullptr;
    screen[input.field.title].caption = function ? function : input.functions[0];
    if (value) ShowSwitch(screen, {input.field.value, nullptr, input.active, Yes, No}, unit);
  }
}

void ShowHeatingOutputs(Screen& screen, Address unit, int stages) {
  screen[HeatFrame].caption = "Heating Outputs";
  screen[HeatHeads.title].caption.clear();
  screen.Enable({HeatHeads.gasValve, HeatHeads.primaryLimit}, false);
  screen[Heat1.title].caption = "W1";
  screen[Heat2.title].caption = "W2";
  screen[Heat2.title].enabled = true;
  screen.Hide({Heat1High.title, Heat1High.state, Heat2High.title, Heat2High.state});  // two stages at most
  if (stages > 0) ShowSwitch(screen, {Heat1.state, nullptr, IsHeatStage1On, On, Off}, unit);
  if (stages > 1) ShowSwitch(screen, {Heat2.state, nullptr, IsHeatStage2On, On, Off}, unit);
}

void ShowCoolingOutputs(Screen& screen, Address unit, int stages) {
  screen[CompressorFrame].caption = "Cooling Outputs";
  screen[CompressorHeads.title].caption.clear();
  screen.Enable({CompressorHeads.highPressure, CompressorHeads.lowPressure, CompressorHeads.freezestat},
                false);
  screen.Hide({Compressor4.title, Compressor4.state, Compressor4.highPressure, Compressor4.lowPressure,
               Compressor4.freezestat});
  const struct {
    const CompressorRow& row;
    const char* name;
    StatusBit on, lockout;
  } rows[] = {{Compressor1, "Y1", IsCompressor1On, IsCompressor1Lockout},
              {Compressor2, "Y2", IsCompressor2On, IsCompressor2Lockout},
              {Compressor3, "Y3", IsCompressor3On, IsCompressor3Lockout}};
  for (const auto& [row, name, on, lockout] : rows) {
    screen[row.title].caption = name;
    screen[row.title].enabled = stages > 0;
    if (stages-- > 0) ShowState(screen, row.state, nullptr, on(unit) ? On : lockout(unit) ? Delay : Off);
  }
}

}  // namespace

Screen ThermostatStatus(Address unit, int zone) {
  Screen screen = StartOfUnitStatus();
  ShowDemand(screen, unit, zone);
  ShowAirTemperatures(screen, unit);
  const double co2 = RoundHalfEven(GetCO2Level(unit));
  screen[AirQuality.title].enabled = co2 > 0;
  if (co2 > 0) screen.Say(AirQuality.value, WholeText(co2) + " ppm");
  ShowHumidity(screen, unit);

  if (!IsTwoStageEcmUnit(unit))
    ShowSwitch(screen, {Blower.value, nullptr, IsBlowerOn, On, Off}, unit);
  else if (BlowerDataReceived[unit])
    screen.Say(Blower.value, QString(" %1%").arg(UnitReply150Table[unit][3] * 10), {}, StatusForeColor);
  ShowSwitch(screen, {AirFlow.value, nullptr, {1, 0x01}, Ok, Open}, unit);

  const int equipment = GetStatusByteChecked(unit, 0);
  ShowOptionalInputs(screen, unit);
  ShowHeatingOutputs(screen, unit, HeatingStages(equipment));
  ShowCoolingOutputs(screen, unit, CoolingStages(equipment));
  const int heatPump = equipment & (HeatPump1 | HeatPump2);
  if (heatPump == HeatPump1 || heatPump == HeatPump2) {
    screen[CompressorHeads.reversingValve].enabled = true;
    ShowSwitch(screen, {Compressor1.reversingValve, nullptr, IsReversingValve1On, On, Off}, unit);
  }
  ShowDamperTravel(screen, unit);
  return screen;
}
