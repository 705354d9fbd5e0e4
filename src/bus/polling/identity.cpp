#include "bus/polling/identity.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "core/device_types.h"
#include "core/forget_devices.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

struct Untold {
  bool type = false, version = false;
  std::optional<Identified> news = {};  // when it has told both
};
ToldByUnits<Untold> untold;

// Nobody exchanges a board in less. On a poor line, the answers of a few polls in a row get lost now and
// then.
constexpr int TimeToExchange = 30'000;
PerUnit<qint64> lastHeard;  // whoever has the address

// One that starts may say its type before it has found all its boards.
constexpr int TimeToFindBoards = 60'000;

void AskAtOnce(Address unit) {
  for (const Frame& question : IdentityQuestions(unit)) SendFrame(Low, question);
}

// The one reply doesn't tell whether the other one has changed too.
void ForgetReplaced(Address unit, qsizetype told) {
  const int type = GetDeviceType(unit);
  ForgetDevice(unit);
  StoreStatusReply(unit, QByteArray(1, static_cast<char>(type)));
  untold[unit] = {
      .type = told != DeviceTypeKnown, .version = told != VersionKnown, .news = Identified::Replaced};
  AskAtOnce(unit);
}

// The same controller, or another one of its kind: nothing tells, so it is read anew.
void NoteReturn(Address unit) {
  if (!IsVersionKnown(unit)) return;
  untold[unit].news = std::max(untold[unit].news, std::optional(Identified::Returned));
  ForgetOrvaBlocks(unit);
}

}  // namespace

bool IsIdentityKnown(Address unit) { return IsVersionKnown(unit) && !untold[unit].news; }

bool HasSaidWhoItIs(Address unit) { return IdentityQuestions(unit).isEmpty(); }

void AskAnewWhoItIs(Address unit) {
  untold[unit].type = true;
  untold[unit].version = IsVersionKnown(unit);
}

void NoteHeard(Address unit) {
  const bool wasOffline = IsOffline(unit);
  UnitStatusTable[unit][NoResponseRow] = 0;
  const qint64 now = Clock::Milliseconds(), silence = now - std::exchange(lastHeard[unit], now);
  if (!wasOffline || GetDeviceType(unit) == 0) return;
  if (silence >= TimeToExchange) NoteReturn(unit);
  AskAnewWhoItIs(unit);
  AskAtOnce(unit);
}

void StoreReplyOf(Address unit, const QByteArray& reply) {
  const bool knownBefore = IsVersionKnown(unit);
  const QByteArray known = KnownIdentity(unit, reply.size());
  const bool isBlank = std::ranges::all_of(reply, [](char letter) { return letter == 0 || letter == ' '; });
  if (!known.isEmpty() && isBlank) return;  // it has only just started, and is asked again
  // Option boards come and go while it is off, and don't tell that it is another controller.
  const int type = ByteAt(reply, 0), typeBefore = GetDeviceType(unit);
  const bool isNewType = reply.size() == DeviceTypeKnown && type != typeBefore;
  const bool isSameKind = WithoutBoards(type) == WithoutBoards(typeBefore);
  const bool mayLackBoards = IsVRXType(type) && (isSameKind || type == WithoutBoards(type));
  if (isNewType && mayLackBoards) Clock::After(TimeToFindBoards, [unit] { untold[unit].type = true; });
  if (isNewType && isSameKind) {
    UnitStatusTable[unit][DeviceTypeRow] = type;
    NoteReturn(unit);
  } else if (!known.isEmpty() && known != reply) {
    ForgetReplaced(unit, reply.size());
  }
  StoreStatusReply(unit, reply);

  Untold& left = untold[unit];
  if (reply.size() == DeviceTypeKnown) left.type = false;
  if (reply.size() == VersionKnown) left.version = false;
  if (!IsVersionKnown(unit)) return;
  if (!knownBefore && !left.news) left.news = Identified::FirstTime;
  if (left.type || left.version) return;
  if (const auto news = std::exchange(left.news, {})) emit OnBus().UnitIdentified(unit, *news);
}

QList<Frame> IdentityQuestions(Address unit) {
  QList<Frame> questions;
  if (untold[unit].type) questions << Frame{unit, GroupBusControl, BusControl::AskIdentity};
  if (untold[unit].version) questions << Frame{unit, GroupStatusRequest, StatusRequest::AskVersion};
  return questions;
}
