#include "output_tests/rooftop/rooftop_bars.h"

#include "core/board_accessors.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "orva/values/orva_value.h"
#include "orva/values/stored_parameters.h"
#include "output_tests/gas_valve.h"
#include "output_tests/own_settings.h"
#include "output_tests/test_commands.h"
#include "platform/controls/option_button.h"
#include "platform/controls/scroll_bar.h"

using namespace RooftopTest;

namespace {

constexpr int LowestDrive = 20, HighestDrive = 100;  // tenths of a volt
constexpr int DamperLeftToUnit = 101;
constexpr int PatienceForAir = 5;  // questions; then the bars work without the unit's own values
constexpr BoardValue GetMGVRecordLength{ExpansionBoard::MGV, 0};

int Whole(double value) { return static_cast<int>(RoundHalfEven(value)); }

Frame Setting(Address unit, int command, int value) {
  return CommandFor(unit, GroupUnitTest, command, {value});
}

}  // namespace

// The minimum damper and the discharge air stay as they are set: their last value must arrive also when the
// user leaves at once. So they don't go by the page.
RooftopBars::RooftopBars(TestPage& page, const ExpectedState& state)
    : page_(page),
      state_(state),
      unit_(state.unit),
      blowerDrive_(
          page.AddBar(BlowerDrive.bar, LowestDrive, HighestDrive,
                      [this](int) { return SetDrive(blowerDrive_, IsBlowerOn, TestCommand::BlowerOn); })),
      exhaustDrive_(page.AddBar(
          ExhaustDrive.bar, LowestDrive, HighestDrive,
          [this](int) { return SetDrive(exhaustDrive_, IsExhaustFanStage1On, TestCommand::ExhaustFanOn); })),
      minimumDamper_(page.AddBar(MinimumDamper.bar, 0, DamperLeftToUnit,
                                 [this](int percent) {
                                   return SendFrame(High,
                                                    Setting(unit_, TestCommand::SetMinimumDamper, percent));
                                 })),
      rhSetpoint_(page.AddBar(RHSetpoint.bar, 0, 100,
                              [this](int percent) {
                                return page_.Send(
                                    Setting(unit_, TestCommand::SetRHSetpoint, Whole(percent * 51 / 20.0)));
                              })),
      gasValve_(page.AddBar(GasValveOutput.bar, 0, 100,
                            [this](int percent) {
                              page_.Say({});
                              return SetGasValve(percent);
                            })),
      automatic_(page.Control<OptionButton>(GasValveByUnit)),
      byHand_(page.Control<OptionButton>(GasValveByHand)) {
  for (size_t i = 0; i < air_.size(); ++i) {
    const AirSetpoint& row = AirSetpoints[i];
    air_[i].bar = &page.AddBar(row.controls.bar, row.lowest, row.highest, [this, i, &row](int degrees) {
      air_[i].isPlaced = true;
      const auto raw = OrvaRaw(OrvaRowOf(unit_, row.scale), GetVersionText(unit_), degrees);
      return raw ? SetAirSetpoint(row, *raw) : Receipt();
    });
  }
  automatic_.SetChosen(true);
  QObject::connect(&automatic_, &OptionButton::Chosen, &page, [this] {
    ReleaseGasValve(unit_);
    page_.Refresh();
  });
  QObject::connect(&byHand_, &OptionButton::Chosen, &page, [this] {
    TakeGasValveByHand();
    page_.Refresh();
  });
}

// The command also switches the output on, which a bar must never do.
Receipt RooftopBars::SetDrive(ScrollBar& bar, const StatusBit& output, int command) {
  if (!state_.MayBeOff(output)) return page_.Send(CommandFor(unit_, GroupOutputTest, command, {bar.Value()}));
  Silently(bar)->SetValue(LowestDrive);
  return {};
}

QByteArray RooftopBars::DriveData(int command) const {
  const bool hasDrives = IsExhaustFanStage2Fitted(unit_);
  if (command == TestCommand::BlowerOn && IsFrom(unit_, FirstWith::BlowerDriveInTest))
    return DataOf({hasDrives ? blowerDrive_.Value() : 0});
  if (command == TestCommand::ExhaustFanOn && hasDrives) return DataOf({exhaustDrive_.Value()});
  return {};
}

Receipt RooftopBars::SetAirSetpoint(const AirSetpoint& row, int raw) {
  Frame frame = CommandFor(unit_, GroupUnitTest, TestCommand::SetAirSetpoints, {0, 0});
  frame.data[row.commandByte] = static_cast<char>(raw);
  return SendFrame(High, frame);
}

Receipt RooftopBars::SetGasValve(int percent) {
  const std::optional<int> lowest = LowestGasValvePercent(unit_);
  if (!lowest || percent < *lowest) return {};
  NoteGasValveForced(unit_);
  return ForceGasValve(unit_, percent);
}

// The valve is held where it is. Where that isn't known, or the bar has no such place, the first move tells.
void RooftopBars::TakeGasValveByHand() {
  TakeGasValveRange();  // Manual can be chosen before the unit is in test
  const int percent = Whole(GetMGVAnalogOutput1(unit_) * 10);
  if (GetMGVRecordLength(unit_) > 0 && Silently(gasValve_)->SetValue(percent)) {
    SetGasValve(percent);
  } else {
    page_.Say("The gas valve is not held yet. Move its bar.");
  }
}

void RooftopBars::TakeOwnValues() {
  TakeMinimumDamper();
  TakeRHSetpoint();
  for (size_t i = 0; i < air_.size(); ++i) TakeAirSetpoint(AirSetpoints[i], air_[i]);
  TakeGasValveRange();
}

void RooftopBars::TakeGasValveRange() {
  const int lowest = LowestGasValvePercent(unit_).value_or(0);
  if (lowest != gasValve_.Minimum() && !gasValve_.isSliderDown()) Silently(gasValve_)->SetMinimum(lowest);
}

void RooftopBars::TakeMinimumDamper() {
  if (minimumDamperPlaced_ || !TakesMinimumDamper(unit_) || GetDataLevel(unit_) != StatusKnown) return;
  minimumDamperPlaced_ = true;
  const int own = GetEconMinDamperSetting(unit_);
  Silently(minimumDamper_)->SetValue(std::min(own, DamperLeftToUnit));
  if (own > 0 && own < DamperLeftToUnit) page_.Send(Setting(unit_, TestCommand::SetMinimumDamper, own));
}

// The unit gets its very byte, not what the bar's percent would make of it.
void RooftopBars::TakeRHSetpoint() {
  if (ownRHPercent_) return;
  const std::optional<int> own = OwnRHSetpoint(unit_);
  if (!own || !SiccavelBoardPresent[unit_]) return;
  ownRHPercent_ = Whole(*own * 20 / 51.0);
  Silently(rhSetpoint_)->SetValue(*ownRHPercent_);
  if (ownRHPercent_ > 0) page_.Send(Setting(unit_, TestCommand::SetRHSetpoint, *own));
}

void RooftopBars::TakeAirSetpoint(const AirSetpoint& row, Air& air) {
  air.isOn |= air.isPlaced || timesAirAsked_ == PatienceForAir;
  if (air.isPlaced || !airAnswered_ || !row.IsUsedBy(unit_)) return;
  const auto& answer = OutputTestReply[unit_];
  const int own = answer[row.testedByte] ? answer[row.testedByte] : answer[row.ownByte];
  const std::optional<int> degrees = Degrees(row, own);
  if (!degrees) return;
  air.isPlaced = air.isOn = true;
  Silently(air.bar)->SetValue(std::clamp(*degrees, row.lowest, row.highest));
  air.ownValue = SetAirSetpoint(row, own);
}

std::optional<int> RooftopBars::Degrees(const AirSetpoint& row, int raw) const {
  const OrvaRow& scale = OrvaRowOf(unit_, row.scale);
  if (raw == 0 || !scale.IsUsed()) return {};
  return Whole(OrvaValue(scale, GetVersionText(unit_), raw));
}

// One answer tells both.
void RooftopBars::AskAirSetpoints() {
  const bool used =
      std::ranges::any_of(AirSetpoints, [&](const AirSetpoint& row) { return row.IsUsedBy(unit_); });
  if (!used || airQuestion_.Waits()) return;
  airQuestion_ = page_.Send(CommandFor(unit_, GroupUnitTest, UnitTest::AskOutputTest));
  timesAirAsked_ = std::min(timesAirAsked_ + 1, PatienceForAir);
}

void RooftopBars::OnAirSetpoints() {
  airAnswered_ = true;
  for (Air& air : air_) air.answeredSince = air.ownValue.Left();
}

void RooftopBars::GiveBackThermostatSettings() {
  ::GiveBackThermostatSettings(unit_);
  if (ownRHPercent_) Silently(rhSetpoint_)->SetValue(*ownRHPercent_);
  Silently(automatic_)->SetChosen(true);
}

BarSettings RooftopBars::Settings() const {
  BarSettings bars{.blowerDrive = blowerDrive_.Value(),
                   .exhaustDrive = exhaustDrive_.Value(),
                   .exhaustDriveIsHeld = exhaustDrive_.isSliderDown(),
                   .gasValveByHand = byHand_.isChecked(),
                   .gasValve = gasValve_.Value()};
  if (minimumDamperPlaced_) bars.minimumDamper = minimumDamper_.Value();
  if (ownRHPercent_) bars.rhSetpoint = rhSetpoint_.Value();
  for (size_t i = 0; i < air_.size(); ++i) {
    if (!air_[i].isOn) continue;
    bars.air[i].position = air_[i].bar->Value();
    if (!airAnswered_) continue;
    const AirSetpoint& row = AirSetpoints[i];
    const auto& answer = OutputTestReply[unit_];
    const bool tested = air_[i].answeredSince || answer[row.testedByte];
    bars.air[i].reported = Degrees(row, answer[tested ? row.testedByte : row.ownByte]);
  }
  return bars;
}
