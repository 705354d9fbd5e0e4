#include "zone_devices/zone_link/air_balancing.h"

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/questions.h"
#include "bus/zone_commands.h"
#include "core/status_accessors.h"
#include "orva/upload/upload_targets.h"
#include "zone_devices/zone_link/balanced_links.h"
#include "zone_devices/zone_link/balanced_zones.h"
#include "zone_devices/zone_link/forced_units.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int TimeForCommand = 1000, TimeForZones = 2000, TimeForState = 3000, TimeForStatus = 1000;

constexpr char MinimumParameter = 9, MaximumParameter = 10;

// Halves go down.
char DamperByte(int percent) { return static_cast<char>((percent * 255 + 49) / 100); }

QString LeftInBalancing() {
  const QList<Address> units = UnitsWithHeldLinks() + UnitsWithHeldZones();
  if (units.isEmpty()) return {};
  return "Air balancing may still be in force: " + ControllerNames(units) +
         ".\nTo end it, connect again and click Normal on the zone link's Air Balancing tab.";
}

}  // namespace

AirBalancing::AirBalancing(Address unit) : link_(ZoneLinkOf(unit)), tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::ZoneLinkDataArrived, this, &AirBalancing::OnState);
}

bool AirBalancing::IsPossible() const {
  const int config = GetZoneDeviceConfig(link_.unit);
  return IsRelayed() ? config & ZoneLinkBit && config & ZoneBlockBits : IsRunByZones(link_.unit);
}

void AirBalancing::Begin() {
  AskAtEnd(&LeftInBalancing);
  if (!IsRelayed()) {
    if (const auto kept = SaveThermostatInputs(link_.unit)) NoteZonesLeft(link_.unit, *kept);
  }
  stateAwaited_ = true;
  AskAgain();
}

// Each answer of a network controller takes the bus from the tool for a while, so it is asked only once.
void AirBalancing::AskAgain() {
  if (IsRelayed() || stateAwaited_) AskState(link_);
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
  mode_ = DamperModeIn(state_).value_or(mode_);
  if (!IsRelayed() && ModeSentTo(unit) != DamperMode::Normal) mode_ = ModeSentTo(unit);
  emit StateArrived();
}

// A network controller's own zones may not have heard the last command.
DamperMode AirBalancing::Mode() const {
  return IsRelayed() || IsChanging() || mode_ != DamperMode::Normal ? mode_ : ModeOfZones(link_.unit);
}

void AirBalancing::ChangeTo(DamperMode mode, std::optional<int> zoneSlot) {
  if (IsChanging()) return;
  const DamperMode held = mode == DamperMode::Normal ? Mode() : mode;
  if (held != DamperMode::Normal) NoteTold(held);
  const Frame command = DamperCommand(link_, mode, state_);
  if (IsRelayed()) {
    steps_ = {{command, TimeForCommand, mode}, {StateQuestion(link_), TimeForState}};
    TakeStep();
  } else {
    mode_ = mode;
    steps_ = {{command, TimeForZones, mode}};
    command_ = SendThermostatInputs(link_.unit, mode);
    nextStepAt_ = Clock::Milliseconds() + TimeForCommand;
  }
  if (zoneSlot) steps_.append({StatusQuestion(Zone(*zoneSlot)), TimeForStatus});
  tick_.Restart();
}

void AirBalancing::NoteTold(DamperMode mode, const Receipt& command) const {
  IsRelayed() ? NoteLinkTold(link_, mode, command) : NoteZonesTold(link_.unit, mode, command);
}

Receipt AirBalancing::Send(const Step& step) const {
  const Receipt receipt = SendFrame(High, step.frame);
  if (step.mode) NoteTold(*step.mode, receipt);
  return receipt;
}

void AirBalancing::TakeStep() {
  const Step step = steps_.takeFirst();
  const Receipt receipt = Send(step);
  command_ = IsQuestion(step.frame) ? std::nullopt : std::optional(receipt);
  nextStepAt_ = Clock::Milliseconds() + step.pause;
}

void AirBalancing::OnTick() {
  if (command_ && command_->Dropped()) return EndChange(false);
  if ((command_ && command_->Waits()) || Clock::Milliseconds() < nextStepAt_) return;
  steps_.isEmpty() ? EndChange(true) : TakeStep();
}

void AirBalancing::EndChange(bool sent) {
  steps_.clear();
  tick_.SetEnabled(false);
  emit ChangeEnded(sent);
}

void AirBalancing::Finish() {
  for (const Step& step : std::exchange(steps_, {}))
    if (!IsQuestion(step.frame)) Send(step);
  tick_.SetEnabled(false);
}

void AirBalancing::SetLimit(int zoneSlot, int percent) const {
  if (Mode() == DamperMode::Normal) return;
  QByteArray data(1, Mode() == DamperMode::Minimum ? MinimumParameter : MaximumParameter);
  data += DamperByte(percent);
  SendFrame(High, FrameFor(Zone(zoneSlot), GroupZoneDevice, ZoneDevice::WriteParameter, data));
  NoteUploadedTo(OrvaDevice::SensorOf(link_.unit, zoneSlot));
}
