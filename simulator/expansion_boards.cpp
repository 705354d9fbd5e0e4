#include "simulator/expansion_boards.h"

#include "core/byte_tables.h"

namespace {

struct BoardKind {
  const char* option;
  int code;
  std::optional<ExpansionBoard> record;
};
const BoardKind Kinds[] = {
    {"siccavel", SiccavelCode, {}},
    {"vav", VAVCode, ExpansionBoard::VAV},
    {"gp", GPCode, ExpansionBoard::GP},
    {"mgv", MGVCode, ExpansionBoard::MGV},
};

// Made up. For each input: the low value, the high value and the span in tenths, and the unit.
QByteArray SampleConversions(ExpansionBoard board) {
  const QByteArray volts = QByteArray::fromHex("0000 0064 0064") + "V   ";
  const QByteArray rest = QByteArray::fromHex("0000 03E8 0064") + "%   " + volts;
  if (board == ExpansionBoard::MGV) return volts.repeated(4);
  if (board == ExpansionBoard::VAV)
    return QByteArray::fromHex("0000 0032 0064") + "inW " + QByteArray::fromHex("FFFB 0005 0064") + "inW " +
           rest;
  return QByteArray::fromHex("0000 1388 0064") + "PSI " + QByteArray::fromHex("0000 4E20 0064") + "ppm " +
         rest;
}

constexpr int AutomaticGasValve = 0xFF;
enum OutputTest { ExhaustRelay2 = 0x82, BlowerWithVolts = 0x88, ExhaustFanWithVolts = 0x89 };

}  // namespace

ExpansionBoards::ExpansionBoards(const DeviceDescription& description) {
  for (const BoardKind& kind : Kinds) {
    if (!description.Has(kind.option)) continue;
    codes_.append(static_cast<char>(kind.code));
    if (kind.record) records_[*kind.record];
  }
  if (!description.Has("conversions")) return;
  QByteArray stored(2, '\0');
  for (const ExpansionBoard board : {ExpansionBoard::MGV, ExpansionBoard::VAV, ExpansionBoard::GP})
    if (Has(board)) stored += SampleConversions(board);
  Overwrite(conversions_, stored);
}

std::optional<Message> ExpansionBoards::Answer(const Message& message) {
  if (message.group == GroupBusControl && message.command == BusControl::AskBoards)
    return Message{GroupBusControl, BusControl::BoardList, codes_ + '\0'};
  if (message.group == GroupUnitTest && message.command == UnitTest::TestMGV && Has(ExpansionBoard::MGV)) {
    const int percent = ByteAt(message.data, 0);
    gasValve_ = percent == AutomaticGasValve ? std::nullopt : std::optional(percent);
    return Message{GroupUnitTest, UnitTest::MGVTestAccepted, {}};
  }
  if (message.group != GroupStatusRequest) return {};
  if (message.command == StatusRequest::AskBoardRecords && !records_.isEmpty()) {
    QByteArray all;
    for (const Record12& record : records_) all += record.Bytes();
    return Message{GroupStatusRequest, StatusRequest::BoardRecords, all};
  }
  if (message.command == StatusRequest::AskBoardData)
    return Message{GroupStatusRequest, StatusRequest::BoardData, conversions_};
  if (message.command == StatusRequest::SetConversions) Overwrite(conversions_, message.data);
  return {};
}

void ExpansionBoards::Measure(bool blowerOn) {
  constexpr double AirPressure = 3.2;  // as volts of the sensor
  for (auto record = records_.begin(); record != records_.end(); ++record) {
    const ExpansionBoard board = record.key();
    record->Set(BoardBit{board, IsGPAnalogCh1PidEnabled.mask}, blowerOn);
    record->Set(BoardBit{board, IsGPDigitalInput1On.mask}, blowerOn);
    record->Set(BoardInput(board, 1), blowerOn ? AirPressure : 0.1);
    record->Set(BoardInput(board, 2), 2.5 + AirPressure / 20);
    record->Set(BoardInput(board, 3), 5.2);
    record->Set(BoardInput(board, 4), 0.4);
    record->Set(BoardOutput(board, 1), blowerOn ? 4 + AirPressure / 2 : 0);
    record->Set(BoardOutput(board, 2), blowerOn ? 3.5 : 0);
  }
  if (gasValve_) records_[ExpansionBoard::MGV].Set(GetMGVAnalogOutput1, *gasValve_ / 10.0);
  for (int channel = 0; channel < 2; ++channel)
    if (vavOutputs_[channel])
      Record(ExpansionBoard::VAV).Set(BoardOutput(ExpansionBoard::VAV, channel + 1), *vavOutputs_[channel]);
}

void ExpansionBoards::TestOutput(const Message& message) {
  if (!Has(ExpansionBoard::VAV)) return;
  const int command = message.command;
  if (command == ExhaustRelay2 || command == ExhaustRelay2 + 8)
    Record(ExpansionBoard::VAV).Set(IsVAVRelayOutputOn, command != ExhaustRelay2);
  if ((command == BlowerWithVolts || command == ExhaustFanWithVolts) && !message.data.isEmpty())
    vavOutputs_[command - BlowerWithVolts] = ByteAt(message.data, 0) / 10.0;
}

void ExpansionBoards::EndTest() {
  vavOutputs_ = {};
  if (Has(ExpansionBoard::VAV)) Record(ExpansionBoard::VAV).Set(IsVAVRelayOutputOn, false);
}
