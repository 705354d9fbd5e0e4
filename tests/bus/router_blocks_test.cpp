// Parameter blocks: which block a reply holds, whose it is, and what a unit's refusal says.
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "tests/bus/router_support.h"

namespace {

constexpr Address Unit = 12, Other = 20;

QByteArray Reply(int code, int value) { return char(code) + Filled(28, value); }

class RouterBlocks : public RouterTest {};

}  // namespace

TEST_F(RouterBlocks, GoByTheNumberingOfTheirSender) {
  constexpr int None = -1;
  const struct {
    int command;
    const char* version;
    int code;
    int block;
  } cases[] = {
      {0x50, "5.00", 0x00, 0},    {0x50, "5.00", 0x03, 1},    {0x50, "5.00", 0x02, None},
      {0x50, "5.00", 0x09, 9},    {0x50, "5.00", 0x0A, None}, {0x50, "4.01", 0x0A, 1},
      {0x50, "4.01", 0x08, None}, {0x50, "4.01", 0x0D, 6},    {0x50, "4.01", 0x07, None},
      {0x50, "4.01", 0x0E, None}, {0x50, "4.01", 0x03, None}, {0x51, "5.10", 0x02, 1},
      {0x51, "4.01", 0x09, 1},    {0x52, "6.00", 0x01, 1},    {0x52, "4.01", 0x08, 1},
      {0x52, "4.01", 0x09, None}, {0x52, "6.00", 0xF8, 8},    {0x52, "    ", 0x08, None},
      {0x54, "5.00", 0x0A, 1},    {0x54, "5.00", 0x0D, 6},    {0x54, "1.05", 0x09, None},
  };
  for (const int group : {4, 0xFE}) {
    for (const auto& row : cases) {
      OrvaBlockReceived.ForgetAll();
      ClearUnitTable();
      Hear(Unit, 6, 0x40, row.version);
      Hear(Unit, group, row.command, Reply(row.code, 5));
      for (const int block : {0, 1, 4, 5, 6, 7, 8, 9}) {
        EXPECT_EQ(OrvaBlockReceived[Unit][block], block == row.block)
            << row.version << std::hex << " " << row.command << " code " << row.code << " block " << block;
      }
    }
  }
}

// The blocks on the screen are edited and then written back: they must be the unit's own.
TEST_F(RouterBlocks, StayWithTheirUnit) {
  for (const Address unit : {Unit, Other}) {
    Hear(unit, 0, 0x40);
    Hear(unit, 6, 0x40, "5.00");
    Hear(unit, 4, 0x51, Reply(4, unit));
    Hear(unit, 4, 0x55, Reply(0x0C, unit));
  }
  EXPECT_EQ(OrvaDeviceBlock[Unit][4][0], Unit);
  EXPECT_EQ(AllBCBlocks[Unit][5][0], Unit);
  EXPECT_EQ(OrvaDeviceBlock[Other][4][0], Other);
  EXPECT_EQ(AllBCBlocks[Other][5][0], Other);
}

TEST_F(RouterBlocks, ThatAreShortEndInZeros) {
  Hear(Unit, 6, 0x40, "5.00");
  Hear(Unit, 4, 0x50, Reply(4, 9));
  Hear(Unit, 4, 0x50, Hex("040102"));
  EXPECT_EQ(OrvaDeviceBlock[Unit][4][1], 2);
  EXPECT_EQ(OrvaDeviceBlock[Unit][4][2], 0);
  EXPECT_EQ(OrvaDeviceBlock[Unit][4][27], 0);
}

// Behind its parameters stands their sum and 1, which can be 0.
TEST_F(RouterBlocks, AreThereUnlessTheyAreNotFilledYet) {
  const struct {
    const char* what;
    QByteArray block;
    bool isThere;
  } cases[] = {{"filled", Filled(27, 1) + char(28), true},
               {"with a sum of 0", char(254) + Filled(1, 1) + Filled(26, 0), true},
               {"of zeros", Filled(28, 0), false},
               {"without its sum", Filled(27, 1) + char(0), false}};
  Hear(Unit, 0, 0x50);
  Hear(Unit, 6, 0x40, "5.21");
  for (const auto& [what, block, isThere] : cases) {
    Hear(Unit, 4, 0x50, char(5) + block);
    EXPECT_EQ(HasOrvaBlock(Unit, 5), isThere) << what;
  }
}

TEST_F(RouterBlocks, AreRefusedWithAMessage) {
  const struct {
    int command;
    const char* data;
    const char* text;
    const char* title;
  } cases[] = {
      {0x41, "8A", "Block 8A not found.", "ORVA Parameter Error"},
      {0x41, "", "Block 0 not found.", "ORVA Parameter Error"},
      {0x43, "0905", "Parameter out of range in Service Block 2 Parameter 5", "ZV"},
      {0x43, "140C", "Parameter out of range in Factory Block 9 Parameter 12", "ZV"},
      {0x43, "15", "Parameter out of range in Service Block 7 Parameter 0", "ZV"},
      {0x43, "0601", "Parameter out of range in Factory Block 6 Parameter 1", "ZV"},
      {0x43, "0F01", "Parameter out of range in  Parameter 1", "ZV"},
      {0x44, "", "Error in reading/writing the ORVA Block.", "ORVA Parameter Error"},
      {0x46, "", "Command not found.", "ORVA Parameter Error"},
  };
  for (const auto& row : cases) {
    dialogs.asked.clear();
    Hear(Unit, 4, row.command, Hex(row.data));
    EXPECT_TRUE(dialogs.asked.isEmpty()) << "the router never waits for the user";
    Elapse(1);
    ASSERT_EQ(dialogs.asked.size(), 1) << row.text;
    EXPECT_EQ(dialogs.asked[0].text, row.text);
    EXPECT_EQ(dialogs.asked[0].title, row.title);
  }
  dialogs.asked.clear();
  Hear(Unit, 4, 0x46, {}, 130);
  Elapse(1);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList()) << "another master asked";
  for (int i = 0; i < 100; ++i) Hear(Unit, 4, 0x46);
  Elapse(1);
  EXPECT_EQ(dialogs.asked.size(), 1) << "a unit that repeats itself doesn't bury the user";
  dialogs.asked.clear();
  for (const int command : {0x40, 0x42, 0x45, 0x4A, 0x53}) Hear(Unit, 4, command);
  Elapse(1);
  EXPECT_TRUE(dialogs.asked.isEmpty());
}
