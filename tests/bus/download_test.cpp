// How a window gets one answer after another from a device.
#include "bus/download.h"

#include "bus/line/send.h"
#include "tests/bus/bus_support.h"

class DownloadTest : public BusTest {
 protected:
  void SetUp() override {
    ConnectTo("5");
    Say(Answer(5, GroupStatusReply, 0x30));
    Say(Answer(5, GroupStatusRequest, StatusRequest::Version, "5.00"));
    answer = [](const Frame& question) -> std::optional<Frame> {
      if (question.command == StatusRequest::AskVersion)
        return Answer(5, GroupStatusRequest, StatusRequest::Version, "5.00");
      if (question.command == BusControl::AskIdentity) return Answer(5, GroupStatusReply, 0x30);
      if (question.group != GroupOrvaBlock) return std::nullopt;
      return Answer(question.receiver, GroupOrvaBlock2, OrvaBlock::BlockOfTGx,
                    QByteArray(1, char(question.command - OrvaBlock::AskBlock)) + QByteArray(28, 'x'));
    };
    QObject::connect(&download, &Download::Answered,
                     [this](const Frame&, const Frame& block) { blocks.append(block.data[0]); });
    QObject::connect(&download, &Download::Finished, [this] { ++finished; });
    QObject::connect(&download, &Download::TimedOut, [this] { ++timeouts; });
  }

  static Frame Block(int number) { return Question(5, GroupOrvaBlock, OrvaBlock::AskBlock + number); }

  Download download;
  QList<int> blocks;
  int finished = 0, timeouts = 0;
};

TEST_F(DownloadTest, AsksForOneBlockAfterTheOther) {
  download.Start({Block(4), Block(5), Block(6)});
  SendBusMessage(High, 5, GroupStatusRequest, StatusRequest::AskStatus);
  SendBusMessage(High, 5, GroupSystemMode, 0xD1);
  Elapse(10000);
  EXPECT_EQ(blocks, (QList<int>{4, 5, 6}));
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(download.IsRunning());
  EXPECT_EQ(TakeSent(), (QStringList{"5:04/14", "5:08/D1", "5:04/15", "5:04/16"}))
      << "each takes the place of the questions that wait, not of the commands";
}

TEST_F(DownloadTest, OnlyTheAnswerToItsQuestionCounts) {
  answer = [](const Frame&) { return std::nullopt; };
  download.Start({Block(4)});
  Say(Answer(6, GroupOrvaBlock, OrvaBlock::BlockOfTGx, QByteArray(29, 4)));
  Say(Answer(5, GroupOrvaBlock, OrvaBlock::BlockOfTGx, QByteArray(29, 5)));
  Say(Answer(5, GroupStatusRequest, StatusRequest::Status, QByteArray(72, 4)));
  const QByteArray block11(29, 11);
  Say(Answer(5, GroupOrvaBlock, OrvaBlock::BlockOfTGx, block11));
  EXPECT_TRUE(blocks.isEmpty());
  Say(Answer(5, GroupStatusRequest, StatusRequest::Version, "4.00"));
  Say(Answer(5, GroupOrvaBlock, OrvaBlock::BlockOfTGx, block11));
  EXPECT_EQ(blocks, QList<int>{11}) << "older controllers count from 7";
}

TEST_F(DownloadTest, ASilentDeviceIsToldAndCanBeAskedAgain) {
  const auto blockAnswer = std::exchange(answer, [](const Frame&) { return std::nullopt; });
  download.Start({Block(4), Block(5)});
  Elapse(60000);
  EXPECT_EQ(timeouts, 1);
  answer = blockAnswer;
  download.Repeat();
  Elapse(5000);
  EXPECT_EQ(blocks, (QList<int>{4, 5}));
}

TEST_F(DownloadTest, OnlyARefusalOfItsOwnQuestionIsOne) {
  int refusals = 0;
  QObject::connect(&download, &Download::Refused, [&] { ++refusals; });
  answer = [](const Frame&) { return std::nullopt; };
  const Frame notFound = Answer(5, GroupOrvaBlock, OrvaBlock::BlockNotFound);
  download.Start({Block(4)});
  Say(notFound);  // to a question before it, which still waits
  EXPECT_EQ(refusals, 0);
  Elapse(1000);
  Say({130, GroupOrvaBlock, OrvaBlock::BlockNotFound, 5});
  Say(Answer(6, GroupOrvaBlock, OrvaBlock::BlockNotFound));
  EXPECT_EQ(refusals, 0);
  Say(notFound);
  EXPECT_EQ(refusals, 1);
  EXPECT_TRUE(download.IsRunning()) << "it waits for Repeat or Skip";
}

TEST_F(DownloadTest, NothingMoreIsAskedOnceItIsDropped) {
  download.Start({Block(4), Block(5)});
  WaitUntil([this] { return !blocks.isEmpty(); }, 5000);
  download.Stop();
  Elapse(20000);
  EXPECT_EQ(TakeSent().filter("04/").size(), 1);
  EXPECT_EQ(timeouts + finished, 0);
}

TEST_F(DownloadTest, WhoClicksThroughUnitsWaitsOnlyForTheLastAnswer) {
  for (int block = 0; block < 8; ++block) download.Start({Block(block)});
  Elapse(1000);
  EXPECT_EQ(blocks, QList<int>{7});
}

TEST_F(DownloadTest, ZoneDevicesAreAskedThroughTheirUnit) {
  answer = [](const Frame& question) -> std::optional<Frame> {
    if (question.data != QByteArray::fromHex("B0C042")) return std::nullopt;
    return Answer(5, 0xC0, 0x71, QByteArray::fromHex("B0C04401"));
  };
  download.Start(
      {ThroughUnit(5, Question(NetworkController, GroupNetworkService, NetworkService::AskZoneLink))});
  Elapse(2000);
  EXPECT_EQ(finished, 1);
}
