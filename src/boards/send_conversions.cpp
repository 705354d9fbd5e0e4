#include "boards/send_conversions.h"

#include <QStringList>
#include <map>
#include <utility>

#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/roll_call.h"
#include "bus/unit_commands.h"
#include "core/unit_tables.h"
#include "orva/upload/upload_targets.h"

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

// Nobody gets them who hasn't said yet who it is.
Receipt SendToOwner(const Conversions& each) {
  const Address unit = each.owner.unit;
  if (!IdentityQuestions(unit).isEmpty() || IsReplaced(each.owner)) return {};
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
    if (!each.sent && MayAskDevices()) {
      AskAnewWhoItIs(unit);
      KeepAsking([unit = unit](int) { return IdentityQuestions(unit); });
    }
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
  AskWhoItIs(unit);
  each.sent = SendToOwner(each);
  if (underWay.contains(unit)) underWay[unit] = each;
  const bool arrived = HasArrived(each);
  if (underWay.erase(unit) && !arrived) SayConversionsNotSent(unit);
}

void SayConversionsNotSent(Address unit) { SayLeftUndone(NotSentText(unit), "GP Boards Detail"); }
