#include "orva/factory_defaults.h"

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/questions.h"
#include "core/orva_blocks.h"
#include "orva/upload/upload_targets.h"

namespace {

constexpr int PollPeriod = 1000;
constexpr int Patience = 60'000;

}  // namespace

FactoryDefaults::FactoryDefaults()
    : WaitForTransferDefaults_(PollPeriod, [this] { OnTick(); }), patience_(Patience, [this] { GiveUp(); }) {
  // What it says before it was told is about an earlier time.
  connect(&OnBus(), &BusEvents::DefaultsLoaded, this, [this](Address unit) {
    if (unit == controller_.unit && command_.Left()) End(true);
  });
  connect(&OnBus(), &BusEvents::FrameHeard, this, [this](const Frame& frame) {
    if (!command_.Left() || !IsRefusalBy(controller_.unit, frame)) return;
    isRefused_ = true;
    GiveUp();
  });
}

void FactoryDefaults::Start(const OrvaDevice& controller) {
  if (IsRunning()) return;
  controller_ = controller;
  isRefused_ = neededReset_ = false;
  call_.AskWhoItIs(controller.unit);
  WaitForTransferDefaults_.Restart();
}

void FactoryDefaults::OnTick() {
  const Address unit = controller_.unit;
  if (call_.IsRunning() || command_.Waits() || !LineIsOpen()) return;
  if (command_.Left()) {
    const Frame askState{unit, GroupOrvaBlock, OrvaBlock::AskDefaultsState};
    if (!IsWaiting(High, askState)) SendFrame(High, askState);
  } else if (call_.Result() == RollCall::Answered && !IsReplaced(controller_)) {
    command_ = SendBusMessage(High, unit, GroupOrvaBlock, OrvaBlock::LoadFactoryDefaults);
    neededReset_ |= std::exchange(OrvaChanged[unit], false);  // it would cut this short
    patience_.Restart();
  } else {
    GiveUp();
  }
}

void FactoryDefaults::GiveUp() {
  if (IsRunning()) End(false);
}

void FactoryDefaults::WaitForEnd() const {
  WaitUntil([this] { return !IsRunning(); }, 2 * (Patience + PollPeriod));
}

void FactoryDefaults::End(bool loaded) {
  const Address unit = std::exchange(controller_, {}).unit;
  const bool hasOldParameters = isRefused_ || !command_.Left();
  call_.Stop();
  Withdraw(std::exchange(command_, {}));
  WaitForTransferDefaults_.SetEnabled(false);
  patience_.SetEnabled(false);
  ForgetOrvaBlocks(unit);
  if (loaded || (hasOldParameters && neededReset_)) OrvaChanged[unit] = true;
  emit Ended(unit, loaded);
}
