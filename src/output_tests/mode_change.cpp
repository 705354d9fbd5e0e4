#include "output_tests/mode_change.h"

#include "bus/polling/identity.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "orva/upload/upload_targets.h"
#include "output_tests/remote_test.h"
#include "output_tests/test_commands.h"

// Also the time that a question has to be answered before the next step reads the tables.
constexpr int BetweenSteps = 400;

ModeChange::ModeChange(Address unit, Send send) : unit_(unit), send_(std::move(send)) {
  BeginTest(unit);
  AskAnewWhoItIs(unit);
  questions_ = IdentityQuestions(unit);
}

void ModeChange::Ask(const QList<Frame>& questions) {
  questions_ += questions;
  pace_.SetEnabled(!IsSent());
}

// The stored status may be minutes old, and what it says is what the unit gets back.
void ModeChange::Begin(int mode) {
  steps_.clear();
  if (!modeFrame_.Left()) steps_ << StatusQuestion(unit_);
  mode_ = mode;
  reached_ = false;
  modeFrame_ = {};
  for (const int told : {int{RemoteStandby}, mode}) steps_ << CommandFor(unit_, GroupSystemMode, told);
  if (mode == RemoteDemand) steps_ << CommandFor(unit_, GroupUnitTest, TestCommand::BeginThermostatTest);
  steps_ << StatusQuestion(unit_);
  pace_.SetEnabled(true);
}

void ModeChange::Step() {
  const std::optional<qint64> leftAt = lastFrame_.LeftAt();
  if (lastFrame_.Waits() || (leftAt && Clock::Milliseconds() < *leftAt + BetweenSteps)) return;
  if (questions_.isEmpty() && (!IdentityQuestions(unit_).isEmpty() || IsReplaced(tested_))) return;
  const Frame frame = (questions_.isEmpty() ? steps_ : questions_).takeFirst();
  const bool changesMode = frame.group == GroupSystemMode;
  if (changesMode) RememberModeBeforeTest(unit_, frame.command);
  lastFrame_ = send_(frame);
  if (changesMode && frame.command == mode_) modeFrame_ = lastFrame_;
  pace_.SetEnabled(!IsSent());
}

void ModeChange::OnStatus() { reached_ = modeFrame_.Left() && GetSystemModeCode(unit_) == mode_; }
