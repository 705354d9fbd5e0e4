// The output test of a thermostat control.
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "output_tests/mode_change.h"
#include "output_tests/pages.h"
#include "output_tests/switches.h"
#include "output_tests/test_commands.h"
#include "output_tests/test_states.h"

namespace {

const FrameTable Outputs = {
    {"fraTestx(13)", "NTC Outputs"},
    {"Rev. Valve   ", "OFF   "},
    {{{"lblNTCOutputTest(0)", "Y1"}, {"lblNTCOutputTest(8)"}, {"cmdNTCOutputTest(0)", "Y1"}},
     {{"lblNTCOutputTest(1)", "Y2"}, {"lblNTCOutputTest(9)"}, {"cmdNTCOutputTest(1)", "Y2"}},
     {{"lblNTCOutputTest(2)", "Y3"}, {"lblNTCOutputTest(10)"}, {"cmdNTCOutputTest(2)", "Y3"}},
     {{"lblNTCOutputTest(3)", "W1"}, {"lblNTCOutputTest(11)"}, {"cmdNTCOutputTest(3)", " W1"}},
     {{"lblNTCOutputTest(4)", "W2"}, {"lblNTCOutputTest(12)"}, {"cmdNTCOutputTest(4)", " W2"}},
     {{"lblNTCOutputTest(5)", "G"}, {"lblNTCOutputTest(13)"}, {"cmdNTCOutputTest(5)", "G"}},
     {{"lblNTCOutputTest(6)", "Ocp"}, {"lblNTCOutputTest(14)"}, {"cmdNTCOutputTest(6)", "Occupied"}},
     {{"lblNTCOutputTest(7)", "Rev. Valve"},
      {"lblNTCOutputTest(15)"},
      {"cmdNTCOutputTest(7)", "Rev. Valve"}}}};

const FrameTable Sensors = {
    {"fraTestx(12)", "Sensors"},
    {"", "-100 °F"},
    {{{"lblNTCOutputTest(16)", "Outdoor Air Temp. Sensor"}, {"lblNTCOutputTest(19)"}},
     {{"lblNTCOutputTest(17)", "Discharge Air Temp. Sensor"}, {"lblNTCOutputTest(20)"}},
     {{"lblNTCOutputTest(18)", "Return Air Temp. Sensor"}, {"lblNTCOutputTest(21)"}},
     {{"lblNTCOutputTest(24)", "Zone Temp. Sensor"}, {"lblNTCOutputTest(23)"}}}};

const PageTable Page = {"fraNTCOutputTest", {{Banner}}, {{Wider, {{Outputs}, {Sensors}}}}};

Screen NTCScreen(Address unit, bool inTest) {
  static const Screen start = StartOf(Page);
  Screen screen = start;
  screen.Say(Banner, TestModeBanner(inTest));
  for (int i = 0; i < NTCOutputs().size(); ++i)
    ShowOnOff(screen, Outputs.rows[i][1].control, NTCOutputs()[i].IsOn(unit));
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
    for (const Switch& output : NTCOutputs()) {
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
