// What waits in the queues when another master talks: questions are asked later, commands leave once.
#include <QRegularExpression>

#include "bus/download.h"
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "platform/timer.h"
#include "tests/bus/bus_support.h"
#include "tests/support/network.h"

namespace {

constexpr Address Master = 130;
const Frame MastersOwnPoll{9, GroupStatusRequest, StatusRequest::AskStatus, Master};

Frame Block(Address unit, int number) { return Question(unit, GroupOrvaBlock, OrvaBlock::AskBlock + number); }

}  // namespace

class DisplacedQuestions : public BusTest {
 protected:
  void SetUp() override { ConnectEstablished(); }

  void LendTheBus() {
    Say(Announcement(Master));
    Elapse(60);
    Say(Grant(Master));
    Elapse(4000);
  }
};

TEST_F(DisplacedQuestions, OfBothQueuesAreAskedOnceAfterTheGrantHoweverOftenTheyWereSent) {
  SendFrame(Low, Block(7, 2));
  for (int i = 0; i < 150; ++i) {
    SendFrame(High, Block(6, 1));
    Say(MastersOwnPoll);
    Elapse(100);
  }
  Elapse(3000);
  EXPECT_EQ(TakeSent(), QStringList());
  DropHighQuestions();
  LendTheBus();
  EXPECT_EQ(TakeSent().filter(":04/"), (QStringList{"6:04/11", "7:04/12"}));
}

TEST_F(DisplacedQuestions, AreAskedWhenTheMasterHasGoneWithoutAWord) {
  SendFrame(High, Block(6, 1));
  Say(MastersOwnPoll);
  Elapse(16000);
  EXPECT_EQ(TakeSent().value(0), "6:04/11");
}

TEST_F(DisplacedQuestions, KeepTheirPlaceAmongTheFramesForTheirDevice) {
  for (const char* reg : {"01", "02", "03"}) {
    SendBusMessage(High, 97, GroupZoneDevice, ZoneDevice::ChooseRegister, Hex(reg));
    SendBusMessage(High, 97, GroupZoneDevice, ZoneDevice::AskRegister);
    Say(MastersOwnPoll);
  }
  Elapse(4000);
  LendTheBus();
  EXPECT_EQ(TakeSent().filter("97:"),
            (QStringList{"97:E0/22 01", "97:E0/23", "97:E0/22 02", "97:E0/23", "97:E0/22 03", "97:E0/23"}));
}

TEST_F(DisplacedQuestions, AreAskedBehindTheCommandsAlsoWhenTheirUnitStartsAnew) {
  SendBusMessage(High, 6, GroupUnitCommand, UnitCommand::Reset);
  Elapse(1000);
  SendBusMessage(High, 6, GroupSystemMode, RemoteTest);
  SendFrame(High, Block(6, 1));
  SendFrame(High, Block(7, 1));
  Elapse(SecondsToStart * 1000 - 2000);
  EXPECT_EQ(TakeSent().filter(QRegularExpression("[67]:0[458]/")), (QStringList{"6:05/F0", "7:04/11"}));
  Elapse(3000);
  EXPECT_EQ(TakeSent().filter("6:"), (QStringList{"6:08/D0", "6:04/11"}));
}

TEST_F(DisplacedQuestions, NeverCrowdOutACommand) {
  SendBusMessage(High, 5, GroupUnitCommand, UnitCommand::Reset);
  for (int i = 0; i < 150; ++i) {
    SendFrame(High, Block(10 + i / 8, i % 8));
    Say(MastersOwnPoll);
  }
  Elapse(3000);
  EXPECT_EQ(TakeSent(), QStringList{"5:05/F0"});
}

TEST_F(DisplacedQuestions, ADownloadWaitsForTheBusButNotForEver) {
  Download download;
  bool timedOut = false;
  QObject::connect(&download, &Download::TimedOut, [&] { timedOut = true; });
  download.Start({Block(6, 1)});
  for (int second = 0; second < 45; ++second) {
    if (second == 25) {
      EXPECT_FALSE(timedOut);
    }
    Say(MastersOwnPoll);
    Elapse(1000);
  }
  EXPECT_TRUE(timedOut);
  download.Stop();
  LendTheBus();
  EXPECT_EQ(TakeSent().filter(":04/"), QStringList());
}

// On the simulated network, begun at ever another moment of the master's talk. Now and then the master also
// asks a unit of its own, and the tool's polls must rest until it lends the bus.
class BesideAMaster : public ToolTest, public testing::WithParamInterface<Address> {
 protected:
  void SetUp() override {
    PutOnTheLine(network);
    Connect({});
    ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 600000));
    QObject::connect(&network, &SimulatedNetwork::Said, &network, [this](const QByteArray& bytes) {
      FrameParser said;
      said.Append(bytes);
      if (const auto frame = said.Next(); frame && frame->sender == GetParam()) OnMaster(*frame);
    });
    mastersPolls.SetEnabled(true);
  }

  void OnMaster(const Frame& frame) {
    const auto isPoll = [](const Frame& heard) { return heard.group == GroupStatusRequest; };
    EXPECT_TRUE(lendsTheBus || std::ranges::none_of(network.Heard().mid(heardBefore), isPoll));
    lendsTheBus = frame.group == GroupBusControl && frame.command == BusControl::GrantBus;
    heardBefore = network.Heard().size();
  }

  void AtManyPhases(const std::function<void()>& attempt) {
    for (int phase = 0; phase < 5000 && !HasFailure(); phase += 37) {
      SCOPED_TRACE(phase);
      Elapse(phase);
      network.ForgetHeard();
      heardBefore = 0;
      attempt();
    }
  }

  int TimesHeard(const Frame& frame) const { return static_cast<int>(network.Heard().count(frame)); }

  SimulatedNetwork network{
      QString("%1 Master 1.02\n1 TGx 5.01 zones=1-4 mode=128\n2 TCx 5.01 sensor").arg(GetParam())};
  Timer mastersPolls{7000, [this] {
                       network.Say({9, GroupStatusRequest, StatusRequest::AskStatus, GetParam()});
                     }};
  bool lendsTheBus = true;
  qsizetype heardBefore = 0;
};

INSTANTIATE_TEST_SUITE_P(, BesideAMaster, testing::Values(Master, NetworkController));

TEST_P(BesideAMaster, ADownloadGetsAllItsAnswersAndACommandLeavesOnce) {
  const QList<Frame> questions{Block(1, 5), Block(1, 8), Block(1, 4)};
  const Frame command{2, GroupUnitCommand, UnitCommand::ClearDelays};
  Download download;
  QObject::connect(&download, &Download::TimedOut, [] { ADD_FAILURE() << "timed out"; });
  AtManyPhases([&] {
    download.Start(questions);
    SendFrame(High, command);
    EXPECT_TRUE(WaitUntil([&] { return !download.IsRunning(); }, 10000));
    for (const Frame& frame : questions + QList{command}) EXPECT_EQ(TimesHeard(frame), 1);
  });
}

TEST_P(BesideAMaster, BothSetsOfAZoneLinkAndOtherQuestionsAreAllAsked) {
  const auto toZoneLink = [](int command) {
    const Frame question = Question(NetworkController, GroupNetworkService, command);
    return GetParam() == NetworkController ? question : ThroughUnit(1, question);
  };
  const QList<Frame> sets{toZoneLink(NetworkService::AskZoneLink),
                          toZoneLink(NetworkService::AskZoneLinkClock)};
  const QList<Frame> questions{toZoneLink(NetworkService::AskZoneLinkData), Block(2, 5)};
  Download download;
  AtManyPhases([&] {
    for (const Frame& question : questions) SendFrame(High, question);
    download.Start(sets);
    EXPECT_TRUE(WaitUntil([&] { return !download.IsRunning(); }, 10000));
    for (const Frame& question : questions + sets) EXPECT_EQ(TimesHeard(question), 1);
  });
}
