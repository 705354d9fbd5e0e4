#include "bus/polled_units.h"

#include "bus/poll_list.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/message_box.h"

namespace {

constexpr int Unpolled = -1;

struct PolledUnit {
  bool polled = false;
  int dataLevel = Unpolled;
};

PerUnit<PolledUnit> polledUnits;
int countedUnits = 0;
bool damageReported = false;

}  // namespace

bool IsPolled(Address unit) { return polledUnits[unit].polled; }
void SetPolled(Address unit, bool polled) { polledUnits[unit].polled = polled; }
void PollNobody() { polledUnits = {}; }

int PolledUnitCount() { return countedUnits; }

void CountPolledUnits() {
  countedUnits = static_cast<int>(std::count_if(polledUnits.begin(), polledUnits.end(),
                                                [](const PolledUnit& unit) { return unit.polled; }));
}

int PolledDataLevel(Address unit) { return polledUnits[unit].dataLevel; }
void NotePolledDataLevel(Address unit, int level) { polledUnits[unit].dataLevel = level; }

void LoadPollList() {
  const std::optional<QList<Address>> units = ReadPollList(NetworkName, PollAsNewNetwork);
  PollNobody();
  if (units) {
    for (const Address unit : *units) SetPolled(unit, true);
  } else if (!std::exchange(damageReported, true)) {
    PostMessageBox(
        "The list of units to poll is damaged or missing. Please reconnect to poll as a new network.");
  }
}

void ExpectSoundPollList() { damageReported = false; }

void DropEmptyBlock(Address polled) {
  for (const Address first : {FirstUnit + UnitsInBlock, FirstUnit + 2 * UnitsInBlock}) {
    if (polled != first + 2 || GetDeviceType(first) != 0) continue;
    for (Address unit = first; unit < first + UnitsInBlock; ++unit) SetPolled(unit, false);
  }
}
