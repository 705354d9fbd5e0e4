// What tells a rooftop unit to heat and cool, and what may hold it off.
#include "core/shared_state.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr OrvaNumber ModeNumber{6, 1}, CoolingMode{5, 4}, HeatingMode{5, 9}, SheddingInput{7, 25};
constexpr int ThreeStagesWithRelay = 3;  // a cooling mode

constexpr struct Side {
  const char* name;
  OrvaNumber mode;  // 0: disabled
  int byDischargeAir;
  OrvaNumber returnAirReset, outdoorAirReset, occupied, unoccupied;
} Sides[] = {{"Heating", HeatingMode, 1, {8, 11}, {8, 14}, {7, 10}, {7, 11}},
             {"Cooling", CoolingMode, 4, {8, 4}, {8, 7}, {7, 16}, {7, 17}}};

// By the parameter without its lowest bit, from 1.
constexpr const char* SheddingInputs[] = {"EM1 GLO (A56_P115-4, DIP NOT set to global mode)",
                                          "DIN1 (A133_P194-1, DIP set to GP)",
                                          "DIN2 (A133_P194-2, DIP set to GP)",
                                          "DIN1 (A133_P194-1, DIP set to MGV)",
                                          "DIN2 (A133_P194-2, DIP set to MGV)",
                                          "DIN1 (A133_P194-1, DIP set to VAV)",
                                          "DIN2 (A133_P194-2, DIP set to VAV)"};

const char* ModeLine(const UnitSetup& setup) {
  const int mode = setup.Raw(ModeNumber);
  if (mode == 0)
    return setup.Raw(CoolingMode) == ThreeStagesWithRelay ? "3 Stage TStat w/ Relay." : "2 Stage TStat.";
  if (mode <= 3) return "Zone Sensor.";
  if (!IsFrom(setup.unit, FirstWith::RevisedModes) || mode > 12) return "";
  return mode <= 7 ? "Remote Demand." : mode <= 11 ? "Direct Demand." : "4 Stage TStat w/ FSI.";
}

QString SetpointLine(const UnitSetup& setup, const char* name, OrvaNumber number) {
  return QString("%1 = %2°%3 (%4)").arg(name, setup.Degrees(number), TemperatureUnit, Reference(number));
}

QStringList LinesOf(const Side& side, const UnitSetup& setup) {
  if (setup.Raw(side.mode) == 0) return {QString("%1 Disabled.").arg(side.name)};
  if (setup.Raw(side.mode) != side.byDischargeAir) return {};
  QStringList lines = {QString("Discharge Air %1 -").arg(side.name)};
  if (setup.Raw(side.returnAirReset)) lines << "w/ RAT SP Reset.";
  if (setup.Raw(side.outdoorAirReset)) lines << "w/ OAT SP Reset.";
  lines << SetpointLine(setup, "OcpSP", side.occupied) << SetpointLine(setup, "UnSP", side.unoccupied) << "";
  return lines;
}

}  // namespace

bool ControlsDischargeAir(const UnitSetup& setup) {
  return std::ranges::any_of(
      Sides, [&](const Side& side) { return setup.Option(side.mode) == side.byDischargeAir; });
}

QStringList ControlModeLines(const UnitSetup& setup) {
  QStringList lines;
  if (const QString mode = ModeLine(setup); !mode.isEmpty()) lines << mode << "";
  if (IsFrom(setup.unit, FirstWith::Blocks0To9))
    for (const Side& side : Sides) lines += LinesOf(side, setup);
  return lines;
}

void ShowControlMode(Screen& screen, const UnitSetup& setup) {
  ShowField(screen, ControlMode, ControlModeLines(setup).join('\n').trimmed());
}

void ShowLoadShedding(Screen& screen, const UnitSetup& setup) {
  ScreenCell& cell = screen[LoadSheddingInput.value];
  cell.enabled = !setup.IsThermostat() && IsFrom(setup.unit, FirstWith::Blocks0To9);
  if (cell.enabled) cell.toolTip = Reference(SheddingInput);
  const size_t input = cell.enabled ? setup.Raw(SheddingInput) / 2 : 0;
  if (input == 0) {
    cell.caption = "No load shedding";
  } else if (input <= std::size(SheddingInputs)) {
    cell.caption = QString("Input Signal Source:\n") + SheddingInputs[input - 1];
  }
}
