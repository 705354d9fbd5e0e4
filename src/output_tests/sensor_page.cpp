// The test of a comfort sensor that runs zoning: the fan and the heat of its VAV box, and its damper.
#include "bus/bus_events.h"
#include "bus/zone_commands.h"
#include "core/shared_state.h"
#include "core/zone_tables.h"
#include "output_tests/expected_state.h"
#include "output_tests/giving_back.h"
#include "output_tests/pages.h"
#include "output_tests/test_commands.h"
#include "output_tests/test_states.h"
#include "platform/clock.h"
#include "platform/controls/scroll_bar.h"

namespace {

constexpr int FanBit = 0x01, HeatBit = 0x02;  // in the command; the status has them the other way round

const FrameTable Box = {{"fraDZSTest(1)", "VAV Box"},
                        {"VAV Box Heat      OFF    "},
                        {{{"lblDZSTitle(0)"}, {"cmdDZSTest(0)", "VAV Box Fan"}},
                         {{"lblDZSTitle(1)"}, {"cmdDZSTest(1)", "VAV Box Heat"}}}};
const FrameTable Damper = {
    {"fraDZSTest(2)", "Damper Control"},
    {"Damper Position     100%          ", "100%"},
    {{{"lblDZSTitle(2)"}}, {{"hscDZSDamper"}, {"lblDZSTitle(3)"}, {"cmdDZSTest(2)", "Set  Damper"}}}};
const PageTable Page = {
    "fraDZSTest(0)",
    {{Banner, "TEST: a box or damper that you set stays forced until you leave this tab."}},
    {{Wider, {{Box, Damper}}}}};

int ReportedBox(const ZoneContact& sensor) {
  return (IsZoneVAVBoxFanOn(sensor.unit, sensor.slot) ? FanBit : 0) |
         (IsZoneVAVBoxHeatOn(sensor.unit, sensor.slot) ? HeatBit : 0);
}

int ReportedDamper(const ZoneContact& sensor) { return GetZoneDamperPosition(sensor.unit, sensor.slot); }

Screen SensorScreen(const ZoneContact& sensor, int barPosition) {
  static const Screen start = StartOf(Page);
  Screen screen = start;
  const auto showBox = [&](const char* control, const char* title, int bit) {
    ShowOnOff(screen, control, ReportedBox(sensor) & bit);
    screen[control].caption.prepend(title);
  };
  showBox("lblDZSTitle(0)", "VAV Box Fan      ", FanBit);
  showBox("lblDZSTitle(1)", "VAV Box Heat     ", HeatBit);
  screen.Say("lblDZSTitle(2)", QString("Damper Position     %1%").arg(ReportedDamper(sensor)));
  screen.Say("lblDZSTitle(3)", QString::number(barPosition) + "%");
  return screen;
}

// 0 to 255; here a half goes down.
constexpr int DamperByte(int percent) { return (percent * 51 + 9) / 20; }
static_assert(DamperByte(10) == 25 && DamperByte(50) == 127 && DamperByte(1) == 3 && DamperByte(100) == 255);

ZoneContact ByRoad(ZoneContact sensor, Road road) {
  sensor.road = road;
  return sensor;
}

Receipt Release(const ZoneContact& sensor, Road road) {
  SendFrame(High, FrameFor(ByRoad(sensor, road), GroupZoneDevice, TestCommand::ReleaseBox));
  return SendFrame(High, FrameFor(ByRoad(sensor, road), GroupZoneDevice, TestCommand::ReleaseDamper));
}

// Twice, since nobody would see that one was lost on its way; past its unit where it is on the bus. Its
// status takes what was forced off the screens: the next poll may be a minute away. Asked for last, it would
// delay the answer that ends the test.
Receipt ReleaseForced(const ZoneContact& sensor) {
  Release(sensor, sensor.road);
  SendFrame(High, StatusQuestion(sensor));
  return Release(sensor, Road::ThroughUnit);
}

class SensorPage : public TestPage {
 public:
  SensorPage(DevicePanel& panel, const ZoneContact& sensor)
      : TestPage(panel, Page),
        sensor_(sensor),
        bar_(AddBar("hscDZSDamper", 0, 100, [](int) { return Receipt(); })) {
    Silently(bar_)->SetValue(ReportedDamper(sensor));
    OnClick("cmdDZSTest(0)", [this] { SwitchOver(FanBit); });
    OnClick("cmdDZSTest(1)", [this] { SwitchOver(HeatBit); });
    OnClick("cmdDZSTest(2)", [this] { SetDamper(); });
    connect(&OnBus(), &BusEvents::ZoneStatusArrived, this, [this](Address unit, int zone) {
      if (unit == sensor_.unit && zone == sensor_.slot + 1) statusAt_ = Clock::Milliseconds();
    });
    Say("Comfort Sensor Test.");
  }

  // Also where nothing was forced here: it ends a test that a lost link has left behind.
  void End() override {
    if (!IsTested(ParametersQuestion(sensor_))) Release(sensor_, Road::ThroughUnit);
  }

 private:
  Screen Now(const Screen&) const override { return SensorScreen(sensor_, bar_.Value()); }

  // One byte holds both: a quick click on the other button mustn't undo this one.
  void SwitchOver(int bit) {
    const int reported = ReportedBox(sensor_);
    const int expected = TellsOf(statusAt_, boxFrame_) ? reported : box_;
    box_ = (expected & ~bit) | (~reported & bit);
    boxFrame_ = Force(sensor_, TestCommand::ForceBox, box_);
  }

  // Through the unit, even where the sensor is on the bus, unless a network controller runs the zones.
  void SetDamper() {
    const Road road = NetworkControllerMaster ? Road::Straight : Road::ThroughUnit;
    Force(ByRoad(sensor_, road), TestCommand::ForceDamper, DamperByte(bar_.Value()));
  }

  // Its status doesn't tell whether it is forced.
  Receipt Force(const ZoneContact& byRoad, int command, int value) {
    BeginTest({.name = QString("Comfort sensor %1 of controller %2").arg(sensor_.address).arg(sensor_.unit),
               .question = ParametersQuestion(sensor_),
               .giveBack = std::bind_front(&ReleaseForced, sensor_)});
    return Send(FrameFor(byRoad, GroupZoneDevice, command, DataOf({value})));
  }

  const ZoneContact sensor_;
  ScrollBar& bar_;
  int box_ = 0;  // as it was told last
  Receipt boxFrame_;
  qint64 statusAt_ = 0;
};

}  // namespace

std::unique_ptr<TestPage> MakeSensorPage(DevicePanel& panel, const ZoneContact& sensor) {
  return std::make_unique<SensorPage>(panel, sensor);
}
