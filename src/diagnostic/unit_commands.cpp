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

const QString NotSent = "The command could not be sent. Please try again.";

Receipt TellController(Address unit, int command) {
  return SendBusMessage(High, unit, GroupUnitCommand, command);
}

// Each unit's turn comes so long after the frame before has left. False at the first frame that doesn't.
bool TellInTurn(const QList<Address>& units, int command, double seconds) {
  for (const Address unit : units) {
    if (!TellController(unit, command).WaitUntilLeft()) return false;
    WaitSeconds(seconds);
  }
  return true;
}

void AwaitStart(const MessageLine& say) {
  WaitSeconds(StartTime);
  say("Resetting controllers complete.");
}

bool Confirms(const QString& question, const QString& title) {
  return ShowMessage(question, title, MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}

}  // namespace

void ResetDevice(const Selection& device, BusyState& busy, const MessageLine& say) {
  if (!device.IsController() && !IsComfortSensor(device)) return;
  const BusyLock lock(busy);
  say("Resetting the controller. Please wait...");
  const Receipt reset = device.IsController() ? ResetController(device.unit) : ResetSensor(device);
  if (!reset.WaitUntilLeft()) return say(NotSent);
  AwaitStart(say);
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
  if (!TellInTurn(units, UnitCommand::Reset, 1)) return say(NotSent);
  AwaitStart(say);
}

void ClearAllDelays(const QList<Address>& units, BusyState& busy, const MessageLine& say) {
  if (!Confirms("Are you sure you want to clear the delays of all controllers in the list?", "Clear Delays"))
    return;
  const BusyLock lock(busy);
  say("Clear delays on all controllers in the network. Please wait...");
  if (!TellInTurn(units, UnitCommand::ClearDelays, 0.5)) return say(NotSent);
  say("Clear delays on all controllers complete.");
}
