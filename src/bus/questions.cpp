#include "bus/questions.h"

#include <algorithm>

#include "core/byte_tables.h"
#include "core/unit_tables.h"
#include "core/versions.h"

namespace {

// What only asks for something, and what answers it. All that isn't here changes a device.
struct QuestionRow {
  int group;
  int command;
  int answerGroup;
  int answerCommand;
};

constexpr QuestionRow Questions[] = {
    {GroupUnitTest, UnitTest::AskOutputTest, GroupUnitTest, UnitTest::OutputTest},
    {GroupUnitTest, UnitTest::AskEquipment, GroupUnitTest, UnitTest::Equipment},

    {GroupBusControl, BusControl::AskIdentity, GroupStatusReply, AnyCommand},
    {GroupBusControl, BusControl::AskBoards, GroupBusControl, BusControl::BoardList},
    {GroupBusControl, BusControl::EconomizerAfterShortStatus, GroupStatusRequest,
     StatusRequest::EconomizerDetail},

    {GroupStatusRequest, StatusRequest::AskVersion, GroupStatusRequest, StatusRequest::Version},
    {GroupStatusRequest, StatusRequest::AskShortStatus, GroupStatusRequest, StatusRequest::ShortStatus},
    {GroupStatusRequest, StatusRequest::AskStatus, GroupStatusRequest, StatusRequest::Status},
    {GroupStatusRequest, StatusRequest::AskBoardRecords, GroupStatusRequest, StatusRequest::BoardRecords},
    {GroupStatusRequest, StatusRequest::AskBoardData, GroupStatusRequest, StatusRequest::BoardData},
    {GroupStatusRequest, StatusRequest::AskBlowerData, GroupStatusRequest, StatusRequest::BlowerData},
    {GroupStatusRequest, StatusRequest::AskAlarmPointer, GroupStatusRequest, StatusRequest::AlarmPointer},
    {GroupStatusRequest, StatusRequest::AskAlarmPage0, GroupStatusRequest, StatusRequest::AlarmPage},
    {GroupStatusRequest, StatusRequest::AskAlarmPage0 + 1, GroupStatusRequest, StatusRequest::AlarmPage},
    {GroupStatusRequest, StatusRequest::AskAlarmPage0 + 2, GroupStatusRequest, StatusRequest::AlarmPage},
    {GroupStatusRequest, StatusRequest::AskEconomizerDetail, GroupStatusRequest,
     StatusRequest::EconomizerDetail},

    {GroupOrvaBlock, OrvaBlock::AskDefaultsState, GroupOrvaBlock, OrvaBlock::DefaultsLoaded},

    {GroupNetworkService, NetworkService::AskVersions, GroupNetworkService, NetworkService::Versions},
    {GroupNetworkService, NetworkService::AskZonePresence, GroupNetworkService, NetworkService::ZonePresence},
    {GroupNetworkService, NetworkService::AskUnitList, GroupNetworkService, NetworkService::UnitList},
    {GroupNetworkService, NetworkService::AskZoneStatus, GroupNetworkService, NetworkService::ZoneStatus},
    {GroupNetworkService, NetworkService::AskZoneLink, GroupNetworkService, NetworkService::ZoneLink},
    {GroupNetworkService, NetworkService::AskZoneLinkClock, GroupNetworkService,
     NetworkService::ZoneLinkClock},
    {GroupNetworkService, NetworkService::AskZoneLinkData, GroupNetworkService, NetworkService::ZoneLinkData},

    // Choosing a register is no question: without it, the next reading would be that of another register.
    {GroupZoneDevice, ZoneDevice::AskStatus, GroupZoneDevice, ZoneDevice::Status},
    {GroupZoneDevice, ZoneDevice::AskParameters, GroupZoneDevice, ZoneDevice::Parameters},
    {GroupZoneDevice, ZoneDevice::AskRegister, GroupZoneDevice, ZoneDevice::AskRegister},
};

const QuestionRow* FindQuestion(int group, int command) {
  const auto row = std::find_if(std::begin(Questions), std::end(Questions), [&](const QuestionRow& question) {
    return question.group == group && question.command == command;
  });
  return row == std::end(Questions) ? nullptr : row;
}

bool AsksForBlock(int group, int command) {
  return group == GroupOrvaBlock && command >= OrvaBlock::AskBlock && command < OrvaBlock::AskBlock + 16;
}

// The pages of the alarms have one kind of answer, whose first byte tells the page.
bool AsksForAlarmPage(const Frame& question) {
  const int page = question.command - StatusRequest::AskAlarmPage0;
  return question.group == GroupStatusRequest && page >= 0 && page <= 2;
}

}  // namespace

bool IsQuestion(const Frame& frame) {
  if (const auto inner = ToPassOn(frame)) return IsQuestion(*inner);
  return FindQuestion(frame.group, frame.command) || AsksForBlock(frame.group, frame.command);
}

bool IsAnswer(const Frame& question, const Frame& answer) {
  if (question.receiver != answer.sender) return false;
  if (const auto inner = ToPassOn(question)) return IsAnswer(*inner, Unwrapped(answer));
  if (AsksForBlock(question.group, question.command)) {
    return BlockNumberIn(answer) == question.command - OrvaBlock::AskBlock;
  }
  const QuestionRow* row = FindQuestion(question.group, question.command);
  const bool fits = row && row->answerGroup == answer.group &&
                    (row->answerCommand == AnyCommand || row->answerCommand == answer.command);
  return fits && (!AsksForAlarmPage(question) ||
                  question.command - StatusRequest::AskAlarmPage0 == ByteAt(answer.data, 0));
}

bool ComesFromReceiver(const Frame& sent, const Frame& heard) {
  if (sent.receiver != heard.sender) return false;
  const auto inner = ToPassOn(sent);
  return !inner || inner->receiver == Unwrapped(heard).sender;
}

bool IsRefusalBy(Address device, const Frame& heard) {
  return heard.sender == device && !IsOtherMaster(heard.receiver) && IsParameterError(heard);
}

// Byte 0 holds the number in its low half. Thermostat and building controls count from 7 on, and so do
// rooftop controllers before software 5.00.
std::optional<int> BlockNumberIn(const Frame& reply) {
  const int code = ByteAt(reply.data, 0) & 0x0F;
  const bool rooftop = reply.command >= OrvaBlock::BlockOfTGx && reply.command <= OrvaBlock::BlockOfTHx;
  const bool bc = reply.command == OrvaBlock::BlockOfBC;
  if (!IsAboutBlocks(reply) || !(rooftop || bc || reply.command == OrvaBlock::BlockOfNTC)) return {};
  if (rooftop && !IsVersionKnown(reply.sender)) return {};
  const bool countsFrom0 = rooftop && IsFrom(reply.sender, FirstWith::Blocks0To9);
  const int number = countsFrom0 ? code : code - OldBlockNumbers;
  const bool known = countsFrom0 ? number <= 9 : number >= (bc ? 0 : 1) && number <= 6;
  return known ? std::optional(number) : std::nullopt;
}
