#include "output_tests/mode_change.h"

#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "output_tests/remote_test.h"
#include "output_tests/test_commands.h"

// Also the time that a question has to be answered before the next step reads the tables.
constexpr int BetweenSteps = 400;

// The stored status may be minutes old, and what it says is what the unit gets back.
ModeChange::ModeChange(Address unit, Send send)
    : unit_(unit), send_(std::move(send)), questions_{StatusQuestion(unit)} {
  BeginTest(unit);
}

void ModeChange::Ask(const QList<Frame>& questions) {
  questions_ += questions;
  pace_.SetEnabled(!IsSent());
}

void ModeChange::Begin(int mode) {
  mode_ = mode;
  reached_ = false;
  modeFrame_ = {};
  steps_ = {CommandFor(unit_, GroupSystemMode, RemoteStandby), CommandFor(unit_, GroupSystemMode, mode)};
  if (mode == RemoteDemand) steps_ << CommandFor(unit_, GroupUnitTest, TestCommand::BeginThermostatTest);
  steps_ << StatusQuestion(unit_);
  pace_.SetEnabled(true);
}

void ModeChange::Step() {
  const std::optional<qint64> leftAt = lastFrame_.LeftAt();
  if (lastFrame_.Waits() || (leftAt && Clock::Milliseconds() < *leftAt + BetweenSteps)) return;
  const Frame frame = (questions_.isEmpty() ? steps_ : questions_).takeFirst();
  const bool changesMode = frame.group == GroupSystemMode;
  if (changesMode) RememberModeBeforeTest(unit_, frame.command);
  lastFrame_ = send_(frame);
  if (changesMode && frame.command == mode_) modeFrame_ = lastFrame_;
  pace_.SetEnabled(!IsSent());
}

void ModeChange::OnStatus() { reached_ = modeFrame_.Left() && GetSystemModeCode(unit_) == mode_; }
