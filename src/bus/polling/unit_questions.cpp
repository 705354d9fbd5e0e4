#include "bus/polling/unit_questions.h"

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/polling/zone_questions.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "platform/message_box.h"

namespace {

constexpr int BoardListTries = 3;

struct Asked {
  int boardList = 0;  // how often
  bool boardsListed = false;
  bool typeReported = false;
};
ToldByUnits<Asked> asked;

Frame Ask(Address unit, int group, int command) { return {unit, group, command}; }

bool IsTypeKnown(int type) { return type == NTCType || type == BCType || (type >= 30 && type < NTCType); }

// Other masters' questions tell boards as well, but perhaps not all that this program has to know.
bool WantsBoardList(Address unit) {
  const Asked& before = asked[unit];
  return IsVRXType(GetDeviceType(unit)) && IsFrom(GetStoredVersionText(unit), FirstWith::BoardList) &&
         (before.boardList == 0 || (!before.boardsListed && before.boardList < BoardListTries));
}

void ReportUnknownType(Address unit) {
  if (std::exchange(asked[unit].typeReported, true)) return;
  PostMessageBox("Invalid Return from Version Number Evaluator0", "Invalid Software Evaluator Return");
}

bool SendsLongStatus(Address unit) {
  const int type = GetDeviceType(unit);
  return type == NTCType || type == BCType ||
         (IsTypeKnown(type) && IsFrom(GetStoredVersionText(unit), FirstWith::LongStatus));
}

QList<Frame> PlainStatus(Address unit) {
  return {Ask(unit, GroupStatusRequest,
              SendsLongStatus(unit) ? StatusRequest::AskStatus : StatusRequest::AskShortStatus)};
}

QList<Frame> StatusOrZones(Address unit) {
  const int level = GetDataLevel(unit);
  if (level == LongerStatusKnown) return {};
  return level == StatusKnown ? ZoneQuestions(unit) : PlainStatus(unit);
}

}  // namespace

QList<Frame> NextQuestions(Address unit) {
  if (GetDeviceType(unit) == 0) return {Ask(unit, GroupBusControl, BusControl::AskIdentity)};
  // One that has fallen silent is asked as soon as it is heard again.
  QList<Frame> questions = HasFallenSilent(unit) ? QList<Frame>() : IdentityQuestions(unit);
  questions.removeIf(
      [](const Frame& question) { return IsWaiting(Low, question) || IsWaiting(High, question); });
  const bool isTypeKnown = IsTypeKnown(GetDeviceType(unit));
  if (IsVersionKnown(unit) && !isTypeKnown) ReportUnknownType(unit);
  if (!IsVersionKnown(unit) || !isTypeKnown) {
    const Frame askVersion = Ask(unit, GroupStatusRequest, StatusRequest::AskVersion);
    return questions.contains(askVersion) ? questions : questions << askVersion;
  }
  questions += StatusOrZones(unit);
  if (WantsBoardList(unit)) {
    ++asked[unit].boardList;
    questions.append(Ask(unit, GroupBusControl, BusControl::AskBoards));
  }
  return questions;
}

bool IsNeverAskedForZones(Address unit) { return IsVersionKnown(unit) && !SendsLongStatus(unit); }

void NoteBoardLists() {
  [[maybe_unused]] static const auto once = QObject::connect(
      &OnBus(), &BusEvents::BoardListArrived, [](Address unit) { asked[unit].boardsListed = true; });
}
