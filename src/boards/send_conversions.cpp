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
std::map<Address, Receipt> underWay;

QString NotSentText(Address unit) {
  return QString("The changed conversions could not be sent to controller %1.").arg(unit);
}

// Its polls tell it late: it may have come back since the last one, or have fallen silent only now.
bool DoesNotAnswer(Address unit) {
  const RollCall::Outcome outcome = MayAskDevices() ? CallDevice(StatusQuestion(unit)) : RollCall::NotAsked;
  return outcome == RollCall::NotAsked ? HasFallenSilent(unit) : outcome == RollCall::Silent;
}

QString ConversionsNotSent() {
  QStringList lines;
  for (const auto& [unit, sent] : std::exchange(underWay, {}))
    if (!sent.Left() || DoesNotAnswer(unit)) lines << NotSentText(unit);
  return lines.join('\n');
}

}  // namespace

void SendGPConversions(const OrvaDevice& owner, const QByteArray& data, Departure why) {
  const Address unit = owner.unit;
  AskAtEnd(&ConversionsNotSent);
  underWay[unit] = {};
  if (why == Departure::LinkLost) return;
  if (why != Departure::ProgramEnd && (AskWhoItIs(unit) == RollCall::Silent || IsReplaced(owner))) {
    if (underWay.erase(unit)) SayConversionsNotSent(unit);
    return;
  }
  const Receipt sent = SendBusMessage(High, unit, GroupStatusRequest, StatusRequest::SetConversions, data);
  underWay[unit] = sent;
  if (why == Departure::ProgramEnd) return;
  const bool lost = !sent.WaitUntilLeft() || DoesNotAnswer(unit);
  if (underWay.erase(unit) && lost) SayConversionsNotSent(unit);
}

void SayConversionsNotSent(Address unit) { SayLeftUndone(NotSentText(unit), "GP Boards Detail"); }
