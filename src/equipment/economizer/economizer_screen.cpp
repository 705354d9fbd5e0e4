#include "equipment/economizer/economizer_screen.h"

#include "core/board_accessors.h"
#include "core/device_types.h"
#include "core/exhaust_fan_modes.h"
#include "core/orva_blocks.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "equipment/economizer/economizer_layout.h"
#include "status/rooftop_rows.h"
#include "status/states.h"

namespace {

constexpr Color Highlight = 0x0040C0;

// The bytes of the detail reply.
enum DetailByte {
  Modes = 2,
  EnthalpySetpoint,
  IndoorEnthalpy,
  OutdoorEnthalpy,
  DamperPosition,
  MinimumDamper,
  DamperDrive,
  SensorFaults,
  MajorVersion,
  MinorVersion,
  States,
};
enum ModeBit { Differential = 0x04, ByTemperature = 0x08, GlobalInputOn = 0x10, ByGlobalInput = 0x20 };
enum FaultBit { OutdoorSensorFailed = 0x01, IndoorSensorFailed = 0x02 };
enum StateBit {
  Operation = 0x07,
  ExhaustOn = 0x10,
  AirSuitable = 0x20,
  NightSetback = 0x40,
  Override = 0x80
};

enum OperationCode { FreeCooling = 5, HoldDamper, AtMinimum };
constexpr const char* Operations[] = {"OFF",      "INPUT",        "INDOOR AIR QUALITY", "DIRECT",
                                      "OVERRIDE", "FREE COOLING", "HOLD DAMPER",        "MINIMUM DAMPER"};

constexpr StatusByte GetMajorVersion{53}, GetMinorVersion{54};
constexpr int FirstWithMaximumDamper = 106;  // the economizer's own version

// What both sources tell.
struct Economizer {
  int modes;
  int operation;
  bool airSuitable, overridden, occupied;
  int majorVersion, minorVersion;
  Color marked;  // the colour of what is on
};

Economizer FromReply(const Bytes<13>& reply) {
  const int states = reply[States];
  return {.modes = reply[Modes],
          .operation = states & Operation,
          .airSuitable = (states & AirSuitable) != 0,
          .overridden = (states & Override) != 0,
          .occupied = !(states & NightSetback),
          .majorVersion = reply[MajorVersion],
          .minorVersion = reply[MinorVersion],
          .marked = Highlight};
}

Economizer FromStatus(Address unit) {
  return {.modes = GetUnitByte(unit, IsEconDifferential.byte),
          .operation = GetUnitByte(unit, IsEconStateOff.byte) & Operation,
          .airSuitable = IsEconOutdoorAirSuitable(unit),
          .overridden = IsEconOverride(unit),
          .occupied = IsOccupied(unit),
          .majorVersion = GetMajorVersion(unit),
          .minorVersion = GetMinorVersion(unit),
          .marked = Black};
}

QString Travel(double percent) { return WholeText(percent) + " %travel"; }
const char* OnOff(bool on) { return on ? "ON" : "OFF"; }

// 106 for 1.06. The digits are written as hexadecimal ones; a letter among them is no version.
std::optional<int> VersionNumber(int major, int minor) {
  const int first = major > 15 ? major / 16 : major, tens = minor / 16, units = minor % 16;
  if (first > 9 || tens > 9 || units > 9) return {};
  return 100 * first + 10 * tens + units;
}

void ShowVersionAndMaximum(Screen& screen, Address unit, const Economizer& economizer) {
  const std::optional<int> version = VersionNumber(economizer.majorVersion, economizer.minorVersion);
  screen.Say("lblEconVersion", version ? FormatNumber(*version / 100.0, "0.00") : "Err.");
  // The short status ends before the byte of the maximum.
  if (HasShortStatus(unit) || version.value_or(0) < FirstWithMaximumDamper) return;
  screen.Enable({MaximumDamperTitle});
  screen.Say("lblEconMaxPosSet", WholeText(GetEconMaxDamperSetting(unit)) + " %tavel", {}, economizer.marked);
}

void ShowFlags(Screen& screen, Address unit, const Economizer& economizer) {
  const auto show = [&](const char* control, bool on, const char* set = "YES", const char* clear = "NO") {
    screen.Say(control, on ? set : clear, {}, on ? economizer.marked : Black);
  };
  show("lblEconDiff", economizer.modes & Differential);
  if ((economizer.modes & (ByGlobalInput | ByTemperature)) == ByGlobalInput) {
    screen[OutdoorAirTitle].caption = "Global Input";
    show("lblEconOAS", economizer.modes & GlobalInputOn, "ON", "OFF");
  } else {
    show("lblEconOAS", economizer.airSuitable);
  }
  show("lblEconOverride", economizer.overridden);
  show("lblEconNightSetback", economizer.occupied);
  const bool cooling = IsCoolingWanted(unit) || IsCoolDownSelected(unit);
  show("lblEconWarmup", IsWarmUpCoolDownActive(unit) && !cooling);
  show("lblEconCoolDown", IsWarmUpCoolDownActive(unit) && cooling);
}

void ShowOperation(Screen& screen, Address unit, int operation) {
  QString text = Operations[operation];
  if (operation == AtMinimum && HasFreeCoolingLockout(unit)) text += "\nFREE COOLING LOCKOUT";
  screen.Say("lblEconModeOp", text, {}, operation == FreeCooling ? Blue : Black);
}

void ShowAirQuality(Screen& screen, Address unit) {
  if (!IsFrom(unit, FirstWith::VentilationInput) || !HasOrvaBlock(unit, InputsBlock)) return;
  const bool outdoorAirControl = IsA24ForOAC(unit);
  if (outdoorAirControl) screen[AirQualityTitle].caption = OutdoorAirControlCaption;
  if (outdoorAirControl && !IsFrom(unit, FirstWith::OACSignal)) return;
  screen.Enable({AirQualityTitle});
  screen.Say("lblEconIAQSensor", outdoorAirControl ? ShortestText(GetOACVoltage(unit)) + " V"
                                                   : WholeText(GetCO2Level(unit)) + " ppm");
}

void ShowCommonItems(Screen& screen, Address unit, const Economizer& economizer) {
  ShowVersionAndMaximum(screen, unit, economizer);
  ShowFlags(screen, unit, economizer);
  ShowAirQuality(screen, unit);
  screen.Say("lblEconRAT", SensorText(GetReturnAirTempRaw(unit), GetReturnAirTemp(unit)));
  screen.Say("lblEconDAT", SensorText(GetDischargeAirTempRaw(unit), GetDischargeAirTemp(unit)));
  screen.Say("lblEconOAT", SensorText(GetOutdoorAirTempRaw(unit), GetOutdoorAirTemp(unit)));
}

// The reply's numbers are rounded up.
void ShowEnthalpyOfReply(Screen& screen, Address unit, const Bytes<13>& reply) {
  const bool differential = reply[Modes] & Differential;
  const bool byEnthalpy = !(reply[Modes] & (ByTemperature | ByGlobalInput));
  const bool tellsFaults = IsFrom(unit, FirstWith::EnthalpyFaults);
  const auto current = [&](int byte) {
    return WholeText(reply[byte] * GetIndoorEnthalpy.factor + 0.5) + " mA";
  };
  const auto showSensor = [&](const char* title, const char* control, int byte, int fault) {
    screen.Enable({title});
    screen.Say(control, tellsFaults && reply[SensorFaults] & fault ? "FAIL" : current(byte));
  };

  screen.Enable({EnthalpySetpointTitle, VersionTitle, SecondExhaustTitle}, byEnthalpy);
  if (byEnthalpy && !differential) screen.Say("lblEconEnthalpySet", current(EnthalpySetpoint));
  if (tellsFaults && !byEnthalpy) return;
  if (differential)
    showSensor(IndoorEnthalpyTitle, "lblEconIndoorEnthalpy", IndoorEnthalpy, IndoorSensorFailed);
  if (!(reply[Modes] & ByTemperature))
    showSensor(OutdoorEnthalpyTitle, "lblEconOutdoorEnthalpy", OutdoorEnthalpy, OutdoorSensorFailed);
}

void ShowReply(Screen& screen, Address unit, const Bytes<13>& reply) {
  const Economizer economizer = FromReply(reply);
  ShowCommonItems(screen, unit, economizer);
  ShowOperation(screen, unit, economizer.operation);
  ShowEnthalpyOfReply(screen, unit, reply);

  const bool temperature = economizer.modes & ByTemperature, global = economizer.modes & ByGlobalInput;
  const char* mode = global ? (temperature ? "DSET" : "GLO") : (temperature ? "TMP" : "ODE");
  screen.Say("lblEconCtlMode", mode, {}, global && temperature ? Black : Highlight);
  screen.Say("lblEconDamperPos", Travel(reply[DamperPosition] / GetEconDamperPosition.divisor + 0.5));
  screen.Say("lblEconMinPosSet", Travel(reply[MinimumDamper]));
  screen.Say("lblEconDamperDriver", Travel(reply[DamperDrive]), {}, Highlight);
  const bool exhausts = reply[States] & ExhaustOn;
  screen.Say(FirstExhaustState, OnOff(exhausts), {}, exhausts ? Highlight : Black);
}

void ShowExhaustOfStatus(Screen& screen, Address unit) {
  const std::optional<int> mode = ReceivedParameter(unit, ExhaustFanMode);
  if (!mode) return;
  const ExhaustFan fan = ExhaustFanInMode(*mode);
  screen[FirstExhaustTitle].caption = "Exhaust Stg 1";
  const bool reported = HasBoardReported(ExpansionBoard::VAV, unit);
  if (fan == ExhaustFan::Modulating) {
    if (reported) screen.Say(FirstExhaustState, WholeText(GetVAVAnalogOutput2(unit) * 10) + " %");
    return;
  }
  screen.Say(FirstExhaustState, OnOff(IsExhaustFanStage1On(unit)));
  if (fan == ExhaustFan::OneStage) return;
  screen[SecondExhaustTitle].caption = "Exhaust Stg 2";
  if (reported) screen.Say(SecondExhaustState, OnOff(IsVAVRelayOutputOn(unit)));
}

void ShowStatus(Screen& screen, Address unit) {
  const Economizer economizer = FromStatus(unit);
  ShowCommonItems(screen, unit, economizer);
  // Only in the detail reply is that code known to mean a held damper.
  if (economizer.operation != HoldDamper) ShowOperation(screen, unit, economizer.operation);
  ShowExhaustOfStatus(screen, unit);

  screen.Say("lblEconCtlMode", EconomizerMode(unit));
  screen.Enable({EnthalpySetpointTitle, IndoorEnthalpyTitle, OutdoorEnthalpyTitle});
  screen.Say("lblEconEnthalpySet", ShortestText(GetEnthalpySetpoint(unit)) + " mA");
  screen.Say("lblEconIndoorEnthalpy", ShortestText(GetIndoorEnthalpy(unit)) + " mA");
  screen.Say("lblEconOutdoorEnthalpy", ShortestText(GetOutdoorEnthalpy(unit)) + " mA");
  screen.Say("lblEconDamperPos", Travel(GetEconDamperPosition(unit)));
  screen.Say("lblEconMinPosSet", Travel(GetEconMinDamperSetting(unit)));
  screen.Say("lblEconDamperDriver", Travel(GetEconDamperDriver(unit)));
}

}  // namespace

EconomizerSource EconomizerSourceOf(Address unit) {
  return IsFrom(unit, FirstWith::EconomizerInStatus) ? EconomizerSource::Status
                                                     : EconomizerSource::DetailReply;
}

Screen EconomizerScreen(Address unit, EconomizerSource source) {
  Screen screen = EconomizerStart();
  const Bytes<13>& reply = EconomizerDetailReply[unit];
  if (source == EconomizerSource::DetailReply && reply[0] == SoundEconomizerDetail)
    ShowReply(screen, unit, reply);
  if (source == EconomizerSource::Status && HasSentStatus(unit)) ShowStatus(screen, unit);
  return screen;
}
