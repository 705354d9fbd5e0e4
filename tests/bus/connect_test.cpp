// The roads into a connection and out of it, and what the user is told when one is closed.
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "bus/router/follow_up.h"
#include "bus/router/sensor_owner.h"
#include "core/orva_blocks.h"
#include "core/reply_times.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "platform/program/program_end.h"
#include "platform/timer.h"
#include "tests/bus/bus_support.h"

class ConnectTest : public BusTest {
 protected:
  ConnectTest() {
    QObject::connect(&OnBus(), &BusEvents::LinkFailed, &context, [this] { ++failures; });
    QObject::connect(&OnBus(), &BusEvents::NoUnitFound, &context, [this] { ++nobodyFound; });
    QObject::connect(&OnBus(), &BusEvents::LinkLost, &context, [this] { ++losses; });
    QObject::connect(&OnBus(), &BusEvents::ConnectProgress, &context, [this](int p) { progress.append(p); });
  }
  static ConnectionChoice Choice(ConnectionChoice::Target target) {
    ConnectionChoice choice;
    choice.target = target;
    choice.road = ConnectionChoice::Road::Serial;
    return choice;
  }

  QObject context;
  int failures = 0, nobodyFound = 0, losses = 0;
  QList<int> progress;
};

TEST_F(ConnectTest, ABusyTelephoneIsToldApartFromABrokenLine) {
  for (const auto& [status, advice] : std::map<QString, QString>{
           {"Busy", "Please try to call again later."}, {"No Carrier", "Please check your connection."}}) {
    refusal = status;
    Connect(Choice(ConnectionChoice::Target::Network));
    EXPECT_EQ(dialogs.asked.takeLast().text, status + '\n' + advice);
  }
  EXPECT_EQ(failures, 2);
  EXPECT_FALSE(LineIsOpen());
}

TEST_F(ConnectTest, ARefusedConverterEndsTheProgram) {
  refusal = "Connection refused";
  ExpectProgramEnd([this] {
    EXPECT_EQ(dialogs.AskedTexts(), QStringList{"TCP/IP Connection Error: The Korvel Network is occupied by "
                                                "another user. Connection refused."});
  });
  Connect({});
  FAIL() << "the program goes on";
}

TEST_F(ConnectTest, TheProgressGoesUpUntilEveryUnitIsComplete) {
  for (const Address unit : {1, 2, 3, 4}) units[unit] = {};
  ConnectTo("1,2,3,4");
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60000));
  EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
  EXPECT_TRUE(progress.contains(32)) << "one of four";
  EXPECT_EQ(progress.last(), 100);
}

TEST_F(ConnectTest, ANetworkWhereNobodyAnswersOpensEmpty) {
  ConnectTo("5,9");
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, 10000));
}

TEST_F(ConnectTest, TheLowestUnitThatAnswersIsTheSingleOne) {
  units[12] = units[7] = {};
  Connect(Choice(ConnectionChoice::Target::SingleUnit));
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60000));
  EXPECT_EQ(PolledUnitCount(), 1);
  EXPECT_TRUE(IsPolled(7));
  EXPECT_EQ(progress.mid(progress.size() - 3), (QList<int>{50, 75, 100}));
  EXPECT_EQ(TakeSent().filter("02/90"),
            (QStringList{"1:02/90", "2:02/90", "3:02/90", "4:02/90", "5:02/90", "6:02/90", "7:02/90"}));
}

TEST_F(ConnectTest, ANetworkIsPolledAtItsPaceAfterASingleUnitWhoseLineWasLost) {
  units[7] = {};
  Connect(Choice(ConnectionChoice::Target::SingleUnit));
  ASSERT_TRUE(WaitUntil([] { return IsPolled(7); }, 60000));
  link->state = Link::State::Closed;
  Elapse(1000);
  ASSERT_EQ(failures, 1);

  ConnectEstablished("7,8");
  SetPollInterval();  // as the network view does
  Elapse(60000);
  EXPECT_GT(TakeSent().filter("8:06/86").size(), 10);
}

TEST_F(ConnectTest, NoUnitAtAllIsSaidAndTheLineIsClosed) {
  Connect(Choice(ConnectionChoice::Target::SingleUnit));
  Elapse(30000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"No unit found. Please check your connection and try again."});
  EXPECT_EQ(nobodyFound, 1);
  EXPECT_FALSE(LineIsOpen());
  EXPECT_EQ(TakeSent().size(), 31);

  // A second try starts from the beginning.
  units[3] = {};
  Connect(Choice(ConnectionChoice::Target::SingleUnit));
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60000));
}

TEST_F(ConnectTest, FindsALoneComfortSensor) {
  answer = [](const Frame& question) {
    if (question.receiver != 99) return std::optional<Frame>();
    return std::optional(Answer(99, 0xE0, 0x14, QByteArray(176, 1)));
  };
  Connect(Choice(ConnectionChoice::Target::SingleSensor));
  Elapse(3000);
  EXPECT_TRUE(sent.isEmpty()) << "it listens first";
  Elapse(6000);
  EXPECT_EQ(TakeSent(), (QStringList{"97:E0/13", "98:E0/13", "99:E0/13", "99:06/C0", "99:E0/86"}));
  EXPECT_EQ(SingleSensorZone, 3);
  EXPECT_FALSE(IsPolling());
}

TEST_F(ConnectTest, ANetworkIsNoLoneComfortSensor) {
  Connect(Choice(ConnectionChoice::Target::SingleSensor));
  Say(Answer(5, 6, 5));
  Elapse(4000);
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_TRUE(dialogs.asked.first().text.contains("\"Korvel Network.\""));
  EXPECT_EQ(failures, 1);
  EXPECT_FALSE(LineIsOpen());
}

TEST_F(ConnectTest, ALostLinkIsSaidOnce) {
  ConnectEstablished();
  link->state = Link::State::Closed;
  emit link->Failed(10051, "Network unreachable");
  Elapse(60000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"You have been disconnected. Please try again."});
  EXPECT_EQ(losses, 1);
}

TEST_F(ConnectTest, ALinkLostDuringTheSearchLeadsBackToTheChoice) {
  ConnectTo("5,9");
  Elapse(2200);
  link->state = Link::State::Closed;
  Elapse(60000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"You have been disconnected. Please try again."});
  EXPECT_EQ(failures, 1);
  EXPECT_EQ(losses, 0);
  EXPECT_FALSE(NetworkEstablished);
}

TEST_F(ConnectTest, ASecondConnectionStartsAnew) {
  ConnectEstablished();
  OtherMasterActive = PollingPaused = true;
  ConnectEstablished("6");
  EXPECT_TRUE(IsPolled(6));
  EXPECT_FALSE(IsPolled(5));
  EXPECT_TRUE(IsPolling());
}

namespace {

// What is known of unit 5 and of its fifth zone.
std::vector<std::pair<const char*, bool>> Held() {
  return {
      {"type", GetDeviceType(5)},
      {"version", !GetStoredVersionText(5).trimmed().isEmpty()},
      {"status", HasSentStatus(5) && GetUnitByte(5, 30)},
      {"when it came", TimeOfReply(5, StoredReply::Status).has_value()},
      {"presence", UnitPresent[5]},
      {"boards", GetExpansionByte(5, 3)},
      {"Siccavel board", SiccavelBoardPresent[5]},
      {"VAV board", VAVBoardPresent[5]},
      {"GP board", GPBoardPresent[5]},
      {"MGV board", MGVBoardPresent[5]},
      {"conversions", GPBoardReply[5][3]},
      {"blower", BlowerDataReceived[5]},
      {"blower's speed", UnitReply150Table[5][3]},
      {"equipment", EquipmentConfigReply[5][3]},
      {"economizer", EconomizerDetailReply[5][3]},
      {"output test", OutputTestReply[5][3]},
      {"gas valve test", MGVTestAcknowledged[5]},
      {"alarm", UnitHasAlarm[5]},
      {"its code", CurrentAlarmCode[5]},
      {"its mark", DeviceAlarmFlag[5]},
      {"alarm history", AlarmCodes[5][3]},
      {"its times", !AlarmTimeStamps[5][3].isEmpty()},
      {"parameters", OrvaDeviceBlock[5][4][3]},
      {"that they came", OrvaBlockReceived[5][4]},
      {"a reset that is due", OrvaChanged[5]},
      {"building controller", AllBCBlocks[5][3][3]},
      {"zone link", ZoneLinkPresent[5]},
      {"whose it is", ZoneReplyValues[5]},
      {"its version", !ZoneSensorNames[5].isEmpty()},
      {"that versions came", ZoneDataFlags.Versions[5]},
      {"its parameters", ZoneDataFlags.ZL[5]},
      {"its clock", ZoneDataFlags.ZLTC[5]},
      {"zone", ZonePresent[5][4]},
      {"zones", ZonePolled[5]},
      {"zone's CO2", GetZoneCO2(5, 4)},
      {"zone's version", !ZoneNames[5][4].isEmpty()},
      {"zone's parameters", ZoneDataFlags.CS[5][4]},
      {"lone sensor", SingleSensorZone},
      {"question to its zone link", UnitOfZoneLink()},
  };
}

}  // namespace

// Else the other site's readings are shown, and its parameters written into a unit of this one.
TEST_F(ConnectTest, ASecondSiteHasNothingOfTheFirst) {
  units[5] = {0x50, "5.00", 0xC0, 0, Hex("30A0D0F000")};
  ConnectEstablished();
  SingleSensorZone = 5;
  WatchUnit(5);
  RememberZoneQuestion({.receiver = NetworkController, .command = NetworkService::AskZoneLink, .forUnit = 5});
  const auto say = [&](int group, int command, int size, char byte) {
    Say(Answer(5, group, command, QByteArray(size, byte)));
  };
  say(GroupStatusRequest, StatusRequest::Status, 72, 1);
  say(GroupStatusRequest, StatusRequest::BoardRecords, 12, 1);
  say(GroupStatusRequest, StatusRequest::BoardData, 12, 1);
  say(GroupStatusRequest, StatusRequest::BlowerData, 7, 1);
  say(GroupStatusRequest, StatusRequest::EconomizerDetail, 13, char(SoundEconomizerDetail));
  say(GroupStatusRequest, StatusRequest::AlarmPage, 29, 2);
  say(GroupUnitTest, UnitTest::Equipment, 5, 1);
  say(GroupUnitTest, UnitTest::OutputTest, 5, 1);
  say(GroupUnitTest, UnitTest::MGVTestAccepted, 1, 1);
  say(GroupOrvaBlock, OrvaBlock::BlockOfTHx, 29, 4);
  say(GroupOrvaBlock, OrvaBlock::BlockOfBC, 29, OldBlockNumbers + 3);
  Say(Answer(101, GroupZoneDevice, ZoneDevice::Parameters, QByteArray(40, 7)));
  Say(Answer(101, GroupZoneDevice, ZoneDevice::Status, QByteArray(20, 45)));
  Say(Answer(101, GroupStatusRequest, StatusRequest::Version, "1.05"));
  const auto sayBehind = [&](int command, const QByteArray& data) {
    const QByteArray inner =
        QByteArray() + char(NetworkController) + char(GroupNetworkService) + char(command);
    Say(Answer(5, GroupNetworkService, NetworkService::CmdForwardReply, inner + data));
  };
  sayBehind(NetworkService::Versions, QByteArray(96, '1'));
  sayBehind(NetworkService::ZonePresence, char(5) + QByteArray(31, 1));
  sayBehind(NetworkService::UnitList, QByteArray(32, char(5)));
  sayBehind(NetworkService::ZoneLink, QByteArray(40, 1));
  sayBehind(NetworkService::ZoneLinkClock, QByteArray(40, 1));
  DeviceAlarmFlag[5] = OrvaChanged[5] = true;
  AlarmTimeStamps[5][3] = "8:00 AM";
  for (const auto& [what, isHeld] : Held()) EXPECT_TRUE(isHeld) << what;

  units.clear();
  Connect(Choice(ConnectionChoice::Target::SingleUnit));
  Elapse(2000);
  say(GroupStatusRequest, StatusRequest::BoardDataWanted, 0, 0);
  Elapse(28000);
  EXPECT_EQ(nobodyFound, 1);
  EXPECT_EQ(TakeSent().filter("06/69"), QStringList()) << "nobody has opened the unit yet";
  for (const auto& [what, isHeld] : Held()) EXPECT_FALSE(isHeld) << what;
}

namespace {

// As the network view does.
class ViewThatEndsTheProgram : public Window {
 public:
  using Window::Window;

 protected:
  bool OnUnload() override {
    EXPECT_TRUE(ShutdownInProgress);
    ShutDownProgram();
    return true;
  }
};

}  // namespace

TEST_F(ConnectTest, TheEndOfTheProgramReleasesTheBusAndClosesTheWindowsOnce) {
  ConnectEstablished();
  auto* view = new ViewThatEndsTheProgram("frmZVNetwork");
  view->Present();
  const qint64 start = Clock::Milliseconds();
  Clock::After(200, [this] { Say(Announcement(130)); });  // who must not lend the bus to nobody
  ExpectProgramEnd([this, start] {
    EXPECT_EQ(TakeSent(), (QStringList{"192:02/5E", "192:02/5E", "192:02/5E"}));
    EXPECT_EQ(FindWindow("frmZVNetwork"), nullptr);
    EXPECT_EQ(Clock::Milliseconds() - start, 1000);
  });
  ShutDownProgram();
}

TEST_F(ConnectTest, AllCommandsLeaveBeforeTheEndHoweverManyTheyAre) {
  ConnectEstablished();
  for (Address unit = 1; unit <= 60; ++unit) SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::Reset);
  ExpectProgramEnd([this] {
    EXPECT_GE(sent.last().time - sent[sent.size() - 4].time, 500) << "room for the last one's answer";
    EXPECT_EQ(TakeSent().filter(":05/F0").size(), 60);
  });
  ShutDownProgram();
}

TEST_F(ConnectTest, NothingIsSentOrSaidOnceTheBusIsGivenBack) {
  ConnectionChoice choice;
  choice.target = ConnectionChoice::Target::SingleUnit;
  ConnectTo("5", choice);
  Elapse(5000);
  Clock::After(100, [] {
    SendIdentifyRequest(5);
    ShowMessage("Nobody is there to close this.");
  });
  ExpectProgramEnd([this] {
    EXPECT_EQ(TakeSent().last(), "192:02/5E");
    EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  });
  ShutDownProgram();
}

TEST_F(ConnectTest, ACommandThatWasSaidNotToBeSentNeverLeaves) {
  ConnectEstablished();
  Timer chatter(100, [this] {
    Say({5, GroupZoneDevice, ZoneDevice::AskStatus, 100});
  });  // leaves no quiet half second
  chatter.SetEnabled(true);
  const Receipt reset = SendBusMessage(High, 5, GroupUnitCommand, UnitCommand::Reset);
  EXPECT_FALSE(reset.WaitUntilLeft());
  EXPECT_TRUE(reset.Dropped());
  chatter.SetEnabled(false);
  Elapse(5000);
  EXPECT_FALSE(TakeSent().contains("5:05/F0"));
}
