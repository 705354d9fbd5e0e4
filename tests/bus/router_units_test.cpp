// What the tool learns from what units say of themselves, and what it then asks.
#include "bus/economizer_loop.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "bus/router/follow_up.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/status_accessors.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "tests/bus/router_support.h"

namespace {

constexpr Address Unit = 12, Other = 20;

QByteArray StatusWith(int byte, int value) {
  QByteArray status(72, 0);
  status[byte] = static_cast<char>(value);
  return status;
}

class RouterUnits : public RouterTest {};

}  // namespace

TEST_F(RouterUnits, ClimbFromTypeToStatus) {
  Hear(Unit, 0, 0x30);
  EXPECT_EQ(GetDeviceType(Unit), 0x30);
  EXPECT_EQ(GetDataLevel(Unit), DeviceTypeKnown);
  Hear(Unit, 6, 0x40, "4.01");
  EXPECT_EQ(GetVersionText(Unit), "4.01");
  Hear(Unit, 6, 0x05, StatusWith(16, 0x40));
  EXPECT_TRUE(IsBlowerOn(Unit));
  EXPECT_EQ(GetDataLevel(Unit), StatusKnown);
}

TEST_F(RouterUnits, MayTellTheirStatusInTheGroupOfTypes) {
  QList<Frame> heard;
  QObject listener;
  QObject::connect(&OnBus(), &BusEvents::FrameHeard, &listener, [&](const Frame& frame) { heard << frame; });
  Hear(Unit, 0, 0x50);
  for (const QByteArray& reply : {QByteArray("4.00"), Filled(30, 1), StatusWith(30, 7)})
    Hear(Unit, 0, 0, reply);
  EXPECT_EQ(CurrentAlarmCode[Unit], 7);
  EXPECT_EQ(GetDataLevel(Unit), StatusKnown);
  const int questions[] = {StatusRequest::AskVersion, StatusRequest::AskShortStatus,
                           StatusRequest::AskStatus};
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(IsAnswer({Unit, 6, questions[i]}, heard[i + 1])) << i;
}

TEST_F(RouterUnits, ListenToWhatOtherMastersAreTold) {
  Hear(Unit, 0, 0x77, Hex("50"), 130);
  EXPECT_EQ(GetDeviceType(Unit), 0x50);
}

// Every master asks for type and version now and then.
TEST_F(RouterUnits, LoseNothingByTellingTheSameAgain) {
  Hear(Unit, 0, 0x50);
  Hear(Unit, 6, 0x40, "5.21");
  Hear(Unit, 6, 0x05, Filled(72, 0x11));
  Hear(Unit, 0, 0x50, {}, 130);
  Hear(Unit, 6, 0x40, "5.21", 130);
  Hear(Unit, 0, 0x58);
  EXPECT_EQ(GetDeviceType(Unit), 0x58) << "it has got an economizer board";
  EXPECT_EQ(GetVersionText(Unit), "5.21");
  EXPECT_EQ(GetDataLevel(Unit), StatusKnown);

  Hear(Other, 0, NTCType);
  Hear(Other, 6, 0x40, "1.05");
  Hear(Other, 0, BCType);
  EXPECT_FALSE(IsVersionKnown(Other)) << "their types tell no boards";
}

// One that has just got its power back may not know it yet.
TEST_F(RouterUnits, LoseNothingByAnsweringWithZeros) {
  Hear(Unit, 0, 0x50);
  Hear(Unit, 6, 0x40, "5.21");
  Hear(Unit, 1, 0x84, Hex("50F0060455"));
  Hear(Unit, 0, 0, Hex("00"));
  Hear(Unit, 6, 0x40, Filled(4, 0));
  Hear(Unit, 1, 0x84, Filled(5, 0));
  EXPECT_EQ(GetDeviceType(Unit), 0x50);
  EXPECT_EQ(GetVersionText(Unit), "5.21");
  EXPECT_EQ(GetCompressorCount(Unit), 4);
}

TEST_F(RouterUnits, AreAskedOnceMoreForBoardsThatTheyMayNotHaveFoundYet) {
  for (const int type : {0x50, 0x5F, 0x50}) {
    Hear(Unit, 0, type);
    Hear(Unit, 6, 0x40, "5.21");
    EXPECT_TRUE(IdentityQuestions(Unit).isEmpty()) << type;
    Elapse(60'000);
    EXPECT_EQ(IdentityQuestions(Unit), (QList<Frame>{{Unit, 2, 0x90}})) << type;
    Hear(Unit, 0, type);
    Elapse(60'000);
    EXPECT_TRUE(IdentityQuestions(Unit).isEmpty()) << type;
  }
  Hear(Other, 0, 0x5F);
  Elapse(60'000);
  EXPECT_TRUE(IdentityQuestions(Other).isEmpty());
}

TEST_F(RouterUnits, KeepNothingOfTheBoardBeforeWhenTheyTellAnotherTypeOrVersion) {
  for (const bool otherType : {true, false}) {
    Hear(Unit, 0, 0x50);
    Hear(Unit, 6, 0x40, "5.21");
    Hear(Unit, 6, 0x05, Filled(72, 0x11));
    Hear(Unit, 1, 0x84, Hex("3002030455"));
    Hear(Unit, 2, 0x66, Hex("D000"));
    UnitPresent[Unit] = true;
    ZoneReplyValues[Unit] = 9;
    QList<std::pair<Address, Identified>> identified;
    const auto connection =
        QObject::connect(&OnBus(), &BusEvents::UnitIdentified, [&](Address unit, Identified news) {
          identified.append({unit, news});
        });
    if (otherType) Hear(Unit, 0, 0x30);
    Hear(Unit, 6, 0x40, "6.01");
    EXPECT_EQ(identified.size(), otherType) << "its type may have changed too";
    if (!otherType) Hear(Unit, 0, 0x50);
    EXPECT_EQ(identified, (QList<std::pair<Address, Identified>>{{Unit, Identified::Replaced}}));
    EXPECT_EQ(GetDeviceType(Unit), otherType ? 0x30 : 0x50);
    EXPECT_EQ(GetVersionText(Unit), "6.01");
    EXPECT_FALSE(HasSentStatus(Unit));
    EXPECT_EQ(EquipmentConfigReply[Unit][1], 0);
    EXPECT_FALSE(GPBoardPresent[Unit]);
    EXPECT_TRUE(UnitPresent[Unit] && ZoneReplyValues[Unit] == 9) << "it hangs where the other one hung";
    QObject::disconnect(connection);
  }
}

// It goes off again before it has told all.
TEST_F(RouterUnits, ThatHaveBeenReplacedAreNotTakenForTheSameOnesAfterASilence) {
  QList<Identified> news;
  QObject listener;
  QObject::connect(&OnBus(), &BusEvents::UnitIdentified, &listener,
                   [&](Address, Identified each) { news << each; });
  Hear(Unit, 0, 0x50);
  for (const char* version : {"5.21", "6.01"}) Hear(Unit, 6, 0x40, version);
  UnitStatusTable[Unit][NoResponseRow] = MissedPollsOfSilent + 1;
  Elapse(60'000);
  Hear(Unit, 0, 0x50);
  Hear(Unit, 6, 0x40, "6.01");
  EXPECT_EQ(news, (QList<Identified>{Identified::FirstTime, Identified::Replaced}));
}

// On a poor line, some answers in a row get lost every few hours.
TEST_F(RouterUnits, SayWhoTheyAreAfterEachSilenceAndLoseTheirBlocksOnlyAfterALongOne) {
  const struct {
    int missedPolls, seconds;
    QStringList asked;
    bool keepsBlocks;
  } cases[] = {{MissedPollsOfSilent, 60, {}, true},
               {MissedPollsOfSilent + 1, 5, {"12 2/90", "12 6/c0"}, true},
               {MissedPollsOfSilent + 1, 60, {"12 2/90", "12 6/c0"}, false}};
  for (const auto& [missedPolls, seconds, asked, keepsBlocks] : cases) {
    Hear(Unit, 0, 0x50);
    Hear(Unit, 6, 0x40, "5.21");
    OrvaBlockReceived[Unit][5] = true;
    UnitStatusTable[Unit][NoResponseRow] = static_cast<quint8>(missedPolls);
    ClearQueues();
    Elapse(seconds * 1000);
    Hear(Unit, 6, 0x05, Filled(72, 0x11));
    EXPECT_EQ(Asked(), asked) << missedPolls << " polls in " << seconds << " s";
    EXPECT_EQ(OrvaBlockReceived[Unit][5], keepsBlocks);
  }
}

TEST_F(RouterUnits, OfOldSoftwareLeaveUnknownBytesEmpty) {
  struct {
    const char* version;
    int firstEmpty;
  } cases[] = {{"3.03", 34}, {"3.04", 35}, {"4.01", 72}};
  for (const auto& [version, firstEmpty] : cases) {
    Hear(Unit, 0, 0x30);
    Hear(Unit, 6, 0x40, version);
    Hear(Unit, 6, 0x05, Filled(72, 0x11));
    for (int byte = 30; byte < 72; ++byte) {
      const bool empty = byte >= firstEmpty && byte <= 59;
      EXPECT_EQ(GetUnitByte(Unit, byte), empty ? 0 : 0x11) << version << " byte " << byte;
    }
  }
}

TEST_F(RouterUnits, HaveAlarmsOfTheirOwn) {
  Hear(Other, 6, 0x05, StatusWith(30, 7));
  EXPECT_TRUE(UnitHasAlarm[Other]);
  EXPECT_FALSE(UnitHasAlarm[Unit]);
  EXPECT_EQ(CurrentAlarmCode[Other], 7);
  EXPECT_EQ(CurrentAlarmCode[Unit], 0);
  Hear(Other, 6, 0x05, StatusWith(30, 0).left(71));
  EXPECT_FALSE(UnitHasAlarm[Other]) << "the alarm counts, though a status of that size isn't stored";
  EXPECT_EQ(GetUnitByte(Other, 30), 7);

  for (int page = 2; page >= 0; --page) {
    Hear(Unit, 6, 0x22, char(page) + Filled(28, 10 + page));
    Hear(Other, 6, 0x22, char(page) + Filled(28, 99));
  }
  Hear(Unit, 6, 0x22, char(3) + Filled(28, 55));
  EXPECT_EQ(AlarmCodes[Unit][0], 12);
  EXPECT_EQ(AlarmCodes[Unit][28], 11);
  EXPECT_EQ(AlarmCodes[Unit][83], 10);
}

TEST_F(RouterUnits, ListTheirBoards) {
  Hear(Unit, 2, 0x66, Hex("F0"));
  EXPECT_FALSE(MGVBoardPresent[Unit]) << "the last byte closes the list";
  Hear(Unit, 2, 0x66, Hex("A0D0F0"));
  EXPECT_TRUE(VAVBoardPresent[Unit] && GPBoardPresent[Unit]);
  EXPECT_FALSE(MGVBoardPresent[Unit] || SiccavelBoardPresent[Unit] || VAVBoardPresent[Other]);
  Hear(Unit, 2, 0x66, Hex("3000"));
  EXPECT_TRUE(VAVBoardPresent[Unit]) << "a board once seen stays";
}

// A window asks one unit, and other units may be talking to somebody else at the same time.
TEST_F(RouterUnits, DoNotOverwriteTheAnswersOfEachOther) {
  const struct {
    int group, command;
    QByteArray data;
    std::function<int()> read;
  } cases[] = {
      {1, 0x0A, Hex("0102030405"), [] { return OutputTestReply[Unit][3]; }},
      {1, 0x84, Hex("3002030455"), [] { return EquipmentConfigReply[Unit][3]; }},
      {6, 0x31, Hex("E00203040506070809101112") + '\x13', [] { return EconomizerDetailReply[Unit][3]; }},
      {6, 0x61, Hex("FFFF01020304"), [] { return GPBoardReply[Unit][3]; }},
      {6, 0x96, Hex("01020304050607"), [] { return UnitReply150Table[Unit][3]; }},
      {6, 0x97, Hex("0A020304"), [] { return GetExpansionByte(Unit, 3); }},
  };
  for (const auto& row : cases) {
    Hear(Unit, row.group, row.command, row.data);
    Hear(Other, row.group, row.command, Filled(static_cast<int>(row.data.size()), 0x77));
    EXPECT_EQ(row.read(), 4) << row.group << "/" << row.command;
  }
  Hear(Unit, 6, 0x31, Filled(12, 0x66));
  EXPECT_EQ(EconomizerDetailReply[Unit][3], 4) << "the details have 13 bytes";
  Hear(Unit, 6, 0x31, Filled(13, 0x66));
  EXPECT_EQ(EconomizerDetailReply[Unit][3], 4) << "a bad one leaves the good one";
}

TEST_F(RouterUnits, AreAskedFurtherOnlyWhenWatched) {
  const QByteArray twoStageBlower = StatusWith(41, 0x80);
  const struct {
    const char* what;
    int group, command;
    QByteArray data;
    QStringList asked;
  } cases[] = {
      {"a two-stage blower", 6, 0x05, twoStageBlower, {"12 6/9e 30"}},
      {"board data wanted", 6, 0x62, {}, {"12 6/69 000078"}},
      {"any other status", 6, 0x05, StatusWith(41, 0x7F), {}},
  };
  for (const auto& row : cases) {
    for (const Address watched : {0, int{Other}, int{Unit}}) {
      WatchUnit(watched);
      Hear(Unit, row.group, row.command, row.data);
      EXPECT_EQ(Asked(), watched == Unit ? row.asked : QStringList()) << row.what << ", watched " << watched;
    }
  }
}

TEST_F(RouterUnits, AreAskedForTheirEconomizerInTurnWithTheirStatus) {
  BeginEconomizerLoop(Unit);
  EXPECT_EQ(Asked(), QStringList("12 6/85 be"));
  Hear(Unit, 0, 0x30);
  Hear(Unit, 6, 0x40, "3.03");
  Hear(Unit, 6, 0x05, Filled(72, 0));
  EXPECT_EQ(Asked(), QStringList("12 6/85 be"));
  Hear(Unit, 6, 0x31, Filled(13, 1));
  EXPECT_EQ(Asked(), QStringList("12 6/86"));
  Hear(Unit, 6, 0x00, Filled(30, 0));
  Hear(Unit, 6, 0x05, Filled(72, 0));
  EXPECT_EQ(Asked(), QStringList("12 6/85 be")) << "the newer question takes the place of the older one";
  Hear(Unit, 6, 0x05, Filled(72, 0));
  EndEconomizerLoop();
  SetPolling(false);
  Hear(Unit, 6, 0x31, Filled(13, 1));
  EXPECT_EQ(Asked(), QStringList()) << "the user went elsewhere meanwhile, and the last answer came late";
}
