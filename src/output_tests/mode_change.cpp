#include "output_tests/mode_change.h"

#include "bus/polling/identity.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "orva/upload/upload_targets.h"
#include "output_tests/own_settings.h"
#include "output_tests/test_commands.h"

constexpr int BetweenSteps = 400;

ModeChange::ModeChange(Address unit, Send send) : unit_(unit), send_(std::move(send)) {
  AskAnewWhoItIs(unit);
  questions_ = IdentityQuestions(unit);
}

void ModeChange::Ask(const QList<Frame>& questions) {
  questions_ += questions;
  pace_.SetEnabled(!IsSent());
}

void ModeChange::Begin(int mode) {
  steps_.clear();
  mode_ = mode;
  reached_ = false;
  modeFrame_ = {};
  for (const int told : {int{RemoteStandby}, mode}) steps_ << CommandFor(unit_, GroupSystemMode, told);
  if (mode == RemoteDemand) steps_ << CommandFor(unit_, GroupUnitTest, TestCommand::BeginThermostatTest);
  steps_ << StatusQuestion(unit_);
  pace_.SetEnabled(true);
}

// A lost answer comes with the next poll.
bool ModeChange::MayBeTold() {
  if (!HasSaidWhoItIs(unit_) || IsReplaced(tested_)) return false;
  if (!hasStatus_ && !statusQuestion_) statusQuestion_ = send_(StatusQuestion(unit_));
  return hasStatus_ && !IsForgottenInTest(unit_);
}

void ModeChange::Step() {
  const std::optional<qint64> leftAt = lastFrame_.LeftAt();
  if (lastFrame_.Waits() || (leftAt && Clock::Milliseconds() < *leftAt + BetweenSteps)) return;
  if (questions_.isEmpty() && !MayBeTold()) return;
  const Frame frame = (questions_.isEmpty() ? steps_ : questions_).takeFirst();
  lastFrame_ = send_(frame);
  if (frame.group == GroupSystemMode) NoteTestMode(unit_, frame.command, lastFrame_);
  if (frame.group == GroupSystemMode && frame.command == mode_) modeFrame_ = lastFrame_;
  pace_.SetEnabled(!IsSent());
}

void ModeChange::OnStatus() {
  hasStatus_ = true;
  NoteStatusInTest(unit_);
  reached_ = modeFrame_.Left() && GetSystemModeCode(unit_) == mode_;
}
