// What the simulated devices answer, byte for byte.
#include "tests/support/network.h"
#include "tests/support/support.h"

using SimulatorAnswersTest = ToolTest;

TEST_F(SimulatorAnswersTest, EachDeviceAnswersByteForByte) {
  SimulatedNetwork network(R"(
    5   TGx  4.01  compressors=1 no-economizer vav gp
    9   BC   2.00
    12  TCx  5.00  zones=1-3 mgv
    99  CS   1.05
  )");
  ASSERT_EQ(network.Error(), "");
  struct Case {
    const char* name;
    Address receiver;
    int group;
    int command;
    const char* data;
    const char* answer;
  };
  const Case cases[] = {
      {"identity", 5, 0x02, 0x90, "", "aa 55 06 a1 00 30 05 dc"},
      {"version", 5, 0x06, 0xC0, "", "aa 55 0a a1 06 40 05 34 2e 30 31 b9"},
      {"boards", 5, 0x02, 0x91, "", "aa 55 09 a1 02 66 05 a0 d0 00 87"},
      {"a building controller", 9, 0x02, 0x90, "", "aa 55 06 a1 00 68 09 18"},
      {"a block that the unit lacks", 5, 0x04, 0x17, "", "aa 55 07 a1 04 41 05 07 f9"},
      {"defaults that are loaded", 5, 0x04, 0x4B, "", "aa 55 06 a1 04 49 05 f9"},
      {"alarms that are cleared", 5, 0x06, 0xA8, "", "aa 55 06 a1 06 20 05 d2"},
      {"air set points", 12, 0x01, 0x09, "", "aa 55 0b a1 01 0a 0c 00 50 00 00 a1 b4"},
      {"a gas valve under test", 12, 0x01, 0xF7, "\xFF", "aa 55 06 a1 01 89 0c 3d"},
      {"a sensor", 99, 0x06, 0xC0, "", "aa 55 0a a1 06 40 63 31 2e 30 35 18"},
      {"a zone through its unit", 12, 0xC0, 0x70, "\x63\x06\xC0",
       "aa 55 0d a1 c0 71 0c 63 06 40 31 2e 30 35 58"},
      {"nobody", 6, 0x02, 0x90, "", ""},
  };
  for (const Case& row : cases) {
    QByteArray said;
    const auto tool =
        QObject::connect(&network, &SimulatedNetwork::Said, [&](const QByteArray& bytes) { said += bytes; });
    network.Hear(Frame{row.receiver, row.group, row.command, OwnAddress, row.data}.Bytes());
    Elapse(4);
    EXPECT_EQ(said, "") << row.name << " answered at once";
    Elapse(26);
    EXPECT_EQ(said.toHex(' '), row.answer) << row.name;
    QObject::disconnect(tool);
  }
}
