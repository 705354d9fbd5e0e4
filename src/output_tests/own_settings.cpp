#include "output_tests/own_settings.h"

#include <QSet>

#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "output_tests/expected_state.h"
#include "output_tests/gas_valve.h"
#include "output_tests/giving_back.h"
#include "output_tests/test_commands.h"
#include "platform/clock.h"

namespace {

struct OwnSettings {
  int mode = 0;
  std::optional<int> rhSetpoint = {};
  bool gasValveForced = false;

  QSet<int> testModes = {};  // that the unit was told
  Receipt lastMode = {};     // of this program
  bool isInTest = false;     // by what it has told since
};
PerUnit<OwnSettings> own;

// Its status is the same in the thermostat test and after it.
bool RunsAsInTest(const OwnSettings& before) {
  return before.mode == RemoteDemand && before.testModes.contains(RemoteDemand);
}

std::optional<int> ToldRHSetpoint(Address unit) {
  const bool isTold = IsVRXType(GetDeviceType(unit)) && GetDataLevel(unit) == StatusKnown &&
                      IsFrom(unit, FirstWith::FullStatus);
  return isTold ? std::optional(GetUnitByte(unit, GetRHSetpoint.byte)) : std::nullopt;
}

Receipt GiveBack(Address unit) {
  OwnSettings& before = own[unit];
  if (before.isInTest) {
    // Nobody would see that one of the two was lost on its way to such a unit.
    for (int times = RunsAsInTest(before) ? 2 : 1; times > 0; --times) {
      SendBusMessage(High, unit, GroupSystemMode, RemoteStandby);
      before.lastMode = SendBusMessage(High, unit, GroupSystemMode, before.mode);
    }
  }
  const Receipt settings = GiveBackThermostatSettings(unit);
  return settings ? settings : before.lastMode;
}

std::optional<bool> HasItBack(Address unit) {
  NoteStatusInTest(unit);
  const OwnSettings& before = own[unit];
  const int mode = GetSystemModeCode(unit);
  if (mode != before.mode && before.testModes.contains(mode)) return false;
  if (before.rhSetpoint && before.rhSetpoint != ToldRHSetpoint(unit)) return false;
  if (before.gasValveForced && !HasAcceptedRelease(unit)) return false;
  return RunsAsInTest(before) ? std::nullopt : std::optional(true);
}

OwnSettings& Begin(Address unit) {
  const bool isNew = BeginTest({ControllerNames({unit}), StatusQuestion(unit),
                                std::bind_front(&GiveBack, unit), std::bind_front(&HasItBack, unit), unit});
  if (isNew) own[unit] = {};
  return own[unit];
}

}  // namespace

void NoteTestMode(Address unit, int mode, const Receipt& told) {
  OwnSettings& before = Begin(unit);
  const int now = GetSystemModeCode(unit);
  if (!before.isInTest && !before.testModes.contains(now)) before.mode = now;
  if (!before.rhSetpoint) before.rhSetpoint = ToldRHSetpoint(unit);
  before.testModes.insert(mode);
  before.lastMode = told;
  before.isInTest = true;
}

void NoteStatusInTest(Address unit) {
  OwnSettings& before = own[unit];
  if (TellsOf(Clock::Milliseconds(), before.lastMode, TimeToChangeMode))
    before.isInTest = before.testModes.contains(GetSystemModeCode(unit));
}

void NoteHibernation(Address unit, bool on, const Receipt& told) {
  OwnSettings& before = own[unit];
  if (on) before.mode = RemoteStandby;
  before.testModes.remove(RemoteStandby);  // which is the user's now
  before.lastMode = told;
  before.isInTest = false;
}

void NoteGasValveForced(Address unit) { Begin(unit).gasValveForced = true; }

std::optional<int> OwnRHSetpoint(Address unit) { return own[unit].rhSetpoint; }

Receipt GiveBackThermostatSettings(Address unit) {
  if (!IsTested(StatusQuestion(unit))) return {};
  const OwnSettings& before = own[unit];
  Receipt last;
  if (before.rhSetpoint)
    last = SendFrame(High, CommandFor(unit, GroupUnitTest, TestCommand::SetRHSetpoint, {*before.rhSetpoint}));
  if (before.gasValveForced) last = ReleaseGasValve(unit);
  return last;
}

bool IsForgottenInTest(Address unit) {
  const int type = GetDeviceType(unit);
  return GetSystemModeCode(unit) == RemoteTest && (IsVRXType(type) || type == NTCType) &&
         !IsTested(StatusQuestion(unit));
}

void ResetForgottenTests() {
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!UnitPresent[unit] || !HasSaidWhoItIs(unit) || !IsForgottenInTest(unit)) continue;
    EndTest({.question = StatusQuestion(unit),
             .giveBack = [unit] { return ResetController(unit); },
             .hasItBack = [unit] { return GetSystemModeCode(unit) != RemoteTest; },
             .controller = unit});
  }
}
