// The output test of a thermostat control.
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "output_tests/mode_change.h"
#include "output_tests/pages.h"
#include "output_tests/switches.h"
#include "output_tests/test_commands.h"
#include "output_tests/test_states.h"

namespace {

const QList<Switch> Outputs = {
    {{"lblNTCOutputTest(0)", "lblNTCOutputTest(8)", IsCompressor1On, "cmdNTCOutputTest(0)"}, 0x01},
    {{"lblNTCOutputTest(1)", "lblNTCOutputTest(9)", IsCompressor2On, "cmdNTCOutputTest(1)"}, 0x02},
    {{"lblNTCOutputTest(2)", "lblNTCOutputTest(10)", IsCompressor3On, "cmdNTCOutputTest(2)"}, 0x03},
    {{"lblNTCOutputTest(3)", "lblNTCOutputTest(11)", IsHeatStage1On, "cmdNTCOutputTest(3)"}, 0x11},
    {{"lblNTCOutputTest(4)", "lblNTCOutputTest(12)", IsHeatStage2On, "cmdNTCOutputTest(4)"}, 0x12},
    {{"lblNTCOutputTest(5)", "lblNTCOutputTest(13)", IsBlowerOn, "cmdNTCOutputTest(5)"}, 0x80},
    {{"lblNTCOutputTest(6)", "lblNTCOutputTest(14)", IsOccupied, "cmdNTCOutputTest(6)"}, 0x90},
    {{"lblNTCOutputTest(7)", "lblNTCOutputTest(15)", IsReversingValve1On, "cmdNTCOutputTest(7)"}, 0x61},
};
const FrameTable OutputFrame = {
    {"fraTestx(13)", "NTC Outputs"},
    {"Rev. Valve   ", "OFF   "},
    {Row(Outputs[0], "Y1", "Y1"), Row(Outputs[1], "Y2", "Y2"), Row(Outputs[2], "Y3", "Y3"),
     Row(Outputs[3], "W1", " W1"), Row(Outputs[4], "W2", " W2"), Row(Outputs[5], "G", "G"),
     Row(Outputs[6], "Ocp", "Occupied"), Row(Outputs[7], "Rev. Valve", "Rev. Valve")}};

const FrameTable Sensors = {
    {"fraTestx(12)", "Sensors"},
    {"", "-100 °F"},
    {{{"lblNTCOutputTest(16)", "Outdoor Air Temp. Sensor"}, {"lblNTCOutputTest(19)"}},
     {{"lblNTCOutputTest(17)", "Discharge Air Temp. Sensor"}, {"lblNTCOutputTest(20)"}},
     {{"lblNTCOutputTest(18)", "Return Air Temp. Sensor"}, {"lblNTCOutputTest(21)"}},
     {{"lblNTCOutputTest(24)", "Zone Temp. Sensor"}, {"lblNTCOutputTest(23)"}}}};

const PageTable Page = {"fraNTCOutputTest", {{Banner}}, {{Wider, {{OutputFrame}, {Sensors}}}}};

Screen NTCScreen(Address unit, bool inTest) {
  static const Screen start = StartOf(Page);
  Screen screen = start;
  screen.Say(Banner, TestModeBanner(inTest));
  for (const Switch& output : Outputs) ShowOnOff(screen, output, unit);
  screen.Say("lblNTCOutputTest(19)", OutdoorAirText(unit));
  screen.Say("lblNTCOutputTest(20)", DischargeAirText(unit));
  screen.Say("lblNTCOutputTest(21)", ReturnAirText(unit));
  screen.Say("lblNTCOutputTest(23)", ZoneAirText(unit));
  if (!HasSentStatus(unit)) ClearStates(screen, Page);
  return screen;
}

class NTCPage : public TestPage {
 public:
  NTCPage(DevicePanel& panel, Address unit) : TestPage(panel, Page), unit_(unit) {
    for (const Switch& output : Outputs) {
      OnClick(output.button, [this, output] {
        Send(CommandFor(unit_, GroupOutputTest, output.Command(!output.IsOn(unit_))));
      });
    }
    OnStatusOf(unit, [this] {
      mode_.OnStatus();
      if (mode_.IsReached()) SayReady("The HVAC unit/controller is ready to be tested.");
    });
    mode_.Begin(RemoteTest);
    SayWaiting("Please wait until the system mode changes to Remote Test Mode for Output Test.");
  }

 private:
  Screen Now(const Screen&) const override { return NTCScreen(unit_, mode_.IsReached()); }

  const Address unit_;
  ModeChange mode_{unit_, [this](const Frame& frame) { return Send(frame); }};
};

}  // namespace

std::unique_ptr<TestPage> MakeNTCPage(DevicePanel& panel, Address unit) {
  return std::make_unique<NTCPage>(panel, unit);
}
