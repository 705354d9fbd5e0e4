#include "core/board_accessors.h"
#include "core/device_types.h"
#include "core/exhaust_fan_modes.h"
#include "core/orva_blocks.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "status/air_temperatures.h"
#include "status/rooftop_rows.h"
#include "status/states.h"
#include "status/status_fields.h"

using namespace StatusTab;

namespace {

// Input A24 takes the place of the CO2 sensor when parameter 5.26 says so. Until that has come, the row is
// empty.
void ShowCO2OrOAC(Screen& screen, Address unit) {
  ScreenCell& title = screen[AirQuality.title];
  title.enabled = true;
  if (IsFrom(unit, FirstWith::VentilationInput) && !HasOrvaBlock(unit, InputsBlock)) return;
  if (!IsA24ForOAC(unit)) {
    screen.Say(AirQuality.value, WholeText(GetCO2Level(unit)) + " ppm", "A63");
    return;
  }
  title.caption = "OAC";
  title.enabled = IsFrom(unit, FirstWith::OACSignal);
  screen.Say(AirQuality.value,
             title.enabled ? QString::number(RoundHalfEven(GetOACVoltage(unit), 2)) + " V" : QString(),
             "A24");
}

}  // namespace

const char* EconomizerMode(Address unit) {
  const bool bit3 = !IsStatusByte56Bit3Clear(unit);
  const bool bit5 = !IsStatusByte56Bit5Clear(unit);
  if (bit5) return bit3 ? "DSET" : "GLO";
  if (!bit3) return IsEconDifferential(unit) ? "ODE DIFF" : "ODE";
  if (GetStatusByte51(unit) == 0) return "TMP DIFF";
  return GetUnitByte(unit, GetEnthalpySetpoint.byte) <= 240 ? "TMP" : "TMP OFFSET";
}

const char* EconomizerState(Address unit) {
  static const struct {
    StatusBit holds;
    const char* text;
  } states[] = {{IsEconStateOff, "OFF"},
                {IsEconStateInput, "INPUT"},
                {IsEconStateIAQ, "IAQ"},
                {IsEconStateDirectControl, "DIRECT CONTROL"},
                {IsEconStateOverride, "OVERRIDE"},
                {IsEconStateFreeCooling, "FREE COOLING"},
                {IsEconStateMinDamper, "MIN DAMPER"}};
  for (const auto& [holds, text] : states)
    if (holds(unit)) return text;
  return "";
}

bool IsA24ForOAC(Address unit) {
  const std::optional<int> use = ReceivedParameter(unit, {InputsBlock, 26});
  return IsFrom(unit, FirstWith::VentilationInput) && (use == 2 || use == 3);
}

void ShowSensors(Screen& screen, Address unit) {
  ShowAirTemperatures(screen, unit);
  screen[OutdoorAir.value].toolTip = "RT17";
  screen[DischargeAir.value].toolTip =
      "RT6. Note: The proximity of the factory installed DAT sensor in T series 3-5 ton units may cause "
      "incorrect Temp. during heating.";
  screen[ReturnAir.value].toolTip = "RT16";
  ShowCO2OrOAC(screen, unit);
  ShowHumidity(screen, unit);
  if (screen[Humidity.title].enabled) screen[Humidity.value].toolTip = "A91";
}

void ShowReheatValves(Screen& screen, Address unit) {
  if (!SiccavelBoardPresent[unit]) return;
  screen.Enable({ReheatValve1.title, ReheatValve2.title});
  ShowSwitch(screen, {ReheatValve1.value, "L14", IsReheatValve1On, On, Off}, unit);
  ShowSwitch(screen, {ReheatValve2.value, "L30", IsReheatValve2On, On, Off}, unit);
}

void ShowExhaustFan(Screen& screen, Address unit) {
  const bool staged = IsFrom(unit, FirstWith::Blocks0To9);
  const bool fitted = HasBoard(GetDeviceType(unit), EconomizerBoard);
  screen.Hide({ServiceInput.title, ServiceInput.value, ExhaustStage2.title, ExhaustStage2.value});
  ScreenCell& title = screen[ExhaustStage1.title];
  title.caption = staged ? "Stage 1" : "Exhaust Fan Relay";
  title.enabled = fitted;
  const std::optional<int> mode = ReceivedParameter(unit, ExhaustFanMode);
  // Only its mode tells what K65 means.
  if (!fitted || (staged && !mode)) return;

  const ExhaustFan fan = staged ? ExhaustFanInMode(*mode) : ExhaustFan::OneStage;
  const bool reported = HasBoardReported(ExpansionBoard::VAV, unit);
  if (fan != ExhaustFan::Modulating)
    ShowSwitch(screen, {ExhaustStage1.value, "K65", IsExhaustFanStage1On, On, Off}, unit);
  else if (reported)
    screen.Say(ExhaustStage1.value, WholeText(GetVAVAnalogOutput2(unit) * 10) + " %", {}, StatusForeColor);
  if (fan == ExhaustFan::TwoStages) {
    screen[ExhaustStage2.title].caption = "Stage 2";
    screen[ExhaustStage2.title].visible = screen[ExhaustStage2.value].visible = true;
    if (reported) ShowState(screen, ExhaustStage2.value, nullptr, IsVAVRelayOutputOn(unit) ? On : Off);
  }
}

void ShowEconomizer(Screen& screen, Address unit) {
  if (!HasBoard(GetDeviceType(unit), EconomizerBoard)) return;
  screen.Enable({OutdoorAirSuitable.title, DamperPosition.title, EconomizerOperation.title});
  ShowSwitch(screen, {OutdoorAirSuitable.value, "OAS", IsOutdoorAirSuitable, Yes, No}, unit);
  ShowDamperTravel(screen, unit);

  QStringList lines{EconomizerState(unit)};
  if (IsEconStateMinDamper(unit) && HasFreeCoolingLockout(unit)) lines << "FREE COOLING LOCKOUT";
  if (IsFrom(unit, FirstWith::EconomizerInStatus)) lines << EconomizerMode(unit);
  screen[EconomizerOperation.value].caption = lines.join('\n');
}
