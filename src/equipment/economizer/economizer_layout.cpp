#include "equipment/economizer/economizer_layout.h"

#include <QBoxLayout>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "ui/frame_table.h"

namespace {

constexpr bool Grey = false;

constexpr StartCell Title(const char* control, const char* caption, const char* toolTip = "",
                          bool enabled = true) {
  return {control, caption, enabled, true, toolTip};
}

const QList<const char*> ModeSamples = {"Outdoor Air Suitable", "TMP OFFSET"};
const QList<const char*> DamperSamples = {"Enthalpy Setpoint", "100 %travel"};
const QList<const char*> AirSamples = {"Discharge Air Temperature", "2000 ppm"};

// What the economizer does and why; what its damper and fan do; what it is told. The operation can grow by a
// line, so it stands last.
const FrameColumns Frames = {
    {{Title("fraecon(0)", "Economizer Mode"),
      ModeSamples,
      {{Title("lblEconTitle(0)", "Differential"), {"lblEconDiff"}},
       {Title("lblEconTitle(1)", "Control Mode"), {"lblEconCtlMode"}},
       {Title(OutdoorAirTitle, "Outdoor Air Suitable"), {"lblEconOAS"}}}},
     {Title("fraecon(2)", "Enthalpy Control"),
      ModeSamples,
      {{Title(EnthalpySetpointTitle, "Enthalpy Setpoint", "", Grey), {"lblEconEnthalpySet"}},
       {Title(OutdoorEnthalpyTitle, "Outdoor Enthalpy", "", Grey), {"lblEconOutdoorEnthalpy"}},
       {Title(IndoorEnthalpyTitle, "Indoor Enthalpy", "", Grey), {"lblEconIndoorEnthalpy"}}}},
     {Title("fraecon(5)", "Operation"), {"FREE COOLING LOCKOUT"}, {{{"lblEconModeOp"}}}}},
    {{Title("fraecon(1)", "Damper"),
      DamperSamples,
      {{Title("lblEconTitle(8)", "Damper Position"), {"lblEconDamperPos"}},
       {Title("lblEconTitle(9)", "Min. Position Set"), {"lblEconMinPosSet"}},
       {Title(MaximumDamperTitle, "Max. Position Set", "", Grey), {"lblEconMaxPosSet"}}}},
     {Title("fraecon(3)", "Outputs"),
      DamperSamples,
      {{Title("lblEconTitle(12)", "Damper Drive"), {"lblEconDamperDriver"}},
       {Title(FirstExhaustTitle, "Exhaust Fan", "K65"), {FirstExhaustState}},
       {Title(SecondExhaustTitle, "", "K65"), {SecondExhaustState}}}}},
    {{Title("fraecon(4)", "Temperature"),
      AirSamples,
      {{Title("lblEconTitle(13)", "Return Air Temperature", "RT16"), {"lblEconRAT"}},
       {Title("lblEconTitle(14)", "Discharge Air Temperature",
              "RT6. Note: The proximity of the factory installed DAT sensor to the heat exchange in T series "
              "3-5 ton units may cause incorrect temperatures during heating."),
        {"lblEconDAT"}},
       {Title("lblEconTitle(15)", "Outdoor Air Temperature", "RT17"), {"lblEconOAT"}}}},
     {Title("fraecon(6)", "Control Inputs"),
      AirSamples,
      {{Title("lblEconTitle(16)", "Override"), {"lblEconOverride"}},
       {Title("lblEconTitle(17)", "Occupied"), {"lblEconNightSetback"}},
       {Title("lblEconTitle(18)", "Warmup"), {"lblEconWarmup"}},
       {Title("lblEconTitle(19)", "Cool Down"), {"lblEconCoolDown"}},
       {Title(AirQualityTitle, "CO2 IAQ", "A63", Grey), {"lblEconIAQSensor"}}}}},
};

const QList<StartCell> VersionLine = {Title(VersionTitle, "DX4 Software Version:"), {"lblEconVersion"}};

}  // namespace

const Screen& EconomizerStart() {
  static const Screen start(CellsOf(Frames) + VersionLine);
  return start;
}

QWidget* MakeEconomizerFrames() {
  QWidget* frames = MakeColumns("fraEconomizerDetails", Frames);
  auto* line = new QHBoxLayout;
  for (const StartCell& cell : VersionLine) line->addWidget(Named(cell.control, new Label));
  line->addStretch();
  auto* firstColumn = static_cast<QBoxLayout*>(frames->layout()->itemAt(0));
  firstColumn->insertLayout(int(Frames[0].size()), line);
  return frames;
}
