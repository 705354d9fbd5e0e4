#include "simulator/rooftop_unit.h"

#include <algorithm>

#include "core/byte_tables.h"
#include "core/device_types.h"
#include "platform/clock.h"
#include "simulator/parameter_defaults.h"
#include "simulator/unit_rows.h"

struct RooftopFamily {
  const char* kind;
  int type;
  int blockAnswer;
  int heatingBlock;
};

namespace {

const RooftopFamily Families[] = {
    {"TGx", 0x30, OrvaBlock::BlockOfTGx, 3},
    {"TCx", 0x40, OrvaBlock::BlockOfTCx, 2},
    {"THx", 0x50, OrvaBlock::BlockOfTHx, 1},
    {"NTC", NTCType, OrvaBlock::BlockOfNTC, 3},
};

const RooftopFamily& FamilyOf(const QString& kind) {
  return *std::find_if(std::begin(Families), std::end(Families) - 1,
                       [&](const RooftopFamily& family) { return kind == family.kind; });
}

// The low bits of a rooftop controller's type tell its boards. Small units have none.
int TypeOf(const DeviceDescription& description) {
  const int type = FamilyOf(description.kind).type, compressors = description.Number("compressors", 2);
  if (!IsVRXType(type)) return type;
  const int boards = (compressors > 1 ? CompressorBoard1 | HeatBoard : 0) |
                     (compressors > 2 && !IsTHxType(type) ? CompressorBoard2 : 0) |
                     (description.Has("no-economizer") ? 0 : EconomizerBoard);
  return type | boards;
}

int HomeMode(const DeviceDescription& description) {
  return description.Number("mode", description.Has("zones") ? RemoteDemandWithBackup : ZoneSensor);
}

struct Switch {
  int group;
  int off;
  StatusBit row;
  int on = off + 8;
};
const Switch Switches[] = {
    {GroupOutputTest, 0x01, IsCompressor1On},
    {GroupOutputTest, 0x02, IsCompressor2On},
    {GroupOutputTest, 0x03, IsCompressor3On},
    {GroupOutputTest, 0x04, IsCompressor4On},
    {GroupOutputTest, 0x11, IsHeatStage1On},
    {GroupOutputTest, 0x12, IsHeatStage2On},
    {GroupOutputTest, 0x13, IsHeatStage3On},
    {GroupOutputTest, 0x14, IsHeatStage4On},
    {GroupOutputTest, 0x21, IsHeatStage1On},
    {GroupOutputTest, 0x22, IsHeatStage2On},
    {GroupOutputTest, 0x23, IsHeatStage3On},
    {GroupOutputTest, 0x24, IsHeatStage4On},
    {GroupOutputTest, 0x30, IsServiceRelayOn},
    {GroupOutputTest, 0x51, OutdoorFans[0]},
    {GroupOutputTest, 0x52, OutdoorFans[1]},
    {GroupOutputTest, 0x53, OutdoorFans[2]},
    {GroupOutputTest, 0x54, OutdoorFans[3]},
    {GroupOutputTest, 0x55, OutdoorFans[4]},
    {GroupOutputTest, 0x56, OutdoorFans[5]},
    {GroupOutputTest, 0x61, IsReversingValve1On},
    {GroupOutputTest, 0x62, IsReversingValve2On},
    {GroupOutputTest, 0x71, IsReheatValve1On},
    {GroupOutputTest, 0x72, IsReheatValve2On},
    {GroupOutputTest, 0x80, IsBlowerOn},
    {GroupOutputTest, 0x81, IsExhaustFanStage1On},
    {GroupOutputTest, 0x90, IsOccupied},
    {GroupUnitTest, 0x20, IsW1InputOn},
    {GroupUnitTest, 0x21, IsW2InputOn},
    {GroupUnitTest, 0x22, IsY1InputOn},
    {GroupUnitTest, 0x23, IsY2InputOn},
    {GroupUnitTest, 0x25, IsGInputOn},
    {GroupUnitTest, 0x40, IsSmokeAlarmOn},
    {GroupUnitTest, 0x54, IsEconOverride, 0x55},
};

enum SetpointCommand {
  SetRHSetpoint = 0x07,
  SetAirSetpoints = 0x0C,
  PlayThermostat = 0x49,
  SetMinimumDamper = 0x5B
};

// Other inputs that a unit is told don't last: its zones soon ask for something else.
constexpr int BalancingInputs = IsOccupied.mask | IsGInputOn.mask;

// Where the economizer's detail repeats the status, byte for byte.
constexpr int DetailStatusBytes[] = {-1, 56, 63, 64, 65, 23, 62, 57, -1, 53, 54};

}  // namespace

RooftopUnit::RooftopUnit(const DeviceDescription& description)
    : Controller(description, TypeOf(description)),
      boards(description),
      family_(FamilyOf(description.kind)),
      plant_(description, type_, status),
      homeMode_(HomeMode(description)) {
  if (type_ == NTCType) status.Put(0, 0x3F);  // gas and electric, two stages of heat, three of cooling
  status.Set(GetSystemModeCode, homeMode_);
  status.Put(53, 0x10);  // the economizer's software: 1.06
  status.Put(54, 0x06);
  status.Set(IsTwoStageEcmUnit, description.Has("ecm"));
  status.Set(IsMGVFitted, boards.Has(ExpansionBoard::MGV));
  status.Set(IsExhaustFanStage2Fitted, boards.Has(ExpansionBoard::VAV));
  SetBlocks(DefaultBlocks(description, family_.heatingBlock, homeMode_));
}

void RooftopUnit::CatchUp() {
  if (nextMode_ && Clock::Milliseconds() >= modeChangesAt_) SetMode(*std::exchange(nextMode_, {}));
  time_.CatchUp([this](double seconds, double hour) { plant_.Pass(seconds, hour); });
  if (balancing_) status.Put(IsOccupied.byte, BalancingInputs);
  boards.Measure(status.Is(IsBlowerOn));
}

void RooftopUnit::Restart() {
  plant_.SwitchAllOff();
  plant_.ClearDelays();
  status.Set(IsSmokeAlarmOn, false);
  status.Set(IsEconOverride, false);
  status.Put(GetRHSetpoint.byte, ownRHSetpoint_);
  testedAir_.fill('\0');
  nextMode_.reset();
  SetMode(homeMode_);
}

void RooftopUnit::SetMode(int mode) {
  status.Set(GetSystemModeCode, mode);
  if (mode == RemoteTest || mode == RemoteDemand || mode == RemoteStandby) plant_.SwitchAllOff();
  boards.EndTest();
  plant_.HoldInputs(mode == RemoteDemand && mode != homeMode_);
}

// Whoever says it again makes it begin anew.
void RooftopUnit::TakeMode(int mode) {
  nextMode_ = mode;
  modeChangesAt_ = Clock::Milliseconds() + 1000 * description_.Number("slow-mode", 0);
  CatchUp();
}

bool RooftopUnit::IsInTest() const {
  const int mode = status.At(GetSystemModeCode.byte);
  return mode == RemoteTest || mode == RemoteDemand;
}

std::optional<Message> RooftopUnit::AnswerBlock(int number) {
  const int code = IsVRXType(type_) && IsFrom("5.00") ? number : number + OldBlockNumbers;
  return Block(family_.blockAnswer, number, code);
}

struct RooftopUnit::Reply {
  int group;
  int question;
  int answerGroup;
  int answer;
  QByteArray (RooftopUnit::*data)() const;
};
const RooftopUnit::Reply RooftopUnit::Replies[] = {
    {GroupUnitTest, UnitTest::AskEquipment, GroupUnitTest, UnitTest::Equipment, &RooftopUnit::Equipment},
    {GroupUnitTest, UnitTest::AskOutputTest, GroupUnitTest, UnitTest::OutputTest, &RooftopUnit::AirSetpoints},
    {GroupStatusRequest, StatusRequest::AskBlowerData, GroupStatusRequest, StatusRequest::BlowerData,
     &RooftopUnit::Blower},
    {GroupStatusRequest, StatusRequest::AskEconomizerDetail, GroupStatusRequest,
     StatusRequest::EconomizerDetail, &RooftopUnit::EconomizerDetail},
    {GroupBusControl, BusControl::EconomizerAfterShortStatus, GroupStatusRequest,
     StatusRequest::EconomizerDetail, &RooftopUnit::EconomizerDetail},
};

std::optional<Message> RooftopUnit::AnswerMore(const Message& message) {
  for (const Reply& row : Replies) {
    if (row.group != message.group || row.question != message.command) continue;
    QByteArray data = (this->*row.data)();
    if (row.group == GroupUnitTest && description_.Numbers("blank").contains(row.question)) data.fill('\0');
    return Message{row.answerGroup, row.answer, data};
  }
  if (message.group == GroupNetworkService && message.command == NetworkService::CmdForward)
    return Forward(message.data);
  const bool isOnlyForTest = message.group == GroupUnitTest &&
                             (message.command == SetRHSetpoint || message.command == UnitTest::TestMGV);
  if (isOnlyForTest && !IsInTest() && description_.Has("obeys-in-test")) return {};
  Obey(message);
  const std::optional<Message> answer = boards.Answer(message);
  const bool acknowledges = answer && answer->command == UnitTest::MGVTestAccepted;
  return acknowledges && description_.Has("unacknowledged") ? std::nullopt : answer;
}

// The inner frame's receiver, group, command and data go to the zone device; its answer comes back likewise.
std::optional<Message> RooftopUnit::Forward(const QByteArray& relayed) {
  const auto device = zoneDevices.find(ByteAt(relayed, 0));
  if (device == zoneDevices.end()) return {};
  const auto answer = device->second->Answer({ByteAt(relayed, 1), ByteAt(relayed, 2), relayed.mid(3)});
  if (!answer) return {};
  return Message{
      GroupNetworkService, NetworkService::CmdForwardReply,
      relayed.left(1) + static_cast<char>(answer->group) + static_cast<char>(answer->command) + answer->data};
}

void RooftopUnit::Obey(const Message& message) {
  const int value = ByteAt(message.data, 0);
  if (message.group == GroupSystemMode) TakeMode(message.command);
  if (message.group == GroupUnitCommand) {
    if (message.command == UnitCommand::Hibernate) TakeMode(RemoteStandby);
    if (message.command == UnitCommand::EndHibernation) TakeMode(homeMode_);
    if (message.command == UnitCommand::ClearDelays) plant_.ClearDelays();
  }
  if (message.group == GroupUnitTest) {
    if (message.command == PlayThermostat)
      plant_.HoldInputs(status.At(GetSystemModeCode.byte) == RemoteDemand);
    if (message.command == SetRHSetpoint)
      status.Put(GetRHSetpoint.byte, description_.Has("coarse-rh") ? value & ~3 : value);
    if (message.command == UnitTest::SetThermostatInputs) balancing_ = value == BalancingInputs;
    if (message.command == SetMinimumDamper) status.Set(GetEconMinDamperSetting, value > 100 ? 15 : value);
    if (message.command == SetAirSetpoints) {
      for (int i = 0; i < 2; ++i)
        if (ByteAt(message.data, i)) testedAir_[i] = message.data[i];
    }
  }
  const int mode = status.At(GetSystemModeCode.byte);
  const int testGroup = mode == RemoteTest ? GroupOutputTest : mode == RemoteDemand ? GroupUnitTest : -1;
  if (message.group == GroupOutputTest && mode == RemoteTest) boards.TestOutput(message);
  for (const Switch& row : Switches) {
    const bool on = message.command == row.on;
    if (message.group == testGroup && row.group == testGroup && (on || message.command == row.off))
      plant_.Switch(row.row, on);
  }
}

// For heating and for cooling the set point under test, then the unit's own.
QByteArray RooftopUnit::AirSetpoints() const {
  const QByteArray system2 = blocks.value(7);
  QByteArray setpoints(5, '\0');
  setpoints[0] = testedAir_[0];
  setpoints[1] = static_cast<char>(ByteAt(system2, 9));
  setpoints[3] = testedAir_[1];
  setpoints[4] = static_cast<char>(ByteAt(system2, 15));
  return setpoints;
}

QByteArray RooftopUnit::Equipment() const {
  QByteArray equipment(5, '\0');
  equipment[0] = static_cast<char>(type_);
  equipment[1] = static_cast<char>(((1 << plant_.CompressorCount()) - 1) << 4);  // a bit for each
  equipment[2] = static_cast<char>(plant_.FanCount());
  equipment[3] = blocks[5][0];  // 5.01: what it does when there is smoke
  equipment[4] = 0x5A;          // a heat pump's warm-up, defrost times and supplemental heat
  return equipment;
}

QByteArray RooftopUnit::EconomizerDetail() const {
  QByteArray detail(1, '\xE0');
  for (const int byte : DetailStatusBytes) detail += static_cast<char>(byte < 0 ? 0 : status.At(byte));
  const int states = (status.At(IsEconOverride.byte) & 0xA0) | (status.At(IsEconStateOff.byte) & 0x17);
  return detail + static_cast<char>(states | (status.Is(IsOccupied) ? 0 : 0x40));
}

QByteArray RooftopUnit::Blower() const {
  QByteArray blower(7, '\0');
  if (!status.Is(IsBlowerOn)) return blower;
  blower[3] = 84;  // tens of turns in a minute
  blower[5] = 70;  // percent
  return blower;
}
