#include "output_tests/remote_test.h"

#include <optional>

#include "bus/bus_events.h"
#include "bus/send.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

// A status that comes sooner may have been on its way before the unit obeyed.
constexpr int TimeToObey = 9000;

struct TestedUnit {
  bool isTested = false;         // by this program
  int ownMode = RemoteTest;      // before the test; this one when nobody knows it
  std::optional<qint64> toldAt;  // to end the test; no status has confirmed it yet
};
PerUnit<TestedUnit> testedUnits;

void ExpectNewStatus(Address unit) {
  static const auto heard = QObject::connect(&OnBus(), &BusEvents::StatusArrived, [](Address sender) {
    auto& toldAt = testedUnits[sender].toldAt;
    if (toldAt && Clock::Milliseconds() >= *toldAt + TimeToObey) toldAt.reset();
  });
  Q_UNUSED(heard);
  testedUnits[unit].toldAt = Clock::Milliseconds();
  AskStatus(unit);
}

bool CanBeTested(Address unit) {
  const int type = GetDeviceType(unit);
  return UnitPresent[unit] && (IsVRXType(type) || type == NTCType);
}

}  // namespace

void RememberModeBeforeTest(Address unit) {
  TestedUnit& tested = testedUnits[unit];
  if (std::exchange(tested.isTested, true)) return;
  // Right after a test the last status still speaks of it; what the unit was told to go back to holds then.
  if (tested.toldAt) return;
  tested.ownMode = GetDataLevel(unit) < ShortStatusKnown ? RemoteTest : GetSystemModeCode(unit);
}

void EndTest(Address unit) {
  TestedUnit& tested = testedUnits[unit];
  if (!std::exchange(tested.isTested, false)) return;
  if (tested.ownMode == RemoteTest) {
    ResetController(unit);
  } else {
    SendBusMessage(High, unit, GroupSystemMode, RemoteStandby);
    SendBusMessage(High, unit, GroupSystemMode, tested.ownMode);
  }
  ExpectNewStatus(unit);
}

void EndAllTests() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) EndTest(unit);
}

void ResetForgottenTests() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    TestedUnit& tested = testedUnits[unit];
    if (!CanBeTested(unit) || GetSystemModeCode(unit) != RemoteTest) continue;
    if (tested.isTested || tested.toldAt) continue;
    tested.ownMode = RemoteTest;
    ResetController(unit);
    ExpectNewStatus(unit);
  }
}
