#include "diagnostic/action_commands.h"

#include "bus/line/send.h"
#include "bus/roll_call.h"
#include "bus/unit_commands.h"
#include "bus/zone_commands.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "output_tests/own_settings.h"
#include "platform/clock.h"
#include "platform/message_box.h"

namespace {

constexpr int StartTime = 9;  // seconds

const QString NotSent = "The command could not be sent. Please try again.";
const QString NotAsked = "The command was sent, but it could not be checked who has heard it.";
const QString ResetComplete = "Resetting controllers complete.";

Receipt SendClearDelays(Address unit) {
  return SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::ClearDelays);
}

// Each unit's turn comes so long after the frame before has left. False at the first frame that doesn't
// leave.
bool TellInTurn(const QList<Address>& units, Receipt (*tell)(Address), double seconds) {
  for (const Address unit : units) {
    if (!tell(unit).WaitUntilLeft()) return false;
    WaitSeconds(seconds);
  }
  return true;
}

// A command is complete when all who were told answer afterwards. Gives what is to be said.
QString CheckControllers(const QList<Address>& units, const QString& complete) {
  const Attendance attendance = CallControllers(units);
  if (attendance.AllAnswered()) return complete;
  if (!attendance.allAsked) return NotAsked;
  const bool othersAnswered = attendance.offline.size() < units.size();
  return attendance.OfflineText() + (othersAnswered ? " All others have answered." : "");
}

QString CheckSensor(const ZoneContact& sensor) {
  const RollCall::Outcome outcome = CallDevice(ParametersQuestion(sensor));
  if (outcome == RollCall::Answered) return ResetComplete;
  return outcome == RollCall::Silent ? "The comfort sensor is offline." : NotAsked;
}

bool Confirms(const QString& question, const QString& title) {
  return ShowMessage(question, title, MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}

}  // namespace

void ResetDevice(const Selection& device, BusyState& busy, const MessageLine& say) {
  if (!device.IsController() && !IsComfortSensor(device)) return;
  const BusyLock lock(busy);
  say("Resetting the controller. Please wait...");
  const std::optional<ZoneContact> sensor = FindZoneDevice(device);
  const Receipt reset = sensor ? ResetSensor(device) : ResetController(device.unit);
  if (!reset.WaitUntilLeft()) return say(NotSent);
  WaitSeconds(StartTime);
  say(sensor ? CheckSensor(*sensor) : CheckControllers({device.unit}, ResetComplete));
}

void ClearDelays(Address unit) {
  SendClearDelays(unit);
  AskStatus(unit);
}

void SwitchHibernation(Address unit, bool on) {
  const QString question = on ? "Are you sure you wish to put unit in Hibernation?"
                              : "Are you sure you wish to deactivate Hibernation on this unit?";
  if (!Confirms(question, "Hibernation")) return;
  NoteHibernation(unit, on, SendHibernateCommand(unit, on));
}

void ResetAll(const QList<Address>& units, BusyState& busy, const MessageLine& say) {
  if (!Confirms("Are you sure you want to reset all controllers in the list?", "Reset Controllers")) return;
  const BusyLock lock(busy);
  say("Resetting all controllers in the network. Please wait...");
  if (!TellInTurn(units, &ResetController, 1)) return say(NotSent);
  WaitSeconds(StartTime);
  say(CheckControllers(units, ResetComplete));
}

void ClearAllDelays(const QList<Address>& units, BusyState& busy, const MessageLine& say) {
  if (!Confirms("Are you sure you want to clear the delays of all controllers in the list?", "Clear Delays"))
    return;
  const BusyLock lock(busy);
  say("Clear delays on all controllers in the network. Please wait...");
  if (!TellInTurn(units, &SendClearDelays, 0.5)) return say(NotSent);
  say(CheckControllers(units, "Clear delays on all controllers complete."));
}
