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

  QSet<int> testModes = {};   // that the unit was told
  Receipt lastMode = {};      // of this program
  bool getsModeBack = false;  // until it has told a mode that isn't the test's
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

// Some units take the thermostat's settings only while they are in test. Twice, since its status may not show
// that one was lost: it may round a set point, or move it itself.
Receipt GiveBack(Address unit) {
  OwnSettings& before = own[unit];
  GiveBackThermostatSettings(unit);
  const Receipt settings = GiveBackThermostatSettings(unit);
  if (!before.getsModeBack) return settings ? settings : before.lastMode;
  // Nobody would see that one of the two was lost on its way to a unit that runs as in test.
  for (int times = RunsAsInTest(before) ? 2 : 1; times > 0; --times) {
    SendBusMessage(High, unit, GroupSystemMode, RemoteStandby);
    before.lastMode = SendBusMessage(High, unit, GroupSystemMode, before.mode);
  }
  // Nor on its way to one that hasn't changed yet, and still shows its own mode.
  if (!before.testModes.contains(GetSystemModeCode(unit)))
    before.lastMode = SendBusMessage(High, unit, GroupSystemMode, before.mode);
  return before.lastMode;
}

std::optional<bool> HasModeBack(Address unit) {
  NoteStatusInTest(unit);
  const OwnSettings& before = own[unit];
  const int mode = GetSystemModeCode(unit);
  if (mode != before.mode && before.testModes.contains(mode)) return false;
  return RunsAsInTest(before) ? std::nullopt : std::optional(true);
}

OwnSettings& Begin(Address unit) {
  const bool isNew = BeginTest({.name = ControllerNames({unit}),
                                .question = StatusQuestion(unit),
                                .giveBack = std::bind_front(&GiveBack, unit),
                                .hasItBack = std::bind_front(&HasModeBack, unit),
                                .controller = unit});
  if (isNew) own[unit] = {};
  return own[unit];
}

}  // namespace

void NoteTestMode(Address unit, int mode, const Receipt& told) {
  OwnSettings& before = Begin(unit);
  const int now = GetSystemModeCode(unit);
  if (!before.getsModeBack && !before.testModes.contains(now)) before.mode = now;
  if (!before.rhSetpoint) before.rhSetpoint = ToldRHSetpoint(unit);
  before.testModes.insert(mode);
  before.lastMode = told;
  before.getsModeBack = true;
}

// Until it obeys it shows the mode that it had. A third one is from somebody else.
void NoteStatusInTest(Address unit) {
  OwnSettings& before = own[unit];
  const int mode = GetSystemModeCode(unit);
  const bool isOfTest = before.testModes.contains(mode);
  const int timeToTell = isOfTest || mode == before.mode ? TimeToChangeMode : TimeToObey;
  if (TellsOf(Clock::Milliseconds(), before.lastMode, timeToTell)) before.getsModeBack = isOfTest;
}

void NoteHibernation(Address unit, bool on, const Receipt& told) {
  OwnSettings& before = own[unit];
  if (on) before.mode = RemoteStandby;
  before.testModes.remove(RemoteStandby);  // which is the user's now
  before.lastMode = told;
  before.getsModeBack = false;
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
