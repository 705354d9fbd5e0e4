#include "bus/polling/polled_units.h"

#include "bus/polling/poll_list.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/clock.h"
#include "platform/message_box.h"

namespace {

constexpr int Unpolled = -1;
constexpr int TimeToAnswer = 1500;
constexpr int TriedInBlock = 3;
constexpr int FairPolls = 8;  // a unit with zones needs five, and some answers may be lost

struct PolledUnit {
  bool polled = false;
  int dataLevel = Unpolled;
  int polls = 0;
  std::optional<qint64> giveUpAt;
};

PerUnit<PolledUnit> polledUnits;
int countedUnits = 0;
bool damageReported = false;
bool ownList = false;

bool HasAnswered(Address unit) { return GetDeviceType(unit) != 0; }

Address FirstOfBlock(Address unit) { return unit - (unit - FirstUnit) % UnitsInBlock; }
Address LastTriedOfBlock(Address unit) { return FirstOfBlock(unit) + TriedInBlock - 1; }

bool BlockSeemsEmpty(Address unit) {
  const Address first = FirstOfBlock(unit);
  if (ownList || first == FirstUnit) return false;
  for (Address other = first; other < first + UnitsInBlock; ++other) {
    if (HasAnswered(other)) return false;
  }
  return true;
}

void GiveUp(Address unit) {
  SetPolled(unit, false);
  if (unit != LastTriedOfBlock(unit) || !BlockSeemsEmpty(unit)) return;
  for (Address rest = unit + 1; rest < FirstOfBlock(unit) + UnitsInBlock; ++rest) SetPolled(rest, false);
}

}  // namespace

bool IsPolled(Address unit) { return polledUnits[unit].polled; }
void SetPolled(Address unit, bool polled) { polledUnits[unit].polled = polled; }

void PollNobody() {
  polledUnits = {};
  ownList = false;
}

void PollEverybody() {
  PollNobody();
  for (PolledUnit& unit : polledUnits) unit.polled = true;
}

int PolledUnitCount() { return countedUnits; }

void CountPolledUnits() {
  countedUnits = static_cast<int>(std::count_if(polledUnits.begin(), polledUnits.end(),
                                                [](const PolledUnit& unit) { return unit.polled; }));
}

int PolledDataLevel(Address unit) { return polledUnits[unit].dataLevel; }
void NotePolledDataLevel(Address unit, int level) { polledUnits[unit].dataLevel = level; }

bool HasHadItsPolls(Address unit) { return polledUnits[unit].polls > FairPolls; }
void CountPoll(Address unit) { polledUnits[unit].polls += !HasHadItsPolls(unit); }

void LoadPollList() {
  const std::optional<QList<Address>> units = ReadPollList(NetworkName, PollAsNewNetwork);
  PollNobody();
  if (units) {
    ownList = !PollAsNewNetwork && HasOwnPollList(NetworkName);
    for (const Address unit : *units) SetPolled(unit, true);
  } else if (!std::exchange(damageReported, true)) {
    PostMessageBox(
        "The list of units to poll is damaged or missing. Please reconnect to poll as a new network.");
  }
}

void ExpectSoundPollList() { damageReported = false; }

void AwaitLastAnswer(Address unit) { polledUnits[unit].giveUpAt = Clock::Milliseconds() + TimeToAnswer; }

void GiveUpSilentAddresses() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    std::optional<qint64>& giveUpAt = polledUnits[unit].giveUpAt;
    if (!giveUpAt || Clock::Milliseconds() < *giveUpAt) continue;
    giveUpAt.reset();
    if (!HasAnswered(unit)) GiveUp(unit);
  }
}

bool AnyAnswerIsAwaited() {
  return std::any_of(polledUnits.begin(), polledUnits.end(),
                     [](const PolledUnit& unit) { return unit.giveUpAt.has_value(); });
}

bool IsDueForPoll(Address unit) {
  if (!IsPolled(unit)) return false;
  if (polledUnits[unit].giveUpAt) return HasAnswered(unit);
  const Address lastTried = LastTriedOfBlock(unit);
  return unit <= lastTried || !IsPolled(lastTried) || !BlockSeemsEmpty(unit);
}
