// The two tests of a rooftop controller. In the output test the user switches the outputs; in the thermostat
// test the user plays the thermostat, and the unit runs its outputs itself.
#include "bus/bus_events.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "bus/unit_commands.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "orva/values/stored_parameters.h"
#include "output_tests/mode_change.h"
#include "output_tests/own_settings.h"
#include "output_tests/pages.h"
#include "output_tests/rooftop/rooftop_bars.h"
#include "output_tests/switches.h"
#include "output_tests/test_commands.h"
#include "platform/controls/drop_down_button.h"
#include "platform/message_box.h"

using namespace RooftopTest;

namespace {

// It must arrive also when the user leaves at once. Impatient clicks mustn't hold up the end of the test.
void SendLasting(const Frame& command) {
  if (!IsWaiting(High, command)) SendFrame(High, command);
}

class RooftopPage : public TestPage {
 public:
  RooftopPage(DevicePanel& panel, Address unit);

 private:
  Screen Now(const Screen& before) const override;

  void ConnectButtons();
  void AskForMissing();
  void OnIdentified(Address sender, Identified news);
  void EnterTestMode(int mode);
  Receipt SendModeStep(const Frame& frame);
  void OnStatus();
  void OnUpdateTick();
  void OnPollTick();
  void SwitchOutput(const Switch& output);
  void SwitchInput(const Switch& input);
  void Tell(const Switch& point, bool on, int group, const QByteArray& data = {});

  const Address unit_;
  ExpectedState state_{unit_};
  RooftopBars bars_{*this, state_};
  ModeChange mode_{unit_, [this](const Frame& frame) { return SendModeStep(frame); }};
  QSet<QString> switchedOn_;
  int timesAsked_ = 0;  // for what is missing
  bool isRefused_ = false;
  Receipt statusQuestion_;
  Timer tmrTestPoll_{5000, [this] { OnPollTick(); }};
  Timer tmrTestUpdate_{2000, [this] { OnUpdateTick(); }};
};

RooftopPage::RooftopPage(DevicePanel& panel, Address unit) : TestPage(panel, RooftopLayout()), unit_(unit) {
  ConnectButtons();
  OnStatusOf(unit, [this] { OnStatus(); });
  connect(&OnBus(), &BusEvents::OutputTestArrived, this, [this](Address sender) {
    if (sender == unit_) bars_.OnAirSetpoints();
  });
  connect(&OnBus(), &BusEvents::UnitIdentified, this, &RooftopPage::OnIdentified);
  connect(&OnBus(), &BusEvents::FrameHeard, this,
          [this](const Frame& frame) { isRefused_ |= IsRefusalBy(unit_, frame); });
  AskForMissing();
  EnterTestMode(RemoteTest);
  tmrTestPoll_.SetEnabled(true);
  tmrTestUpdate_.SetEnabled(true);
}

void RooftopPage::ConnectButtons() {
  auto& mnuTest = Control<DropDownButton>("mnuTest");
  mnuTest.AddItem("output", "Output Test");
  mnuTest.AddItem("thermostat", "Thermostat Test");
  connect(&mnuTest, &DropDownButton::ItemChosen, this, [this](const QString& key) {
    if (key == "output") bars_.GiveBackThermostatSettings();
    EnterTestMode(key == "output" ? RemoteTest : RemoteDemand);
    Refresh();
  });

  for (const Switch& output : RooftopOutputs(GetDeviceType(unit_)))
    OnClick(output.button, [this, output] { SwitchOutput(output); });
  for (const Switch& input : ThermostatInputs()) OnClick(input.button, [this, input] { SwitchInput(input); });
  for (const Switch& input : LastingInputs()) {
    OnClick(input.button, [this, input] {
      SendLasting(CommandFor(unit_, GroupUnitTest, input.Command(!input.IsOn(unit_))));
    });
  }
  OnClick(ClearDelaysButton, [this] {
    SendLasting(CommandFor(unit_, GroupUnitCommand, UnitCommand::ClearDelays));
    Send(StatusQuestion(unit_));
  });
}

// A lost answer is asked for once more. One that has no such block says so in a box each time.
void RooftopPage::AskForMissing() {
  if (timesAsked_ == 2 || isRefused_) return;
  QList<Frame> questions;
  for (const int block : BlocksForTest(unit_)) {
    if (!HasStoredBlock(unit_, block)) questions << BlockQuestion(unit_, block);
  }
  if (timesAsked_ == 0 || !HasToldEquipment(unit_))
    questions << CommandFor(unit_, GroupUnitTest, UnitTest::AskEquipment);
  ++timesAsked_;
  mode_.Ask(questions);
}

// What its parameter blocks say is known only now, or has been forgotten.
void RooftopPage::OnIdentified(Address sender, Identified news) {
  if (sender != unit_ || news == Identified::Replaced) return;
  timesAsked_ = 0;
  isRefused_ = false;
  AskForMissing();
}

void RooftopPage::EnterTestMode(int mode) {
  switchedOn_.clear();
  mode_.Begin(mode);
  SayWaiting(
      "Please wait until the system mode changes to Remote Test Mode for Output Test, and Remote Demand "
      "Control Mode with no backup for Thermostat Test before performing test.");
}

Receipt RooftopPage::SendModeStep(const Frame& frame) {
  if (frame.group != GroupSystemMode) return Send(frame);
  const Receipt sent = Send(frame);
  // A change of mode stops the air: the interlocks mustn't trust the status from before it. Where that shows
  // the very mode that the unit is told, nothing tells when it has changed.
  const int time = GetSystemModeCode(unit_) == mode_.Mode() ? TimeToChangeMode : TimeToObey;
  for (const StatusBit& air : {IsBlowerOn, IsGInputOn, IsExhaustFanStage1On})
    state_.Note(air, false, sent, time);
  return sent;
}

void RooftopPage::OnStatus() {
  state_.OnStatus();
  mode_.OnStatus();
  if (!mode_.IsReached()) return;
  bars_.TakeOwnValues();
  SayReady("The unit is ready to be tested.");
}

void RooftopPage::OnUpdateTick() {
  if (!mode_.IsSent()) return;
  if (!OtherMasterActive) bars_.AskAirSetpoints();
  if (mode_.IsReached()) bars_.TakeOwnValues();
  Refresh();
}

void RooftopPage::OnPollTick() {
  if (mode_.IsSent()) AskForMissing();
  if (!OtherMasterActive && !statusQuestion_.Waits()) statusQuestion_ = Send(StatusQuestion(unit_));
}

void RooftopPage::SwitchOutput(const Switch& output) {
  const bool on = !output.IsOn(unit_);
  if (const auto interlock = output.WhatForbids(on, state_))
    return PostMessageBox(interlock->text, "Warning");
  Tell(output, on, GroupOutputTest, bars_.DriveData(output.Command(on)));
}

void RooftopPage::SwitchInput(const Switch& input) {
  const bool on = !input.IsOn(unit_);
  if (const auto interlock = input.WhatForbids(on, state_)) {
    if (*interlock->text) Say(interlock->text);
    return;
  }
  Say({});
  Tell(input, on, GroupUnitTest);
  switchedOn_.remove(input.button);
  if (on) switchedOn_.insert(input.button);
}

void RooftopPage::Tell(const Switch& point, bool on, int group, const QByteArray& data) {
  const Receipt frame = Send({unit_, group, point.Command(on), OwnAddress, data});
  if (const auto* bit = std::get_if<StatusBit>(&point.point)) state_.Note(*bit, on, frame);
}

Screen RooftopPage::Now(const Screen& before) const {
  return RooftopScreen(
      unit_, {mode_.Mode() == RemoteDemand, mode_.IsReached(), switchedOn_, bars_.Settings()}, before);
}

}  // namespace

std::unique_ptr<TestPage> MakeRooftopPage(DevicePanel& panel, Address unit) {
  return std::make_unique<RooftopPage>(panel, unit);
}
