#include "equipment/equipment_screen.h"

#include <algorithm>

#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "equipment/equipment_layout.h"
#include "equipment/sections.h"
#include "orva/values/stored_parameters.h"

namespace {

struct SectionRow {
  Section show;
  QList<int> blocks;
};

QList<SectionRow> SectionsOf(const UnitSetup& setup) {
  if (setup.IsThermostat()) {
    return {{&ShowThermostatFrames, {}},
            {&ShowThermostatLimits, {BlockA1, BlockA2}},
            {&ShowThermostatMode, {BlockA4}}};
  }
  const auto byVersion = [&](const QList<int>& before, const QList<int>& from500) {
    return IsFrom(setup.unit, FirstWith::Blocks0To9) ? from500 : before;
  };
  return {{&ShowHardware, {}},
          {&ShowLowAmbient, {IsTHxType(setup.type) ? 1 : 4}},
          {&ShowReturnAirLimits, {5}},
          {&ShowVentilation, {5}},
          {&ShowReheat, byVersion({4}, {4, 7})},
          {&ShowFreshAirTempering,
           IsFrom(setup.unit, FirstWith::FreshAirHeating) ? byVersion({6}, {6, 7}) : QList<int>()},
          {&ShowControlMode, byVersion({5, 6}, {5, 6, 7, 8})},
          {&ShowLoadShedding, byVersion({}, {7})},
          {&ShowExhaustFan, byVersion({5}, {8})},
          {&ShowAirDelivery, byVersion({}, {0})}};
}

bool IsRead(const SectionRow& row, const UnitSetup& setup) {
  if (row.show == &ShowHardware) return HasToldEquipment(setup.unit);
  return std::ranges::all_of(row.blocks, [&](int block) { return HasStoredBlock(setup.unit, block); });
}

void ShowStagingButtons(Screen& screen, const UnitSetup& setup, Reading reading) {
  using namespace Equip;
  const bool byThermostat = GetSystemModeCode(setup.unit) == LocalThermostat;
  ScreenCell& ofMode = screen[byThermostat ? ThermostatStagingButton : SensorStagingButton];
  ofMode.visible = true;
  if (reading != Reading::Complete || !IsEquipmentRead(setup.unit)) return;

  if (!setup.IsThermostat()) {
    // Without the block, the diagram would ask for it in vain.
    ofMode.enabled = byThermostat || HasStoredBlock(setup.unit, 6);
    if (!IsFrom(setup.unit, FirstWith::Blocks0To9)) return;
    screen[DischargeStagingButton].enabled = ControlsDischargeAir(setup);
    screen[FreshAirStagingButton].enabled = HeatsFreshAir(setup) || CoolsFreshAir(setup);
  } else if (!IsFrom(setup.unit, FirstNTCWith::ControlModes)) {
    ofMode.enabled = true;
  } else if (GetUnitTypeCode(setup.type, setup.unit) != "AHU") {  // an air handler has no stages
    (FollowsRemoteThermostat(setup) ? screen[DischargeStagingButton] : ofMode).enabled = true;
  }
}

}  // namespace

Screen EquipmentScreen(Address unit, Reading reading) {
  const UnitSetup setup(unit);
  Screen screen = StartOfEquipment();
  for (const SectionRow& row : SectionsOf(setup))
    if (IsRead(row, setup)) row.show(screen, setup);
  ShowStagingButtons(screen, setup, reading);
  return screen;
}

QList<int> EquipmentBlocks(Address unit) {
  const QList<SectionRow> rows = SectionsOf(UnitSetup(unit));
  QList<int> blocks = {1, 4, 5, 6, 7, 8, 0, BlockA1, BlockA2, BlockA4};
  blocks.removeIf([&](int block) {
    return std::ranges::none_of(rows, [&](const SectionRow& row) { return row.blocks.contains(block); });
  });
  return blocks;
}

bool MayLackBlock6(Address unit) {
  return IsVRXType(GetDeviceType(unit)) && !IsFrom(unit, FirstWith::TableOfBlock6);
}

bool IsEquipmentRead(Address unit) {
  const UnitSetup setup(unit);
  return std::ranges::all_of(SectionsOf(setup), [&](const SectionRow& row) {
    return IsRead(row, setup) || (row.blocks.contains(6) && MayLackBlock6(unit));
  });
}

bool IsRead(Section section, const UnitSetup& setup) {
  return std::ranges::any_of(
      SectionsOf(setup), [&](const SectionRow& row) { return row.show == section && IsRead(row, setup); });
}

void ShowField(Screen& screen, const Equip::Field& field, const QString& caption, const QString& toolTip) {
  screen.Say(field.value, caption, toolTip);
  if (field.title) screen[field.title].enabled = screen[field.title].visible = true;
}

void ShowTemperature(Screen& screen, const Equip::Field& field, const UnitSetup& setup, OrvaNumber number) {
  ShowField(screen, field, setup.Temperature(number), Reference(number));
}
