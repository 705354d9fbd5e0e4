// The half "Output Test".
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

struct OutputRow {
  const char* title;
  const char* state;
  const char* button;
  StatusBit isOn;
  const char* designator = nullptr;
};
constexpr OutputRow Fans[] = {
    {"lblTestTitle(24)", "lblTestK10", "cmdOutputTest(1)", IsOutdoorFan1On, "K10"},
    {"lblTestTitle(25)", "lblTestK68", "cmdOutputTest(2)", IsOutdoorFan2On, "K68"},
    {"lblTestTitle(26)", "lblTestK149", "cmdOutputTest(3)", IsOutdoorFan3On, "K149"},
    {"lblTestTitle(27)", "lblTestK150", "cmdOutputTest(4)", IsOutdoorFan4On, "K150"},
    {"lblTestTitle(28)", "lblTestK152", "cmdOutputTest(5)", IsOutdoorFan5On, "K152"},
    {"lblTestTitle(29)", "lblTestK153", "cmdOutputTest(6)", IsOutdoorFan6On, "K153"},
};
constexpr OutputRow Compressors[] = {
    {"lblTestTitle(60)", "lbltestDemands(0)", "cmdOutputTest(14)", IsCompressor1On},
    {"lblTestTitle(61)", "lbltestDemands(1)", "cmdOutputTest(15)", IsCompressor2On},
    {"lblTestTitle(62)", "lbltestDemands(2)", "cmdOutputTest(16)", IsCompressor3On},
    {"lblTestTitle(63)", "lbltestDemands(3)", "cmdOutputTest(17)", IsCompressor4On},
};
constexpr OutputRow HeatStages[] = {
    {"lblTestTitle(64)", "lbltestDemands(4)", "cmdOutputTest(18)", IsHeatStage1On},
    {"lblTestTitle(65)", "lbltestDemands(5)", "cmdOutputTest(19)", IsHeatStage2On},
    {"lblTestTitle(66)", "lbltestDemands(6)", "cmdOutputTest(20)", IsHeatStage3On},
    {"lblTestTitle(67)", "lbltestDemands(7)", "cmdOutputTest(21)", IsHeatStage4On},
};
constexpr OutputRow ReversingValves[] = {
    {"lblTestTitle(32)", "lblTestL1", "cmdOutputTest(7)", IsReversingValve1On, "L1"},
    {"lblTestTitle(33)", "lblTestL2", "cmdOutputTest(8)", IsReversingValve2On, "L2"},
};
constexpr OutputRow ReheatValves[] = {
    {"lblTestTitle(5)", "lblTestL14", "cmdOutputTest(10)", IsReheatValve1On, "L14"},
    {"lblTestTitle(10)", "lblTestL30", "cmdOutputTest(11)", IsReheatValve2On, "L30"},
};
constexpr OutputRow AlwaysThere[] = {
    {"lblTestTitle(30)", "lblTestK3", "cmdOutputTest(0)", IsBlowerOn, "K3"},
    {"lblTestTitle(34)", "lblTestSR", "cmdOutputTest(9)", IsServiceRelayOn, "SR"},
};
constexpr OutputRow ExhaustRelay[] = {
    {"lblTestTitle(48)", "lbltestVAV(4)", "cmdOutputTest(12)", IsExhaustFanStage1On}};

void ShowOutputs(Screen& screen, Address unit) {
  const auto show = [&](std::span<const OutputRow> rows, const auto& isFitted) {
    int number = 0;
    for (const OutputRow& row : rows) {
      const bool fitted = isFitted(++number);
      screen.Enable({row.title, row.button}, fitted);
      if (fitted) ShowOnOff(screen, row.state, row.isOn(unit), row.designator);
    }
  };
  const int type = GetDeviceType(unit);
  const bool heatPump = IsTHxType(type), heatPumpBoard = heatPump && ShowsBoard(type, CompressorBoard1);
  show(AlwaysThere, [](int) { return true; });
  show(Fans, [&](int number) { return HasFan(unit, number) && (number == 1 || !heatPump || heatPumpBoard); });
  show(Compressors, [&](int number) { return HasTestedCompressor(unit, number); });
  show(HeatStages, [&](int number) { return number <= 2 || HasBoard(type, HeatBoard); });
  show(ReversingValves, [&](int number) { return number == 1 ? heatPump : heatPumpBoard; });
  show(ReheatValves, [&](int) { return SiccavelBoardPresent[unit]; });
  show(ExhaustRelay, [&](int) { return HasBoard(type, EconomizerBoard); });
  if (heatPump) screen.Enable({Compressors[1].button}, false);  // it is shown, but can't be switched
  if (!IsVRXType(type)) screen.Enable({Compressors[0].button}, false);
  if (IsBlowerOn(unit)) ShowTested(screen, "lblTestS52", "S52", IsAirFlowOk(unit) ? Ok : Open);
}

QString Shortest(double value, int decimals) { return QString::number(RoundHalfEven(value, decimals) + 0.0); }
QString DriveVolts(int tenths) { return Shortest(tenths / 10.0, 1) + " V"; }

// It stands still until it has moved by more than a hundredth.
void ShowPressure(Screen& screen, const char* control, double inches, const Screen& before) {
  const QString& shown = before.Caption(control);
  const double hundredths = 100 * (RoundHalfEven(inches, 2) - shown.section(' ', 0, 0).toDouble());
  const bool stands = shown.endsWith("inWC") && std::abs(hundredths) < 1.5;
  screen.Say(control, stands ? shown : Shortest(inches, 2) + " inWC");
}

void ShowSupplyAir(Screen& screen, Address unit, const BarSettings& bars, const Screen& before) {
  const bool fitted = IsExhaustFanStage2Fitted(unit);
  screen.Enable({"lblTestTitle(42)", "lblTestTitle(44)", "lblTestTitle(45)", "lblTestTitle(46)"}, fitted);
  screen.Enable({"vscrOutputTest(0)"}, fitted && IsBlowerOn(unit));
  if (!fitted) return;
  screen.Say("lbltestVAV(6)", IsBlowerOn(unit) ? DriveVolts(bars.blowerDrive) : "OFF");
  if (!HasBoardReported(ExpansionBoard::VAV, unit)) return;
  ShowPressure(screen, "lbltestVAV(0)", 0.5 * GetVAVAnalogInput1(unit), before);
  ShowPressure(screen, "lbltestVAV(1)", 0.1 * GetVAVAnalogInput2(unit) - 0.5, before);
  screen.Say("lbltestVAV(2)", Shortest(GetVAVAnalogOutput1(unit), 1) + " V");
}

void ShowExhaustAir(Screen& screen, Address unit, const BarSettings& bars) {
  const ExhaustFan fan = ExhaustFanOf(unit);
  screen.Enable({"lblTestTitle(49)", "cmdOutputTest(13)"}, fan == ExhaustFan::TwoStages);
  const bool reported = HasBoardReported(ExpansionBoard::VAV, unit);
  if (fan == ExhaustFan::TwoStages && reported) ShowOnOff(screen, "lbltestVAV(5)", IsVAVRelayOutputOn(unit));

  const bool modulating = fan == ExhaustFan::Modulating, running = IsExhaustFanStage1On(unit);
  screen.Enable({"lblTestTitle(43)", "lblTestTitle(47)"}, modulating);
  screen.Enable({"vscrOutputTest(1)"}, modulating && running);
  if (!modulating) return;
  if (reported) screen.Say("lbltestVAV(3)", WholeText(GetVAVAnalogOutput2(unit) * 10) + " %");
  const QString setting =
      bars.exhaustDriveIsHeld ? DriveVolts(bars.exhaustDrive) : QString::number(bars.exhaustDrive) + " %";
  screen.Say("lbltestVAV(7)", running ? setting : "OFF");
}

void ShowAir(Screen& screen, Address unit, const Screen& before) {
  screen.Say("lbltestSensors(0)", DischargeAirText(unit));
  screen.Say("lbltestSensors(1)", ReturnAirText(unit));
  screen.Say("lbltestSensors(2)", ZoneAirText(unit));
  const int humidity = GetIndoorRHRaw(unit);
  screen.Say("lbltestSensors(3)", humidity == 0   ? before.Caption("lbltestSensors(3)")
                                  : humidity == 1 ? "Err"
                                                  : HumidityText(unit));
  screen.Say("lbltestSensors(4)", WholeText(GetCO2Level(unit)) + " ppm");
  const int error = GetCurrentErrorCode(unit);
  if (HasSentStatus(unit))
    screen.Say("lblTestTitle(68)", "Current Error: " + (error ? QString::number(error) : "None"));
}

void ShowDamper(Screen& screen, Address unit, const BarSettings& bars) {
  screen.Enable({"lblTestTitle(69)", "lblTestTitle(70)", "lblTestTitle(71)", "lblTestTitle(72)"},
                TakesMinimumDamper(unit));
  screen.Enable({"vscrOutputTestMinDamper"}, bars.minimumDamper.has_value());
  if (bars.minimumDamper) screen.Say("lbltestMinDamper(0)", QString::number(*bars.minimumDamper) + " %");
  if (!HasBoard(GetDeviceType(unit), EconomizerBoard)) return;
  screen.Say("lbltestMinDamper(1)", QString::number(GetEconMinDamperSetting(unit)) + " %");
  screen.Say("lbltestMinDamper(2)", WholeText(GetEconDamperPosition(unit)) + " %");
}

}  // namespace

void ShowOutputTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before) {
  ShowOutputs(screen, unit);
  ShowSupplyAir(screen, unit, bars, before);
  ShowExhaustAir(screen, unit, bars);
  ShowAir(screen, unit, before);
  ShowDamper(screen, unit, bars);
}
