#include "zone_devices/zone_link/air_balancing.h"

#include "bus/bus_events.h"
#include "bus/questions.h"
#include "bus/zone_commands.h"
#include "core/status_accessors.h"
#include "orva/upload/upload_targets.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int TimeForCommand = 1000, TimeForZones = 2000, TimeForState = 3000, TimeForStatus = 1000;
constexpr int MostRepeats = 2;

constexpr Address AllZones = FirstZoneDevice - 1;
constexpr char MinimumParameter = 9, MaximumParameter = 10;

// Where the zone link's state tells how its two inputs and two relays are being tested. The command that sets
// the mode sets these too: they go back as they came.
constexpr int TestModeBytes[] = {1, 3, 5, 7};

// Halves go down.
char DamperByte(int percent) { return static_cast<char>((percent * 255 + 49) / 100); }

}  // namespace

AirBalancing::AirBalancing(Address unit) : link_(ZoneLinkOf(unit)), tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::ZoneLinkDataArrived, this, &AirBalancing::OnState);
  connect(&OnBus(), &BusEvents::ZoneStatusArrived, this, &AirBalancing::OnZoneStatus);
}

bool AirBalancing::IsPossible() const {
  const int config = GetZoneDeviceConfig(link_.unit);
  return IsRelayed() ? config & ZoneLinkBit && config & ZoneBlockBits : IsRunByZones(link_.unit);
}

void AirBalancing::Begin() {
  if (!IsRelayed()) SaveThermostatInputs(link_.unit);
  stateAwaited_ = true;
  AskAgain();
}

// Each answer of a network controller takes the bus from the tool for a while, so it is asked only once.
void AirBalancing::AskAgain() {
  if ((IsRelayed() || stateAwaited_) && !IsWaiting(High, StateQuestion())) SendFrame(High, StateQuestion());
}

Frame AirBalancing::StateQuestion() const {
  return FrameFor(link_, GroupNetworkService, NetworkService::AskZoneLinkData);
}

// By the zone link's road, also where the unit has a sensor on the bus besides: there the same address is
// another unit's sensor.
ZoneContact AirBalancing::Zone(int slot) const {
  ZoneContact zone = SensorInSlot(link_.unit, slot);
  zone.road = link_.road;
  return zone;
}

// A network controller isn't told of the mode: its zones are, by this tool.
void AirBalancing::OnState(Address unit) {
  if (unit != link_.unit) return;
  state_ = ZLReplyData[unit];
  stateAwaited_ = false;
  const DamperMode told = state_[0] < std::size(ZoneModes) ? static_cast<DamperMode>(state_[0]) : mode_;
  if (IsRelayed()) {
    Hear(told);
    if (!IsChanging()) NoteTold(unit, told);
  } else if (!IsChanging()) {
    mode_ = ModeInForce(unit) == DamperMode::Normal ? told : ModeInForce(unit);
  }
  emit StateArrived();
}

// Behind a network controller the watched zone answers for all, and only whether it has heard Normal.
void AirBalancing::OnZoneStatus(Address unit, int zone) {
  const bool isAwaited = IsChanging() || isStillHeld_;
  const bool isAnswer = isAwaited && question_.Left() && unit == link_.unit && zone - 1 == zoneSlot_;
  if (isAnswer && !IsRelayed() && wanted_ == DamperMode::Normal) Hear(ReportedMode(unit, zone - 1));
}

// What comes before the sequence's own question has left may be older than its command.
void AirBalancing::Hear(DamperMode mode) {
  mode_ = mode;
  const bool isHeld = wanted_ == DamperMode::Normal && mode != DamperMode::Normal && question_.Left();
  const bool wasHeld = std::exchange(isStillHeld_, isHeld);
  if (wasHeld && !isHeld && !IsChanging()) NoteNormal(link_.unit, command_);  // it has taken its time
}

void AirBalancing::ChangeTo(DamperMode mode, std::optional<int> zoneSlot) {
  if (IsChanging()) return;
  if (mode != DamperMode::Normal) NoteBalanced(link_, mode);
  wanted_ = mode;
  zoneSlot_ = zoneSlot;
  repeats_ = 0;
  BeginSequence();
  tick_.Restart();
}

QList<AirBalancing::Step> AirBalancing::Sequence() const {
  QList<Step> steps;
  if (IsRelayed()) {
    QByteArray data(1, static_cast<char>(wanted_));
    for (const int byte : TestModeBytes) data += static_cast<char>(state_[byte]);
    steps = {{FrameFor(link_, GroupNetworkService, NetworkService::SetZoneLinkModes, data), TimeForCommand},
             {StateQuestion(), TimeForState}};
  } else {
    const QByteArray inputs(1, static_cast<char>(InputsFor(link_.unit, wanted_)));
    const Frame unit{link_.unit, GroupUnitTest, UnitTest::SetThermostatInputs, OwnAddress, inputs};
    const Frame zones{AllZones, GroupSystemMode, ZoneModes[static_cast<int>(wanted_)]};
    const int times = wanted_ == DamperMode::Normal ? 2 : 1;  // each can miss it, and only one zone is asked
    steps = QList<Step>(times, {unit, TimeForCommand / times}) +
            QList<Step>(times, {zones, TimeForZones / times});
  }
  if (zoneSlot_) steps << Step{StatusQuestion(Zone(*zoneSlot_)), TimeForStatus};
  return steps;
}

void AirBalancing::BeginSequence() {
  if (!IsRelayed()) mode_ = wanted_;
  isStillHeld_ = false;
  question_ = {};
  steps_ = Sequence();
  TakeStep();
}

void AirBalancing::TakeStep() {
  const Step step = steps_.takeFirst();
  const Receipt receipt = SendFrame(High, step.frame);
  if (!IsQuestion(step.frame)) {
    command_ = receipt;
  } else if (!question_) {
    question_ = receipt;
  }
  nextStepAt_ = Clock::Milliseconds() + step.pause;
}

void AirBalancing::OnTick() {
  if (command_.Waits() || (command_ && Clock::Milliseconds() < nextStepAt_)) return;
  if (command_ && !steps_.isEmpty()) return TakeStep();
  if (isStillHeld_ && ++repeats_ <= MostRepeats) return BeginSequence();
  End();
  emit ChangeEnded(static_cast<bool>(command_));
}

void AirBalancing::End() {
  tick_.SetEnabled(false);
  if (wanted_ == DamperMode::Normal && !isStillHeld_) NoteNormal(link_.unit, command_);
}

void AirBalancing::Finish() {
  if (!IsChanging()) return;
  for (const Step& step : steps_)
    if (!IsQuestion(step.frame)) command_ = SendFrame(High, step.frame);
  End();
}

void AirBalancing::SetLimit(int zoneSlot, int percent) const {
  if (Mode() == DamperMode::Normal) return;
  QByteArray data(1, Mode() == DamperMode::Minimum ? MinimumParameter : MaximumParameter);
  data += DamperByte(percent);
  SendFrame(High, FrameFor(Zone(zoneSlot), GroupZoneDevice, ZoneDevice::WriteParameter, data));
  NoteUploadedTo(OrvaDevice::SensorOf(link_.unit, zoneSlot));
}
