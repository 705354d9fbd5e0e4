#include "boards/send_conversions.h"

#include <QStringList>
#include <map>
#include <utility>

#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "bus/roll_call.h"
#include "bus/unit_commands.h"
#include "core/unit_tables.h"
#include "orva/upload/upload_targets.h"
#include "platform/clock.h"

namespace {

// Conversions that are on their way. The program can end inside any wait for them.
struct Conversions {
  OrvaDevice owner;
  QByteArray data;
  Receipt sent = {};
};
std::map<Address, Conversions> underWay;

QString NotSentText(Address unit) {
  return QString("The changed conversions could not be sent to controller %1.").arg(unit);
}

Receipt SendToOwner(const Conversions& each) {
  const Address unit = each.owner.unit;
  const bool isThere = !MayAskDevices() || AskWhoItIs(unit) == RollCall::Answered;
  if (!isThere || IsReplaced(each.owner)) return {};
  return SendBusMessage(High, unit, GroupStatusRequest, StatusRequest::SetConversions, each.data);
}

// Its polls tell it late: it may have come back since the last one, or have fallen silent only now.
bool DoesNotAnswer(Address unit) {
  const RollCall::Outcome outcome = MayAskDevices() ? CallDevice(StatusQuestion(unit)) : RollCall::NotAsked;
  return outcome == RollCall::NotAsked ? HasFallenSilent(unit) : outcome == RollCall::Silent;
}

bool HasArrived(const Conversions& each) {
  return each.sent.WaitUntilLeft() && !DoesNotAnswer(each.owner.unit);
}

QString ConversionsNotSent() {
  QStringList lines;
  for (auto& [unit, each] : std::exchange(underWay, {})) {
    if (!each.sent) each.sent = SendToOwner(each);
    if (!HasArrived(each)) lines << NotSentText(unit);
  }
  return lines.join('\n');
}

}  // namespace

void SendGPConversions(const OrvaDevice& owner, const QByteArray& data, Departure why) {
  const Address unit = owner.unit;
  AskAtEnd(&ConversionsNotSent);
  Conversions each = underWay[unit] = {owner, data};
  if (why >= Departure::ProgramEnd) return;
  each.sent = SendToOwner(each);
  if (underWay.contains(unit)) underWay[unit] = each;
  const bool arrived = HasArrived(each);
  if (underWay.erase(unit) && !arrived) SayConversionsNotSent(unit);
}

void SayConversionsNotSent(Address unit) { SayLeftUndone(NotSentText(unit), "GP Boards Detail"); }
