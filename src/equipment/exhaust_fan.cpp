// What starts the exhaust fan, and at which points.
#include "core/exhaust_fan_modes.h"
#include "core/versions.h"
#include "equipment/sections.h"

using namespace Equip;

namespace {

constexpr OrvaNumber SetpointBefore500{5, 9};
constexpr OrvaNumber SetpointNumbers[] = {{8, 20}, {8, 23}}, DeadbandNumbers[] = {{8, 21}, {8, 24}};

struct Scale {
  const char* code = nullptr;  // none: the mode has no such value
  const char* suffix = "";
};
constexpr Scale None, Percent{"P", " %"}, Pressure{"M", " inWC"}, PressureSpan{"L", " inWC"};

// The modes are counted through from 0: one for each thing that can enable a kind of control.
const struct Kind {
  const char* name;
  QList<const char*> enabledBy;
  int stages;
  Scale setpoint, deadband;
} Kinds[] = {
    {"Single Stage, Damper Position", {"Blower"}, 1, Percent, Percent},
    {"Single Stage, Pressure Switch", {"Always", "OCP", "Blower"}, 1, None, None},
    {"Single Stage, Pressure Sensor",
     {"Always", "Occupied", "Blower", "Digital Input"},
     1,
     Pressure,
     PressureSpan},
    {"Two Stages", {"Blower"}, 2, Percent, Percent},
    {"Two Stages", {"Always", "Occupied", "Blower"}, 2, None, None},
    {"Two Stages", {"Always", "Occupied", "Blower", "Digital Input"}, 2, Pressure, PressureSpan},
    {"Modulating with On/Off Cycling", {"Always", "Occupied", "Blower", "Digital Input"}, 1, Pressure, None},
    {"Modulating", {"Always", "Occupied", "Blower", "Digital Input"}, 1, Pressure, None},
};

void ShowPoint(Screen& screen, const Field& field, const UnitSetup& setup, OrvaNumber number, Scale scale) {
  if (!scale.code) return ShowField(screen, field, NoValue);
  ShowField(screen, field, setup.TextByCode(number, scale.code, 2, scale.suffix), Reference(number));
}

void ShowKind(Screen& screen, const UnitSetup& setup, const Kind& kind, const char* enabledBy) {
  screen.Say(ExhaustFrame, ExhaustCaption + kind.name);
  ShowField(screen, ExhaustEnable, enabledBy, Reference(ExhaustFanMode));
  for (int stage = 0; stage < kind.stages; ++stage) {
    ShowPoint(screen, ExhaustSetpoints[stage], setup, SetpointNumbers[stage], kind.setpoint);
    ShowPoint(screen, ExhaustDeadbands[stage], setup, DeadbandNumbers[stage], kind.deadband);
  }
}

void ShowBefore500(Screen& screen, const UnitSetup& setup) {
  screen.Say(ExhaustFrame, ExhaustCaption + (setup.HasEconomizer() ? Kinds[0].name : "Not Available"));
  if (!setup.HasEconomizer()) return;
  ShowField(screen, ExhaustMode, "Single Stg");
  ShowField(screen, ExhaustEnable, NoValue);
  ShowField(screen, ExhaustSetpoints[0], setup.Text(SetpointBefore500, " %"), Reference(SetpointBefore500));
  ShowField(screen, ExhaustDeadbands[0], NoValue);
}

}  // namespace

void ShowExhaustFan(Screen& screen, const UnitSetup& setup) {
  if (setup.IsThermostat() || !IsFrom(setup.unit, FirstWith::Blocks0To9)) return ShowBefore500(screen, setup);
  qsizetype mode = setup.Raw(ExhaustFanMode);
  ShowField(screen, ExhaustMode, QString::number(mode), Reference(ExhaustFanMode));
  for (const Kind& kind : Kinds) {
    if (mode < kind.enabledBy.size()) return ShowKind(screen, setup, kind, kind.enabledBy[mode]);
    mode -= kind.enabledBy.size();
  }
}
