// What a rooftop controller answers when it is asked for its equipment.
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_equipment.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

enum ReplyByte { TypeByte, CompressorByte, FanByte, SmokeByte, HeatPumpByte };

constexpr struct {
  const char *caption, *meaning;
} SmokeModes[] = {{"Unit Off", "Unit Off"},
                  {"Pos Press", "Blower on, exhaust fan off, outdoor air damper opened (positive pressure)."},
                  {"Neg Press w/ Blower",
                   "Blower on, exhaust fan on, outdoor air damper closed (negative pressure with blower)."},
                  {"Purge", "Blower on, exhaust fan on, outdoor air damper opened (purge)."},
                  {"Neg Press", "Blower off, exhaust fan on, outdoor air damper closed (negative pressure)."},
                  {"Unknown Mode", "Unknown smoke mode. Please check for software upgrade."}};

constexpr const char* WarmupModes[] = {
    "No supplement heat lockout",
    "On first demand, lockout supplemental heat and the economizer for 30 minutes",
    "On first demand, monitor return air rate of rise and lockout supplement heat and economizer if rise is "
    "greater than 10 degrees F/hour",
    "On first demand, lockout supplemental heat and the economizer for 30 minutes if outdoor air is above "
    "strip heat limit temperature 2"};
constexpr const char* DefrostTimes[] = {"10 mins", "15 mins", "20 mins", "25 mins"};
constexpr const char* DefrostCycles[] = {"30 mins", "30 mins", "60 mins", "90 mins"};

void ShowSmokeMode(Screen& screen, int mode) {
  const auto& [caption, meaning] = SmokeModes[std::min<size_t>(mode, std::size(SmokeModes) - 1)];
  ShowField(screen, SmokeMode, caption, Reference({5, 1}) + " - " + meaning);
}

// Two bits for each, from the top.
void ShowHeatPump(Screen& screen, int settings) {
  ShowField(screen, WarmupMode, QString::number(settings >> 6), WarmupModes[settings >> 6]);
  ShowField(screen, DefrostTime, DefrostTimes[settings >> 4 & 3]);
  ShowField(screen, DefrostCycle, DefrostCycles[settings >> 2 & 3]);
  ShowField(screen, SupplementHeat, settings & 2 ? "YES" : "NO");
}

}  // namespace

void ShowHardware(Screen& screen, const UnitSetup& setup) {
  const Bytes<5>& reply = EquipmentConfigReply[setup.unit];
  screen.Say(DeviceFrame, GetUnitTypeName(reply[TypeByte], setup.unit));
  QString boards = GetBoardNames(reply[TypeByte], setup.unit);
  if (IsFrom(setup.unit, FirstWith::FourStages) && IsFSBoardPresent(setup.unit)) boards += "FS Board";
  ShowField(screen, Boards, boards.trimmed());

  const QString compressors = QString::number(GetCompressorCount(setup.unit));
  const bool twoStageEcm = IsTwoStageEcmUnit(setup.unit);
  ShowField(screen, CompressorCount, compressors);
  ShowField(screen, Compressors, twoStageEcm ? "1,2Stage" : compressors);
  ShowField(screen, Fans, twoStageEcm ? "1, ECM" : QString::number(reply[FanByte]));

  ShowSmokeMode(screen, reply[SmokeByte] & (IsFrom(setup.unit, "4.10") ? 7 : 3));
  if (IsTHxType(setup.type)) ShowHeatPump(screen, reply[HeatPumpByte]);
}
