// The half "Output Test".
#include <span>
#include "core/board_accessors.h"
#include "core/reply_times.h"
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

void ShowOutputs(Screen& screen, Address unit) {
  const auto show = [&](std::span<const PointRow> rows, const auto& isFitted) {
    int number = 0;
    for (const PointRow& row : rows) {
      const bool fitted = isFitted(++number);
      screen.Enable({row.title, row.button}, fitted);
      if (fitted) ShowOnOff(screen, row, unit);
    }
  };
  const int type = GetDeviceType(unit);
  const bool heatPump = IsTHxType(type), heatPumpBoard = heatPump && ShowsBoard(type, CompressorBoard1);
  show(std::array{Blower, ServiceRelay}, [](int) { return true; });
  show(Fans,
       [&](int number) { return MayHaveFan(unit, number) && (number == 1 || !heatPump || heatPumpBoard); });
  show(Compressors, [&](int number) { return HasTestedCompressor(unit, number); });
  show(HeatStages, [&](int number) { return number <= 2 || HasBoard(type, HeatBoard); });
  show(ReversingValves, [&](int number) { return number == 1 ? heatPump : heatPumpBoard; });
  show(ReheatValves, [&](int) { return SiccavelBoardPresent[unit]; });
  show(std::array{ExhaustRelays[0]}, [&](int) { return HasBoard(type, EconomizerBoard); });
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
  screen.Enable(
      {BlowerDrive.title, SupplyAirPressure.title, BuildingAirPressure.title, BlowerDriveOutput.title},
      fitted);
  screen.Enable({BlowerDrive.bar}, fitted && IsBlowerOn(unit));
  if (!fitted) return;
  screen.Say(BlowerDrive.position, IsBlowerOn(unit) ? DriveVolts(bars.blowerDrive) : "OFF");
  if (!HasBoardReported(ExpansionBoard::VAV, unit)) return;
  ShowPressure(screen, SupplyAirPressure.value, 0.5 * GetVAVAnalogInput1(unit), before);
  ShowPressure(screen, BuildingAirPressure.value, 0.1 * GetVAVAnalogInput2(unit) - 0.5, before);
  screen.Say(BlowerDriveOutput.value, Shortest(GetVAVAnalogOutput1(unit), 1) + " V");
}

void ShowExhaustAir(Screen& screen, Address unit, const BarSettings& bars) {
  const ExhaustFan fan = ExhaustFanOf(unit);
  screen.Enable({ExhaustRelays[1].title, ExhaustRelays[1].button}, fan == ExhaustFan::TwoStages);
  const bool reported = HasBoardReported(ExpansionBoard::VAV, unit);
  if (fan == ExhaustFan::TwoStages && reported) ShowOnOff(screen, ExhaustRelays[1], unit);

  const bool modulating = fan == ExhaustFan::Modulating, running = IsExhaustFanStage1On(unit);
  screen.Enable({ExhaustDrive.title, ExhaustDriveOutput.title}, modulating);
  screen.Enable({ExhaustDrive.bar}, modulating && running);
  if (!modulating) return;
  if (reported) screen.Say(ExhaustDriveOutput.value, WholeText(GetVAVAnalogOutput2(unit) * 10) + " %");
  const QString setting =
      bars.exhaustDriveIsHeld ? DriveVolts(bars.exhaustDrive) : QString::number(bars.exhaustDrive) + " %";
  screen.Say(ExhaustDrive.position, running ? setting : "OFF");
}

void ShowAir(Screen& screen, Address unit, const Screen& before) {
  screen.Say(DischargeAir.value, DischargeAirText(unit));
  screen.Say(ReturnAir.value, ReturnAirText(unit));
  screen.Say(ZoneAir.value, ZoneAirText(unit));
  const int humidity = GetIndoorRHRaw(unit);
  screen.Say(Humidity.value, humidity == 0   ? before.Caption(Humidity.value)
                             : humidity == 1 ? "Err"
                                             : HumidityText(unit));
  screen.Say(AirQuality.value, WholeText(GetCO2Level(unit)) + " ppm");
  const int error = GetCurrentErrorCode(unit);
  if (TimeOfReply(unit, StoredReply::LongStatus))  // a short one doesn't tell it
    screen.Say(CurrentError, "Current Error: " + (error ? QString::number(error) : "None"));
}

void ShowDamper(Screen& screen, Address unit, const BarSettings& bars) {
  screen.Enable({MinimumDamper.title, OwnMinimumDamper.title, OwnDamperPosition.title, MinimumDamperNote},
                TakesMinimumDamper(unit));
  screen.Enable({MinimumDamper.bar}, bars.minimumDamper.has_value());
  if (bars.minimumDamper) screen.Say(MinimumDamper.position, QString::number(*bars.minimumDamper) + " %");
  if (!HasBoard(GetDeviceType(unit), EconomizerBoard)) return;
  screen.Say(OwnMinimumDamper.value, QString::number(GetEconMinDamperSetting(unit)) + " %");
  screen.Say(OwnDamperPosition.value, WholeText(GetEconDamperPosition(unit)) + " %");
}

}  // namespace

void ShowOutputTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before) {
  ShowOutputs(screen, unit);
  ShowSupplyAir(screen, unit, bars, before);
  ShowExhaustAir(screen, unit, bars);
  ShowAir(screen, unit, before);
  ShowDamper(screen, unit, bars);
}
