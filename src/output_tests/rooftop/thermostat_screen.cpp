// The half "Thermostat Test".
#include <span>
#include "core/board_accessors.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "output_tests/rooftop/fitted_parts.h"
#include "output_tests/rooftop/rooftop_fields.h"
#include "output_tests/rooftop/rooftop_screen.h"
#include "output_tests/test_states.h"
#include "status/rooftop_rows.h"

using namespace RooftopTest;

namespace {

void ShowPoints(Screen& screen, Address unit, std::span<const PointRow> rows, bool fitted) {
  for (const PointRow& row : rows) {
    screen.Enable({row.title}, fitted);
    if (fitted) ShowOnOff(screen, row, unit);
  }
}

void ShowCompressorStates(Screen& screen, Address unit) {
  int number = 0;
  for (const PointRow& row : CompressorStates) {
    const State* state = FittedCompressorState(unit, ++number);
    screen.Enable({row.title}, state);
    if (state) ShowTested(screen, row.value, row.designator, *state);
  }
}

struct HeatStage {
  const PointRow& row;
  struct Names {
    const char *caption, *toolTip, *designator;
  } gas, electric;
};
constexpr HeatStage Stages[] = {
    {Burners[0], {"Low Fire Burner 1", "A3 - W1", "A3"}, {"Electric Heat 1-1", "K15", "K15"}},
    {Burners[1], {"High Fire Burner 1", "A3 - W2", "W2"}, {"Electric Heat 2-1", "K16", "K16"}},
    {Burners[2], {"Low Fire Burner 2", "A12 - W1", "A12"}, {"Electric Heat 1-2", "K17", "K17"}},
    {Burners[3], {"High Fire Burner 2", "A12 - W2", "W2"}, {"Electric Heat 2-2", "K18", "K18"}},
};

void ShowHeatStages(Screen& screen, Address unit) {
  const int type = GetDeviceType(unit);
  const bool electric = HasElectricHeat(type), heatBoard = ShowsBoard(type, HeatBoard);
  int number = 0;
  for (const HeatStage& stage : Stages) {
    const PointRow& row = stage.row;
    if (++number > 2 && !heatBoard) {
      screen.Hide({row.title, row.value});
      continue;
    }
    const HeatStage::Names& names = electric ? stage.electric : stage.gas;
    screen.Say(row.title, names.caption, names.toolTip);
    ShowOnOff(screen, row.value, row.IsOn(unit), names.designator);
  }
  ShowPoints(screen, unit, GasValves, heatBoard && !electric);
}

void ShowEconomizerBoard(Screen& screen, Address unit, const Screen& before) {
  const bool fitted = ShowsBoard(GetDeviceType(unit), EconomizerBoard);
  screen.Enable({OutdoorAirSuitable.title, ExhaustFanRelay.title, DamperPosition.title,
                 EconomizerOperation.title, EconomizerOperation.button},
                fitted);
  if (!fitted) return;
  ShowTested(screen, OutdoorAirSuitable.value, "OAS", IsOutdoorAirSuitable(unit) ? Yes : No);
  ShowOnOff(screen, ExhaustFanRelay, unit);
  screen.Say(DamperPosition.value, WholeText(GetEconDamperPosition(unit)) + " %travel");
  const QString state = EconomizerState(unit);
  screen.Say(EconomizerOperation.value, state.isEmpty() ? before.Caption(EconomizerOperation.value) : state);
}

void ShowSiccavelBoard(Screen& screen, Address unit, const BarSettings& bars) {
  screen.Enable({IndoorHumidity.title, RHSetpoint.title}, SiccavelBoardPresent[unit]);
  screen.Enable({RHSetpoint.bar}, bars.rhSetpoint.has_value());
  if (!SiccavelBoardPresent[unit]) return;
  screen.Say(IndoorHumidity.value, WholeText(GetIndoorRH(unit)) + " %");
  screen.Say(RHSetpoint.reported, WholeText(GetRHSetpoint(unit)) + " %");
  if (bars.rhSetpoint) screen.Say(RHSetpoint.position, QString::number(*bars.rhSetpoint) + "%");
}

// In deg F, whatever unit the user has chosen: so the bars count.
void ShowAirSetpoint(Screen& screen, Address unit, const AirSetpoint& row, const BarSettings::Air& air) {
  const auto degrees = [](int value) { return QString::number(value) + QStringLiteral("°F"); };
  const bool used = row.IsUsedBy(unit);
  screen.Enable({row.controls.title}, used);
  screen.Enable({row.controls.bar}, used && air.position);
  if (!used) return;
  screen.Say(row.controls.reported, air.reported ? degrees(*air.reported) : NoValue);
  if (air.position) screen.Say(row.controls.position, degrees(*air.position));
}

void ShowGasValve(Screen& screen, Address unit, const BarSettings& bars) {
  const bool modulates = LowestGasValvePercent(unit).has_value();
  screen.Enable({GasValveOutput.title, CombustionAir.title, GasValveByUnit, GasValveByHand}, modulates);
  screen.Enable({GasValveOutput.bar, GasValveOutput.position}, modulates && bars.gasValveByHand);
  if (!modulates) return;
  const bool reported = HasBoardReported(ExpansionBoard::MGV, unit);
  if (reported) screen.Say(GasValveOutput.reported, WholeText(GetMGVAnalogOutput1(unit) * 10) + "%");
  screen.Say(GasValveOutput.position, QString::number(bars.gasValve) + "%");
  const bool combustionAir = IsCab1OrElecHeat2LimitOk(unit);
  ShowOnOff(screen, CombustionAir.value, combustionAir);
  if (combustionAir && reported) screen[CombustionAir.value].caption = IsMGVRelayOutputOn(unit) ? "HI" : "LO";
}

}  // namespace

void ShowThermostatTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before) {
  const int type = GetDeviceType(unit);
  ShowPoints(screen, unit, std::array{W1, W2, Y1, Y2, G, Smoke}, true);
  ShowCompressorStates(screen, unit);
  ShowHeatStages(screen, unit);
  ShowPoints(screen, unit, Defrost1, IsTHxType(type));
  ShowPoints(screen, unit, Defrost2, IsTHxType(type) && ShowsBoard(type, CompressorBoard1));
  ShowEconomizerBoard(screen, unit, before);
  screen.Say("lblTestRT17", OutdoorAirText(unit));
  screen.Say("lblTestRT6", DischargeAirText(unit));
  screen.Say("lblTestRT16", ReturnAirText(unit));
  ShowSiccavelBoard(screen, unit, bars);
  for (size_t i = 0; i < std::size(AirSetpoints); ++i)
    ShowAirSetpoint(screen, unit, AirSetpoints[i], bars.air[i]);
  ShowGasValve(screen, unit, bars);
}
