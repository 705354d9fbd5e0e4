#include "simulator/controller.h"

#include "bus/line/frame.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "platform/clock.h"

namespace {

constexpr int StartTime = 6000, DefaultsTime = 3000;
constexpr int PastAlarms[] = {1, 10, 5, 3, 10, 1, 9, 7, 11};  // every kind of controller has these
constexpr int BlockSize = 27;  // parameters; behind them, 1 says that the block is filled

struct StatusAnswer {
  int question;
  int answer;
  QByteArray (*data)(const Controller& unit);
};
const StatusAnswer StatusAnswers[] = {
    {StatusRequest::AskShortStatus, StatusRequest::ShortStatus,
     [](const Controller& unit) { return unit.status.Bytes().left(ShortStatusKnown); }},
    {StatusRequest::AskStatus, StatusRequest::Status,
     [](const Controller& unit) { return unit.status.Bytes(); }},
    {StatusRequest::AskAlarmPointer, StatusRequest::AlarmPointer,
     [](const Controller& unit) { return QByteArray(1, static_cast<char>(unit.alarms.Pointer())); }},
    {StatusRequest::AskAlarmPage0, StatusRequest::AlarmPage,
     [](const Controller& unit) { return unit.alarms.Page(0); }},
    {StatusRequest::AskAlarmPage0 + 1, StatusRequest::AlarmPage,
     [](const Controller& unit) { return unit.alarms.Page(1); }},
    {StatusRequest::AskAlarmPage0 + 2, StatusRequest::AlarmPage,
     [](const Controller& unit) { return unit.alarms.Page(2); }},
};

// An error about a written block counts through the factory's and the technician's copies of 0 to 6, then
// through those of 7 to 9.
int WrittenBlockCode(int number, bool factory) {
  return number < 7 ? number + (factory ? 0 : 7) : number + (factory ? 11 : 14);
}

std::optional<Message> Refusal(int answer, int number, bool factory = false) {
  if (answer == Controller::NoAnswer) return {};
  QByteArray data;
  if (answer == OrvaBlock::BlockNotFound) data += static_cast<char>(number);
  if (answer == OrvaBlock::OutOfRange)  // it blames the first parameter
    data.append(static_cast<char>(WrittenBlockCode(number, factory))).append('\1');
  return Message{GroupOrvaBlock, answer, data};
}

}  // namespace

Controller::Controller(const DeviceDescription& description, int type)
    : address_(description.address), version_(description.version), type_(type), description_(description) {
  for (int past = 0; past < address_ * 37 % 120; ++past) alarms.Add(PastAlarms[past % std::size(PastAlarms)]);
  RaiseAlarm(description.Number("alarm", 0));
  for (const int number : description.Numbers("refuses")) refusedWrites[number] = OrvaBlock::ReadWriteError;
  for (const int number : description.Numbers("not-ready")) refusedWrites[number] = OrvaBlock::NotReady;
  for (const int number : description.Numbers("withholds")) refusedReads[number] = NoAnswer;
  for (const int number : description.Numbers("lacks"))
    refusedReads[number] = refusedWrites[number] = OrvaBlock::BlockNotFound;
  ignoredQuestions = description.Numbers("ignores");
}

void Controller::RaiseAlarm(int code) {
  if (code) alarms.Add(code);
  status.Set(GetCurrentErrorCode, code);
  status.Set(GetAlarmPointer, alarms.Pointer());
}

// It looks for its boards only once it runs.
int Controller::TypeNow() const {
  const int search = 1000 * description_.Number("late-boards", 0);
  return Clock::Milliseconds() < startedAt_ + search ? WithoutBoards(type_) : type_;
}

std::optional<Message> Controller::Answer(const Message& message) {
  CatchUp();
  if (Clock::Milliseconds() < startedAt_) return {};
  if (message.group == GroupBusControl && message.command == BusControl::AskIdentity)
    return Message{GroupStatusReply, TypeNow(), {}};
  if (message.group == GroupOrvaBlock) return AnswerOrvaBlock(message);
  if (message.group == GroupUnitCommand && message.command == UnitCommand::Reset) {
    Restart();
    startedAt_ = Clock::Milliseconds() + StartTime;
    return {};
  }
  const bool isIgnorable = message.group == GroupStatusRequest || message.group == GroupUnitTest;
  if (isIgnorable && ignoredQuestions.contains(message.command)) return {};
  if (message.group == GroupStatusRequest) {
    if (message.command == StatusRequest::AskVersion)
      return Message{GroupStatusRequest, StatusRequest::Version, version_.toLatin1()};
    if (message.command == StatusRequest::ClearAlarms) {
      alarms.Clear();
      RaiseAlarm(0);
      return Message{GroupStatusRequest, StatusRequest::AlarmsCleared, {}};
    }
    for (const StatusAnswer& row : StatusAnswers) {
      if (row.question != message.command) continue;
      const bool isStatus = row.answer == StatusRequest::Status || row.answer == StatusRequest::ShortStatus;
      if (isStatus && description_.Has("plain-status")) return Message{GroupStatusReply, 0, row.data(*this)};
      return Message{GroupStatusRequest, row.answer, row.data(*this)};
    }
  }
  return AnswerMore(message);
}

std::optional<Message> Controller::AnswerOrvaBlock(const Message& message) {
  constexpr int Numbers = 10;
  const int command = message.command;
  if (refusedCommands.contains(command)) return Refusal(refusedCommands[command], 0);
  const bool ready = Clock::Milliseconds() >= loadedAt_;
  if (command == OrvaBlock::AskDefaultsState)
    return ready ? std::optional(Message{GroupOrvaBlock, OrvaBlock::DefaultsLoaded, {}}) : std::nullopt;
  if (!ready) return Message{GroupOrvaBlock, OrvaBlock::NotReady, {}};
  if (command >= OrvaBlock::AskBlock && command < OrvaBlock::AskBlock + Numbers) {
    const int number = command - OrvaBlock::AskBlock;
    if (refusedReads.contains(number)) return Refusal(refusedReads[number], number);
    return blocks.contains(number) ? AnswerBlock(number) : Refusal(OrvaBlock::BlockNotFound, number);
  }
  if (command != OrvaBlock::LoadFactoryDefaults && command != OrvaBlock::LoadRomDefaults)
    return StoreBlock(message);
  blocks = command == OrvaBlock::LoadRomDefaults ? romBlocks_ : factoryBlocks_;
  loadedAt_ = Clock::Milliseconds() + DefaultsTime;
  return {};
}

std::optional<Message> Controller::StoreBlock(const Message& message) {
  const bool factory = message.command >= OrvaBlock::WriteFactoryBlock;
  const int number =
      message.command - (factory ? OrvaBlock::WriteFactoryBlock : OrvaBlock::WriteServiceBlock);
  if (refusedWrites.contains(number)) return Refusal(refusedWrites[number], number, factory);
  const bool whole = message.data.size() == BlockSize + 1 && ParametersAreSound(message.data);
  if (!blocks.contains(number) || !whole) return Refusal(OrvaBlock::ReadWriteError, number);
  (factory ? factoryBlocks_ : blocks)[number].replace(0, BlockSize, message.data.chopped(1));
  return {};
}

// A block that isn't filled yet is read as zeros, also where its sum should stand.
Message Controller::Block(int command, int number, int code) const {
  // Newer software answers in a group of its own.
  const int group = IsFrom("6.00") ? GroupOrvaBlock2 : GroupOrvaBlock;
  const bool isFilled = !blocks[number].endsWith('\0');
  const QByteArray block =
      isFilled ? WithSum(blocks[number].left(BlockSize)) : QByteArray(blocks[number].size(), '\0');
  return {group, command, QByteArray(1, static_cast<char>(code)) + block};
}
