#include "diagnostic/unit_commands.h"

#include "bus/send.h"
#include "bus/unit_commands.h"
#include "bus/zone_commands.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "platform/clock.h"
#include "platform/message_box.h"

namespace {

constexpr int StartTime = 9;  // seconds

void TellController(Address unit, int command) { SendBusMessage(High, unit, GroupUnitCommand, command); }

bool Confirms(const QString& question, const QString& title) {
  return ShowMessage(question, title, MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}

}  // namespace

void ResetDevice(const Selection& device, BusyState& busy, const MessageLine& say) {
  if (device.IsController()) {
    ResetController(device.unit);
  } else if (IsComfortSensor(device)) {
    ResetSensor(device);
  } else {
    return;
  }
  {
    const BusyLock lock(busy);
    say("Resetting the controller. Please wait...");
    WaitSeconds(StartTime);
    say("Resetting controllers complete.");
  }
  if (device.IsController()) AskStatus(device.unit);
}

void ClearDelays(Address unit) {
  TellController(unit, UnitCommand::ClearDelays);
  AskStatus(unit);
}

void SwitchHibernation(Address unit, bool on) {
  const QString question = on ? "Are you sure you wish to put unit in Hibernation?"
                              : "Are you sure you wish to deactivate Hibernation on this unit?";
  if (Confirms(question, "Hibernation")) SendHibernateCommand(unit, on);
}

void ResetAll(const QList<Address>& units, BusyState& busy, const MessageLine& say) {
  if (!Confirms("Are you sure you want to reset all controllers in the list?", "Reset Controllers")) return;
  const BusyLock lock(busy);
  say("Resetting all controllers in the network. Please wait...");
  for (const Address unit : units) {
    ResetController(unit);
    WaitSeconds(1);
  }
  WaitSeconds(StartTime);
  say("Resetting controllers complete.");
}

void ClearAllDelays(const QList<Address>& units, BusyState& busy, const MessageLine& say) {
  if (!Confirms("Are you sure you want to clear the delays of all controllers in the list?", "Clear Delays"))
    return;
  const BusyLock lock(busy);
  say("Clear delays on all controllers in the network. Please wait...");
  for (const Address unit : units) {
    TellController(unit, UnitCommand::ClearDelays);
    WaitHalfSecond();
  }
  say("Clear delays on all controllers complete.");
}
