// Simulated devices do what they are told, and live through a day as real ones would.
#include "core/board_accessors.h"
#include "simulator/unit_rows.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

using SimulatorStateTest = ToolTest;

namespace {

const Address Unit = 5;

// The status that a unit reports now.
ReportedBytes StatusOf(SimulatedNetwork& network, Address unit) {
  ReportedBytes status(72);
  const auto answer = AskDevice(network, unit, GroupStatusRequest, StatusRequest::AskStatus);
  for (int i = 0; answer && i < answer->data.size(); ++i) status.Put(i, static_cast<quint8>(answer->data[i]));
  return status;
}

}  // namespace

TEST_F(SimulatorStateTest, WhatTheToolWritesShowsInTheNextAnswer) {
  SimulatedNetwork network("5 TGx 5.01 alarm=11 vav mgv");
  const auto send = [&](int group, int command, const QByteArray& data = {}) {
    return AskDevice(network, Unit, group, command, data);
  };
  const auto status = [&] { return StatusOf(network, Unit); };

  EXPECT_EQ(status().At(GetCurrentErrorCode.byte), 11);
  EXPECT_TRUE(status().Is(IsCompressor1Lockout));
  send(GroupStatusRequest, StatusRequest::ClearAlarms);
  Elapse(30'000);
  EXPECT_EQ(status().At(GetCurrentErrorCode.byte), 0);
  EXPECT_FALSE(status().Is(IsCompressor1Lockout));

  send(GroupSystemMode, RemoteTest);
  EXPECT_FALSE(status().Is(IsBlowerOn)) << "a test begins with everything off";
  send(GroupOutputTest, 0x88, "\x37");
  send(GroupOutputTest, 0x0A);
  Elapse(60'000);
  EXPECT_TRUE(status().Is(IsBlowerOn));
  EXPECT_TRUE(status().Is(IsCompressor2On));
  EXPECT_TRUE(status().Is(IsCompressor2TimeDelay)) << "it has a minimum run time";
  const auto boards = send(GroupStatusRequest, StatusRequest::AskBoardRecords);
  ASSERT_TRUE(boards);
  EXPECT_EQ(boards->data[8], 55) << "the VAV board's first output, in tenths of a volt";

  send(GroupSystemMode, RemoteDemand);
  send(GroupUnitTest, 0x2D);
  send(GroupUnitTest, 0x2A);
  send(GroupUnitTest, 0x2B);  // the economizer does the first stage on a cool morning
  Elapse(360'000);
  EXPECT_TRUE(status().Is(IsY1InputOn));
  EXPECT_TRUE(status().Is(IsCompressor1On)) << "the tool plays the thermostat";

  send(GroupUnitCommand, UnitCommand::Hibernate);
  EXPECT_EQ(status().At(GetSystemModeCode.byte), RemoteStandby);
  EXPECT_FALSE(status().Is(IsCompressor1On));

  QByteArray block = send(GroupOrvaBlock, OrvaBlock::AskBlock + 5)->data.mid(1, 27);
  block[3] = 99;
  send(GroupOrvaBlock, OrvaBlock::WriteServiceBlock + 5, block + static_cast<char>(CalcChecksum(block) + 1));
  EXPECT_EQ(send(GroupOrvaBlock, OrvaBlock::AskBlock + 5)->data.mid(1, 27), block);
  const auto refused =
      send(GroupOrvaBlock, OrvaBlock::WriteServiceBlock + 5, block + static_cast<char>(CalcChecksum(block)));
  EXPECT_EQ(refused->command, OrvaBlock::ReadWriteError) << "its check byte is wrong";

  send(GroupUnitCommand, UnitCommand::Reset);
  EXPECT_FALSE(send(GroupStatusRequest, StatusRequest::AskStatus)) << "it is starting";
  Elapse(8000);
  EXPECT_EQ(status().At(GetSystemModeCode.byte), ZoneSensor);
}

TEST_F(SimulatorStateTest, ZonesAndTheirLinkKeepWhatTheToolSets) {
  SimulatedNetwork network("5 TCx 5.01 zones=1-3");
  const auto relay = [&](const char* frame) {
    const auto answer =
        AskDevice(network, Unit, GroupNetworkService, NetworkService::CmdForward, QByteArray::fromHex(frame));
    return answer ? answer->data.mid(3) : QByteArray();
  };
  relay("63 e0 41 80");  // the damper of zone 3 to the half
  EXPECT_EQ(relay("63 e0 86").mid(18, 1).toHex(), "80");
  EXPECT_EQ(relay("b0 c0 86 00").mid(1 + 2 * 20 + 18, 1).toHex(), "80") << "the zone link reports it too";
  relay("b0 c0 cc 01 00 00 01 00");  // dampers to their minimum, the first relay on
  EXPECT_EQ(relay("b0 c0 ca").toHex(), "0100000000010100000001");
  EXPECT_EQ(relay("61 e0 86").mid(18, 1).toHex(), "33");
}

TEST_F(SimulatorStateTest, ADayOnTheFullNetworkMakesSense) {
  Clock::Simulate(QDateTime(QDate(2026, 7, 1), QTime(6, 0)));
  SimulatedNetwork network(ShippedNetwork("full"));
  ASSERT_EQ(network.Error(), "");
  int units = 0, heatingAtEight = 0, coolingAtNoon = 0;
  for (int hour = 6; hour < 24; ++hour) {
    for (Address address = FirstUnit; address <= LastUnit; ++address) {
      if (!network.At<Controller>(address)) continue;
      units += hour == 6;
      if (!network.At<RooftopUnit>(address)) continue;
      const ReportedBytes status = StatusOf(network, address);
      const bool heats = status.Is(IsW1InputOn), cools = status.Is(IsY1InputOn);
      heatingAtEight += hour == 8 && heats;
      coolingAtNoon += hour == 12 && cools;
      SCOPED_TRACE(QString("unit %1 at %2").arg(address).arg(hour).toStdString());
      EXPECT_FALSE(heats && cools);
      EXPECT_FALSE(status.Is(IsStatusByte24Bit6) || status.At(25) & 0x80);
      for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(status.Is(IsBlowerOn) || !(status.Is(Compressors[i]) || status.Is(HeatStages[i])));
        EXPECT_FALSE(status.Is(Compressors[i]) && status.Is(CompressorLockouts[i]));
      }
      const double room = GetZoneSensorTemperature.base - status.At(GetZoneSensorRaw.byte) / 4.0;
      EXPECT_TRUE(room == 100 || (room > 58 && room < 84)) << room;
    }
    Elapse(3'600'000 - 93 * 100);
  }
  EXPECT_EQ(units, 93);
  EXPECT_GT(heatingAtEight, 10);
  EXPECT_GT(coolingAtNoon, 30);
}
