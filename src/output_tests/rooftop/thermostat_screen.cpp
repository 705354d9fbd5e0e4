// The half "Thermostat Test".
#include <span>
#include "core/board_accessors.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "output_tests/rooftop/fitted_parts.h"
#include "output_tests/rooftop/rooftop_screen.h"
#include "output_tests/test_states.h"
#include "status/rooftop_rows.h"

namespace {

struct PointRow {
  const char* title;
  const char* state;
  const char* designator;
  StatusBit isOn = {0, 0};
};
constexpr PointRow Inputs[] = {
    {"lblTestTitle(0)", "lblTestW1", "W1", IsW1InputOn},
    {"lblTestTitle(1)", "lblTestW2", "W2", IsW2InputOn},
    {"lblTestTitle(2)", "lblTestY1", "Y1", IsY1InputOn},
    {"lblTestTitle(3)", "lblTestY2", "Y2", IsY2InputOn},
    {"lblTestTitle(4)", "lblTestG", "G", IsGInputOn},
    {"lblTestTitle(41)", "lblTestAlarm", "A17", IsSmokeAlarmOn},
};
constexpr PointRow FirstDefrost[] = {{"lblTestTitle(16)", "lblTestS6", "S6", IsDefrostTempSwitch1On},
                                     {"lblTestTitle(18)", "lblTestS46", "S46", IsDefrostPressureSwitch1On}};
constexpr PointRow SecondDefrost[] = {
    {"lblTestTitle(17)", "lblTestS9", "S9", IsDefrostTempSwitch2On},
    {"lblTestTitle(19)", "lblTestS104", "S104", IsDefrostPressureSwitch2On}};
constexpr PointRow GasValves[] = {{"lblTestTitle(39)", "lblTestGV1", "GV1", IsGasValve1SenseOn},
                                  {"lblTestTitle(40)", "lblTestGV2", "GV3", IsGasValve2SenseOn}};
constexpr PointRow Compressors[] = {{"lblTestTitle(12)", "lblTestK1", "K1"},
                                    {"lblTestTitle(13)", "lblTestK2", "K2"},
                                    {"lblTestTitle(14)", "lblTestK14", "K14"},
                                    {"lblTestTitle(15)", "lblTestK146", "K146"}};

void ShowPoints(Screen& screen, Address unit, std::span<const PointRow> rows, bool fitted) {
  for (const PointRow& row : rows) {
    screen.Enable({row.title}, fitted);
    if (fitted) ShowOnOff(screen, row.state, row.isOn(unit), row.designator);
  }
}

void ShowCompressorStates(Screen& screen, Address unit) {
  int number = 0;
  for (const PointRow& row : Compressors) {
    const State* state = FittedCompressorState(unit, ++number);
    screen.Enable({row.title}, state);
    if (state) ShowTested(screen, row.state, row.designator, *state);
  }
}

struct HeatStage {
  const char* title;
  const char* state;
  StatusBit isOn;
  struct Names {
    const char *caption, *toolTip, *designator;
  } gas, electric;
};
constexpr HeatStage HeatStages[] = {
    {"lblTestTitle(20)",
     "lblTestA3",
     IsHeatStage1On,  //
     {"Low Fire Burner 1", "A3 - W1", "A3"},
     {"Electric Heat 1-1", "K15", "K15"}},
    {"lblTestTitle(22)",
     "lblTestA12",
     IsHeatStage2On,  //
     {"High Fire Burner 1", "A3 - W2", "W2"},
     {"Electric Heat 2-1", "K16", "K16"}},
    {"lblTestTitle(21)",
     "lblTestHeat1",
     IsHeatStage3On,  //
     {"Low Fire Burner 2", "A12 - W1", "A12"},
     {"Electric Heat 1-2", "K17", "K17"}},
    {"lblTestTitle(23)",
     "lblTestHeat2",
     IsHeatStage4On,  //
     {"High Fire Burner 2", "A12 - W2", "W2"},
     {"Electric Heat 2-2", "K18", "K18"}},
};

void ShowHeatStages(Screen& screen, Address unit) {
  const int type = GetDeviceType(unit);
  const bool electric = HasElectricHeat(type), heatBoard = ShowsBoard(type, HeatBoard);
  int number = 0;
  for (const HeatStage& stage : HeatStages) {
    if (++number > 2 && !heatBoard) {
      screen.Hide({stage.title, stage.state});
      continue;
    }
    const HeatStage::Names& names = electric ? stage.electric : stage.gas;
    screen.Say(stage.title, names.caption, names.toolTip);
    ShowOnOff(screen, stage.state, stage.isOn(unit), names.designator);
  }
  ShowPoints(screen, unit, GasValves, heatBoard && !electric);
}

void ShowEconomizerBoard(Screen& screen, Address unit, const Screen& before) {
  const bool fitted = ShowsBoard(GetDeviceType(unit), EconomizerBoard);
  screen.Enable(
      {"lblTestTitle(6)", "lblTestTitle(7)", "lblTestTitle(8)", "lblTestTitle(9)", "cmdThermostatTest(6)"},
      fitted);
  if (!fitted) return;
  ShowTested(screen, "lblTestOAS", "OAS", IsOutdoorAirSuitable(unit) ? Yes : No);
  ShowOnOff(screen, "lblTestK65", IsExhaustFanStage1On(unit), "K65");
  screen.Say("lblTestDPos", WholeText(GetEconDamperPosition(unit)) + " %travel");
  const QString state = EconomizerState(unit);
  screen.Say("lblTestEconState", state.isEmpty() ? before.Caption("lblTestEconState") : state);
}

void ShowSiccavelBoard(Screen& screen, Address unit, const BarSettings& bars) {
  screen.Enable({"lblTestTitle(11)", "lblTestTitle(38)"}, SiccavelBoardPresent[unit]);
  screen.Enable({"hscrRHSetpointTest"}, bars.rhSetpoint.has_value());
  if (!SiccavelBoardPresent[unit]) return;
  screen.Say("lblTestA91", WholeText(GetIndoorRH(unit)) + " %");
  screen.Say("lblTestRHSetpoint(0)", WholeText(GetRHSetpoint(unit)) + " %");
  if (bars.rhSetpoint) screen.Say("lblTestRHSetpoint(1)", QString::number(*bars.rhSetpoint) + "%");
}

// In deg F, whatever unit the user has chosen: so the bars count.
void ShowAirSetpoint(Screen& screen, Address unit, const AirSetpoint& row, const BarSettings::Air& air) {
  const auto degrees = [](int value) { return QString::number(value) + QStringLiteral("°F"); };
  const bool used = row.IsUsedBy(unit);
  screen.Enable({row.title}, used);
  screen.Enable({row.bar}, used && air.position);
  if (!used) return;
  screen.Say(row.reported, air.reported ? degrees(*air.reported) : NoValue);
  if (air.position) screen.Say(row.position, degrees(*air.position));
}

void ShowGasValve(Screen& screen, Address unit, const BarSettings& bars) {
  const bool modulates = LowestGasValvePercent(unit).has_value();
  screen.Enable({"lblTestTitle(53)", "lblTestTitle(54)", "optTestMGV(0)", "optTestMGV(1)"}, modulates);
  screen.Enable({"hscrMGVTest", "lblTestMGVOutput(1)"}, modulates && bars.gasValveByHand);
  if (!modulates) return;
  const bool reported = HasBoardReported(ExpansionBoard::MGV, unit);
  if (reported) screen.Say("lblTestMGVOutput(0)", WholeText(GetMGVAnalogOutput1(unit) * 10) + "%");
  screen.Say("lblTestMGVOutput(1)", QString::number(bars.gasValve) + "%");
  const bool combustionAir = IsCab1OrElecHeat2LimitOk(unit);
  ShowOnOff(screen, "lblTestMGVOutput(2)", combustionAir);
  if (combustionAir && reported)
    screen["lblTestMGVOutput(2)"].caption = IsMGVRelayOutputOn(unit) ? "HI" : "LO";
}

}  // namespace

void ShowThermostatTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before) {
  const int type = GetDeviceType(unit);
  ShowPoints(screen, unit, Inputs, true);
  ShowCompressorStates(screen, unit);
  ShowHeatStages(screen, unit);
  ShowPoints(screen, unit, FirstDefrost, IsTHxType(type));
  ShowPoints(screen, unit, SecondDefrost, IsTHxType(type) && ShowsBoard(type, CompressorBoard1));
  ShowEconomizerBoard(screen, unit, before);
  screen.Say("lblTestRT17", OutdoorAirText(unit));
  screen.Say("lblTestRT6", DischargeAirText(unit));
  screen.Say("lblTestRT16", ReturnAirText(unit));
  ShowSiccavelBoard(screen, unit, bars);
  for (size_t i = 0; i < std::size(AirSetpoints); ++i)
    ShowAirSetpoint(screen, unit, AirSetpoints[i], bars.air[i]);
  ShowGasValve(screen, unit, bars);
}
