#include "orva/factory_defaults.h"

#include "bus/bus_events.h"
#include "bus/download.h"
#include "bus/line/send.h"
#include "core/orva_blocks.h"

namespace {

constexpr int PollPeriod = 1000;
constexpr int Patience = 60'000;

Frame StateQuestion(Address unit) { return Question(unit, GroupOrvaBlock, OrvaBlock::AskDefaultsState); }

}  // namespace

FactoryDefaults::FactoryDefaults()
    : WaitForTransferDefaults_(PollPeriod, [this] { AskState(); }),
      patience_(Patience, [this] { End(Outcome::NoAnswer); }) {
  connect(&OnBus(), &BusEvents::DefaultsLoaded, this, [this](Address unit) {
    // What it says before it was told is about an earlier time.
    if (unit == unit_ && command_.Left()) End(Outcome::Loaded);
  });
  connect(&OnBus(), &BusEvents::FrameHeard, this, [this](const Frame& frame) {
    if (!IsRunning() || frame.sender != unit_ || !command_.Left() || !IsParameterError(frame)) return;
    // After the first question it may mean that one, and nobody knows what became of the defaults.
    End(firstQuestion_.Left() ? Outcome::NoAnswer : Outcome::Refused);
  });
}

void FactoryDefaults::Start(Address unit) {
  if (IsRunning()) return;
  unit_ = unit;
  command_ = SendBusMessage(High, unit, GroupOrvaBlock, OrvaBlock::LoadFactoryDefaults);
  firstQuestion_ = {};
  flaggedBefore_ = std::exchange(OrvaChanged[unit], true);
  ForgetOrvaBlocks(unit);
  WaitForTransferDefaults_.Restart();
  patience_.Restart();
}

void FactoryDefaults::Abandon() {
  Withdraw(High, StateQuestion(std::exchange(unit_, 0)));
  WaitForTransferDefaults_.SetEnabled(false);
  patience_.SetEnabled(false);
}

void FactoryDefaults::WaitForEnd() const {
  WaitUntil([this] { return !IsRunning(); }, Patience + PollPeriod);
}

void FactoryDefaults::AskState() {
  if (IsWaiting(High, StateQuestion(unit_))) return;
  const Receipt question = SendFrame(High, StateQuestion(unit_));
  if (!firstQuestion_.Left()) firstQuestion_ = question;
}

void FactoryDefaults::End(Outcome outcome) {
  const Address unit = unit_;
  Abandon();
  ForgetOrvaBlocks(unit);  // an old one may have been on its way
  if (outcome == Outcome::Refused) OrvaChanged[unit] = flaggedBefore_;
  emit Ended(unit, outcome);
}
