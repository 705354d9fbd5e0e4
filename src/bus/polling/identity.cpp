#include "bus/polling/identity.h"

#include <utility>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "core/forget_devices.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

struct Doubt {
  bool type = false, version = false;
  bool replaced = false;  // it has told another one
  bool IsOpen() const { return type || version; }
};
ToldByUnits<Doubt> doubts;

// Nobody exchanges a board in less. On a poor line, the answers of a few polls in a row get lost now and
// then.
constexpr int TimeToExchange = 30'000;
PerUnit<qint64> lastHeard;  // whoever has the address

void ForgetReplaced(Address unit, const QByteArray& reply) {
  const int type = GetDeviceType(unit);
  Doubt doubt = doubts[unit];
  doubt.replaced = true;
  ForgetDevice(unit);
  doubts[unit] = doubt;
  if (reply.size() == VersionKnown) StoreStatusReply(unit, QByteArray(1, static_cast<char>(type)));
}

}  // namespace

bool IsIdentityKnown(Address unit) { return IsVersionKnown(unit) && !doubts[unit].IsOpen(); }

void NoteHeard(Address unit) {
  const bool wasOffline = IsOffline(unit);
  UnitStatusTable[unit][NoResponseRow] = 0;
  const qint64 now = Clock::Milliseconds(), silence = now - std::exchange(lastHeard[unit], now);
  if (!IsIdentityKnown(unit) || !wasOffline || silence < TimeToExchange) return;
  doubts[unit] = {.type = true, .version = true};
  ForgetOrvaBlocks(unit);
  for (const Frame& question : IdentityQuestions(unit)) SendFrame(Low, question);
}

void StoreReplyOf(Address unit, const QByteArray& reply) {
  const bool knownBefore = IsIdentityKnown(unit);
  const QByteArray known = KnownIdentity(unit, reply.size());
  if (!known.isEmpty() && known != reply) ForgetReplaced(unit, reply);
  StoreStatusReply(unit, reply);

  Doubt& doubt = doubts[unit];
  if (reply.size() == DeviceTypeKnown) doubt.type = false;
  if (reply.size() == VersionKnown) doubt.version = false;
  if (!IsIdentityKnown(unit) || (knownBefore && !doubt.replaced)) return;
  emit OnBus().UnitIdentified(unit, std::exchange(doubt.replaced, false));
}

QList<Frame> IdentityQuestions(Address unit) {
  QList<Frame> questions;
  if (doubts[unit].type) questions << Frame{unit, GroupBusControl, BusControl::AskIdentity};
  if (doubts[unit].version) questions << Frame{unit, GroupStatusRequest, StatusRequest::AskVersion};
  return questions;
}
