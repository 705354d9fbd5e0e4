#include "orva/factory_defaults.h"

#include "bus/bus_events.h"
#include "bus/download.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/questions.h"
#include "core/orva_blocks.h"
#include "orva/upload/upload_targets.h"

namespace {

constexpr int PollPeriod = 1000;
constexpr int Patience = 60'000;

Frame StateQuestion(Address unit) { return Question(unit, GroupOrvaBlock, OrvaBlock::AskDefaultsState); }

}  // namespace

FactoryDefaults::FactoryDefaults()
    : WaitForTransferDefaults_(PollPeriod, [this] { OnTick(); }),
      patience_(Patience, [this] { End(IsTold() ? Outcome::NoAnswer : Outcome::NotTold); }) {
  connect(&OnBus(), &BusEvents::DefaultsLoaded, this, [this](Address unit) {
    // What it says before it was told is about an earlier time.
    if (unit != Unit() || !command_ || !command_->Left() || hasLoaded_) return;
    hasLoaded_ = true;
    call_.AskWhoItIs(unit);
  });
  connect(&OnBus(), &BusEvents::FrameHeard, this, [this](const Frame& frame) {
    if (!command_ || !command_->Left() || !IsRefusalBy(Unit(), frame)) return;
    // After the first question it may mean that one, and nobody knows what became of the defaults.
    End(firstQuestion_.Left() ? Outcome::NoAnswer : Outcome::Refused);
  });
}

void FactoryDefaults::Start(const OrvaDevice& controller) {
  if (IsRunning()) return;
  controller_ = controller;
  call_.AskWhoItIs(Unit());
  WaitForTransferDefaults_.Restart();
  patience_.Restart();
}

void FactoryDefaults::OnTick() {
  if (IsTold() && !hasLoaded_) return AskState();
  if (call_.IsRunning() || !LineIsOpen()) return;
  const bool isThere = call_.Result() == RollCall::Answered && !IsReplaced(controller_);
  if (hasLoaded_) return End(isThere ? Outcome::Loaded : Outcome::NoAnswer);
  isThere ? Tell() : End(Outcome::NotTold);
}

void FactoryDefaults::Tell() {
  command_ = SendBusMessage(High, Unit(), GroupOrvaBlock, OrvaBlock::LoadFactoryDefaults);
  flaggedBefore_ = std::exchange(OrvaChanged[Unit()], true);
  ForgetOrvaBlocks(Unit());
  patience_.Restart();
  emit Told(Unit());
}

void FactoryDefaults::Abandon() {
  call_.Stop();
  Withdraw(High, StateQuestion(Unit()));
  controller_ = {};
  command_.reset();
  hasLoaded_ = false;
  firstQuestion_ = {};
  WaitForTransferDefaults_.SetEnabled(false);
  patience_.SetEnabled(false);
}

void FactoryDefaults::WaitForEnd() const {
  WaitUntil([this] { return !IsRunning(); }, 2 * (Patience + PollPeriod));
}

void FactoryDefaults::AskState() {
  if (IsWaiting(High, StateQuestion(Unit()))) return;
  const Receipt question = SendFrame(High, StateQuestion(Unit()));
  if (!firstQuestion_.Left()) firstQuestion_ = question;
}

void FactoryDefaults::End(Outcome outcome) {
  const Address unit = Unit();
  Abandon();
  ForgetOrvaBlocks(unit);  // an old one may have been on its way
  if (outcome == Outcome::Refused) OrvaChanged[unit] = flaggedBefore_;
  emit Ended(unit, outcome);
}
