#include "output_tests/remote_test.h"

#include <QSet>
#include <map>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/line/line.h"
#include "bus/polling/identity.h"
#include "bus/questions.h"
#include "bus/unit_commands.h"
#include "bus/zone_commands.h"
#include "core/bc_accessors.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "output_tests/expected_state.h"
#include "output_tests/gas_valve.h"
#include "output_tests/test_commands.h"
#include "platform/clock.h"

namespace {

// A status that comes sooner may have been on its way before the unit obeyed; a reset takes its time.
constexpr int TimeToObey = 9000;
constexpr int MostRepeats = 2;  // of a play-back that hasn't arrived

struct Record {
  std::optional<int> mode = {};       // RemoteTest when nobody knows the real one
  QSet<int> testModes = {};           // those that the test has told it
  bool wasInTest = false;             // a status has shown one of them since the last was told
  std::optional<int> newerMode = {};  // the user or its master has changed it since: that one stays
  Receipt hibernation = {};           // the user's last command for it; no status is newer until it has left
  std::optional<int> rhSetpoint = {};
  bool gasValveForced = false;
  std::optional<Overrides> overrides = {};
  std::optional<ZoneContact> sensor = {};
  bool sensorForced = false;        // else its release is only a precaution
  QSet<int> straightReleases = {};  // the commands that the sensor must also get past its unit

  bool isShown = false;  // its page is open
  bool isOwed = false;   // something was remembered since the last play-back
  struct {
    QList<Receipt> frames;
    bool seenInStandby = false;  // on the way back
    bool seenBack = false;       // a status since has shown the device's own values; a sensor has answered
    bool askedAgain = false;
  } played = {};
  int repeats = 0;

  bool WasDropped() const { return std::ranges::any_of(played.frames, &Receipt::Dropped); }
  bool HasLeft() const { return !isOwed && std::ranges::all_of(played.frames, &Receipt::Left); }
  bool HadTimeToObey() const {
    return played.frames.isEmpty() || TellsOf(Clock::Milliseconds(), played.frames.last(), TimeToObey);
  }
};

struct Device {
  Address unit;
  int slot = -1;  // of a sensor
  auto operator<=>(const Device&) const = default;
};
std::map<Device, Record> records;

Frame QuestionFor(const Device& device) {
  return device.slot < 0 ? StatusQuestion(device.unit)
                         : StatusQuestion(SensorInSlot(device.unit, device.slot));
}

QList<Receipt> PlayBackThermostatSettings(Address unit, const Record& record) {
  QList<Receipt> frames;
  if (record.rhSetpoint)
    frames << SendFrame(High,
                        CommandFor(unit, GroupUnitTest, TestCommand::SetRHSetpoint, {*record.rhSetpoint}));
  if (record.gasValveForced) frames << ReleaseGasValve(unit);
  return frames;
}

// The unit may run in it by itself or for the test: only the standby in between tells that the test has
// ended.
bool IsAlsoTestMode(const Record& record) {
  return record.mode == RemoteDemand && record.testModes.contains(RemoteDemand);
}

QList<Receipt> PlayBackController(Address unit, Record& record) {
  QList<Receipt> frames;
  const bool owesMode = record.mode && !record.newerMode && !record.testModes.isEmpty();
  const bool isUnknown = record.mode == RemoteTest;
  if (owesMode && !isUnknown) {
    frames << SendBusMessage(High, unit, GroupSystemMode, RemoteStandby);
    if (IsAlsoTestMode(record)) frames << SendFrame(High, StatusQuestion(unit));
    frames << SendBusMessage(High, unit, GroupSystemMode, *record.mode);
  }
  frames << PlayBackThermostatSettings(unit, record);
  if (const auto& own = record.overrides) {
    frames << SendFrame(High, CommandFor(unit, GroupBCTest, TestCommand::SetOverrides,
                                         {own->ownByte, own->forcedOn, own->forcedOff}));
  }
  if (owesMode && isUnknown) {
    // Its own mode may be that of the thermostat test: then only the standby in between tells.
    if (record.testModes.contains(RemoteDemand)) {
      frames << SendBusMessage(High, unit, GroupSystemMode, RemoteStandby);
      SendFrame(High, StatusQuestion(unit));  // dropped at the program's end: no reason for another reset
    }
    frames << ResetController(unit);  // last: it hears nothing while it starts
    record.rhSetpoint.reset();        // it starts with its own
  }
  if (!frames.isEmpty()) AskStatus(unit);
  return frames;
}

QList<Receipt> PlayBackSensor(const Record& record) {
  QList<Receipt> frames;
  ZoneContact sensor = *record.sensor;
  for (const Road road : {Road::ThroughUnit, Road::Straight}) {
    sensor.road = road;
    for (const int release : {TestCommand::ReleaseBox, TestCommand::ReleaseDamper}) {
      if (road == Road::ThroughUnit || record.straightReleases.contains(release))
        frames << SendFrame(High, FrameFor(sensor, GroupZoneDevice, release));
    }
  }
  return frames;
}

// Without a line the record stays as it is, for the message that names its device.
void PlayBack(const Device& device, Record& record) {
  if (!LineIsOpen()) return;
  record.isOwed = false;
  record.played = {record.sensor ? PlayBackSensor(record) : PlayBackController(device.unit, record)};
  if (record.sensorForced) SendFrame(High, QuestionFor(device));
}

Overrides ReportedOverrides(Address unit) {
  return {GetBCStatusByte39(unit), GetBCStatusByte40(unit), GetBCStatusByte41(unit)};
}

// A mode that the test hasn't told the unit is the unit's own choice, or its master's.
void NoteMode(Record& record, int mode) {
  if (record.hibernation.Waits()) return;
  if (record.testModes.contains(mode)) {
    record.wasInTest = true;
    if (record.newerMode && !record.testModes.contains(*record.newerMode)) record.newerMode.reset();
  } else if (record.wasInTest || record.newerMode || record.mode.value_or(mode) != mode) {
    record.newerMode = mode;
  }
  const QList<Receipt>& frames = record.played.frames;
  record.played.seenInStandby |= mode == RemoteStandby && !frames.isEmpty() && frames.first().Left();
}

// Nobody knows what else it should report.
bool HasHeardReset(int mode, const Record& record) {
  const bool wasStopped = record.played.seenInStandby || record.repeats >= MostRepeats;
  return !record.testModes.contains(mode) || (mode == RemoteDemand && wasStopped);
}

bool HasModeBack(Address unit, const Record& record) {
  const int mode = GetSystemModeCode(unit);
  if (record.mode == RemoteTest && !record.newerMode) return HasHeardReset(mode, record);
  if (!record.mode || !record.testModes.contains(mode) || record.newerMode == mode) return true;
  if (record.mode != mode) return false;
  return !IsAlsoTestMode(record) || record.played.seenInStandby || record.repeats == MostRepeats;
}

bool HasAllBack(Address unit, const Record& record) {
  if (record.mode == RemoteTest && !record.newerMode) return HasModeBack(unit, record);
  if (record.rhSetpoint && record.rhSetpoint != GetUnitByte(unit, GetRHSetpoint.byte)) return false;
  if (const auto& own = record.overrides) {
    const Overrides now = ReportedOverrides(unit);
    return now.forcedOn == own->forcedOn && now.forcedOff == own->forcedOff;
  }
  return HasModeBack(unit, record);
}

bool IsGivenBack(const Device& device, const Record& record) {
  if (!record.HasLeft()) return false;
  if ((record.sensor && !record.sensorForced) || record.played.frames.isEmpty()) return true;
  return record.played.seenBack && (!record.gasValveForced || HasAcceptedRelease(device.unit));
}

QString StillInTest(const QStringList& names, const QString& advice) {
  return "These devices may still be in test:\n\n" + names.join('\n') + "\n\n" + advice;
}

// A sensor's status doesn't tell whether it is forced. One that answers only late may have missed its
// release.
void OnSensorFrame(const Frame& heard) {
  for (auto& [device, record] : records) {
    if (!record.sensor || !record.HasLeft() || IsGivenBack(device, record)) continue;
    if (!ComesFromReceiver(QuestionFor(device), heard)) continue;
    record.played.seenBack = !record.HadTimeToObey() || ++record.repeats > MostRepeats;
    if (!record.played.seenBack) PlayBack(device, record);
  }
}

// No device confirms these frames, and one can be lost on the wire: only the status tells.
void OnFrame(const Frame& heard) {
  OnSensorFrame(heard);
  const Address unit = heard.sender;
  const auto found = records.find({unit});
  if (found == records.end() || !IsStoredStatus(heard)) return;
  Record& record = found->second;
  NoteMode(record, GetSystemModeCode(unit));
  if (!record.HasLeft()) return;
  record.played.seenBack |= HasAllBack(unit, record);
  if (!record.HadTimeToObey()) return;
  if (!IsGivenBack({unit}, record)) {
    if (!IdentityQuestions(unit).isEmpty()) return;  // someone else may have its address
    const bool hasModeBack = HasModeBack(unit, record);
    if (++record.repeats <= MostRepeats) {
      if (hasModeBack) {
        record.mode.reset();  // its standby would stop the unit once more
      } else if (record.newerMode) {
        record.mode = std::exchange(record.newerMode, {});
      }
      return PlayBack({unit}, record);
    }
    // No box each minute while another program tests the unit.
    if (record.mode != RemoteTest) {
      SayLeftUndone(
          StillInTest({ControllerNames({unit})}, "They have not taken the end of the test. Check them."),
          "Test");
    }
  }
  record = {.isShown = record.isShown};
}

// A unit that is back says so at the first question. One that was reset can't answer yet, and needn't.
void AwaitLastAnswers() {
  EndAllTests();  // what fell out of the queue
  std::erase_if(records, [](const auto& entry) {
    return entry.second.mode == RemoteTest && entry.second.HasLeft() && IsStarting(entry.first.unit);
  });
  KeepAsking([](int) {
    QList<Frame> questions;
    for (const auto& [device, record] : records)
      if (!IsGivenBack(device, record)) questions << IdentityQuestions(device.unit) << QuestionFor(device);
    return questions;
  });
}

QString DevicesLeftInTest() {
  if (MayAskDevices()) AwaitLastAnswers();
  QStringList names;
  for (const auto& [device, record] : std::exchange(records, {})) {
    if (IsGivenBack(device, record)) continue;
    names << (record.sensor
                  ? QString("Comfort sensor %1 of controller %2").arg(record.sensor->address).arg(device.unit)
                  : ControllerNames({device.unit}));
  }
  if (names.isEmpty()) return {};
  return StillInTest(names, "They could not be told that the test is over. Connect again and check them.");
}

// What the board before had belongs to nobody now.
void OnIdentified(Address unit, Identified news) {
  if (news == Identified::Replaced) records.erase({unit});
}

// For a frame that is about to change the device.
Record& Open(const Device& device) {
  [[maybe_unused]] static const bool once = [] {
    QObject::connect(&OnBus(), &BusEvents::FrameHeard, &OnFrame);
    QObject::connect(&OnBus(), &BusEvents::UnitIdentified, &OnIdentified);
    return true;
  }();
  AskAtEnd(&DevicesLeftInTest);
  Record& record = records[device];
  if (record.sensor && IsGivenBack(device, record))
    record = {};  // it holds no value that a status could spoil
  record.isOwed = true;
  record.repeats = 0;
  return record;
}

Record& OpenSensor(const ZoneContact& sensor) {
  Record& record = Open({sensor.unit, sensor.slot});
  record.sensor = sensor;
  return record;
}

void RememberRelease(const ZoneContact& sensor, int release) {
  Record& record = OpenSensor(sensor);
  record.sensorForced = true;
  if (sensor.road == Road::Straight) record.straightReleases.insert(release);
}

bool IsLeftInTest(Address unit) {
  const int type = GetDeviceType(unit);
  if (!UnitPresent[unit] || !(IsVRXType(type) || type == NTCType)) return false;
  const auto known = records.find({unit});
  const bool isOurs = known != records.end() && (known->second.isShown || known->second.mode);
  return GetSystemModeCode(unit) == RemoteTest && !isOurs;
}

// The poll of a large site would take minutes to come round to the unit.
void FollowPlayBack(const Device& device, Record& record) {
  if (record.isOwed || record.played.frames.isEmpty()) return;
  if (record.WasDropped()) return PlayBack(device, record);
  const bool inDoubt = !IsGivenBack(device, record) && record.HadTimeToObey();
  if (inDoubt && !std::exchange(record.played.askedAgain, true)) SendFrame(High, QuestionFor(device));
}

}  // namespace

void BeginTest(Address unit) { records[{unit}].isShown = true; }

void RememberModeBeforeTest(Address unit, int testMode) {
  Record& record = Open({unit});
  if (record.newerMode) record.mode = std::exchange(record.newerMode, {});
  if (!record.mode) record.mode = HasSentStatus(unit) ? GetSystemModeCode(unit) : RemoteTest;
  record.testModes.insert(testMode);
  record.wasInTest = false;
}

// One that comes out of hibernation takes a mode of its own, which nobody knows yet. Where the test is only
// about to begin, this must outlast the next status.
void NoteHibernation(Address unit, bool on, const Receipt& command) {
  const auto found = records.find({unit});
  if (found == records.end()) return;
  Record& record = found->second;
  if (!record.mode && !record.isShown) return;
  record.isOwed |= record.isShown;
  record.hibernation = command;
  record.newerMode = on ? std::optional<int>(RemoteStandby) : std::nullopt;
  if (!on && record.mode.value_or(GetSystemModeCode(unit)) == RemoteStandby) record.mode = RemoteTest;
}

void RememberGasValveForced(Address unit) { Open({unit}).gasValveForced = true; }

std::optional<int> RememberRHSetpoint(Address unit) {
  Record& record = Open({unit});
  const bool isTold = record.mode != RemoteTest && HasSentStatus(unit) && GetDataLevel(unit) == StatusKnown &&
                      IsFrom(unit, FirstWith::FullStatus);
  if (!record.rhSetpoint && isTold) record.rhSetpoint = GetUnitByte(unit, GetRHSetpoint.byte);
  return record.rhSetpoint;
}

std::optional<Overrides> RememberOverrides(Address unit) {
  if (!HasSentStatus(unit)) return {};
  Record& record = Open({unit});
  if (!record.overrides) record.overrides = ReportedOverrides(unit);
  return record.overrides;
}

void RememberBoxForced(const ZoneContact& sensor) { RememberRelease(sensor, TestCommand::ReleaseBox); }
void RememberDamperForced(const ZoneContact& sensor) { RememberRelease(sensor, TestCommand::ReleaseDamper); }
void RememberSensorShown(const ZoneContact& sensor) { OpenSensor(sensor); }

void PutBackThermostatSettings(Address unit) { PlayBackThermostatSettings(unit, Open({unit})); }

void EndAllTests() {
  for (auto& [device, record] : records) {
    record.isShown = false;
    if (record.isOwed || record.WasDropped()) PlayBack(device, record);
  }
}

void ResetForgottenTests() {
  for (auto& [device, record] : records) FollowPlayBack(device, record);
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!IsLeftInTest(unit)) continue;
    RememberModeBeforeTest(unit);
    PlayBack({unit}, records[{unit}]);
  }
}
