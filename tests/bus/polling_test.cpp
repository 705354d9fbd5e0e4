// Whom the program asks for what, and in which order.
#include "bus/polling/polling.h"
#include "bus/economizer_loop.h"
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "tests/bus/bus_support.h"

class PollingTest : public BusTest {
 protected:
  QStringList FirstQuestions(int count) {
    WaitUntil([&] { return sent.size() >= count; }, 120000);
    return TakeSent().mid(0, count);
  }
};

TEST_F(PollingTest, AsksEachUnitForTypeVersionAndStatusAndDropsTheSilentOne) {
  units[5] = {};
  ConnectTo("5,9");
  EXPECT_EQ(FirstQuestions(6),
            (QStringList{"5:02/90", "9:02/90", "5:06/C0", "9:02/90", "5:06/86", "5:06/86"}));
  Elapse(2000);
  EXPECT_FALSE(IsPolled(9));
  EXPECT_FALSE(TakeSent().contains("9:02/90"));
  EXPECT_TRUE(UnitPresent[5]);
}

TEST_F(PollingTest, AsksEachKindOfUnitForWhatItUnderstands) {
  const struct {
    const char* what;
    Unit unit;
    QStringList questions;
  } cases[] = {
      {"an old controller", {0x50, "2.99"}, {"5:06/80", "5:06/80", "5:06/80"}},
      {"a newer one", {0x50, "3.00"}, {"5:06/86", "5:06/86", "5:06/86"}},
      {"one that lists its boards", {0x50, "4.01"}, {"5:06/86", "5:02/91", "5:06/86"}},
      {"a thermostat control", {96, "1.02"}, {"5:06/86", "5:06/86", "5:06/86"}},
  };
  for (const auto& each : cases) {
    units[5] = each.unit;
    ConnectTo("5");
    EXPECT_EQ(FirstQuestions(5).mid(2), each.questions) << each.what;
    Elapse(100);
  }
}

TEST_F(PollingTest, AsksForTheRecordsOfTheBoardsAndTriesThriceForTheirList) {
  units[5] = {0x50, "4.01", 0, 0, Hex("A0")};
  ConnectTo("5");
  EXPECT_EQ(FirstQuestions(8).mid(2),
            (QStringList{"5:06/86", "5:02/91", "5:06/86", "5:06/9F", "5:06/86", "5:06/9F"}));

  Elapse(100);
  answer = [units = answer](const Frame& question) {
    return question.command == 0x91 ? std::nullopt : units(question);
  };
  ConnectTo("5");
  EXPECT_EQ(FirstQuestions(30).filter("02/91").size(), 3);
}

TEST_F(PollingTest, WhatIsOverheardMakesNoUnitSkipItsQuestions) {
  units[5] = {0x50, "4.01"};
  ConnectTo("5");
  Elapse(2100);
  Say({130, 6, 0x05, 5, QByteArray(72, 0)});
  Say({130, 6, 0x40, 5, "4.01"});
  Say({130, 2, 0x66, 5, Hex("A000")});
  EXPECT_EQ(FirstQuestions(1), QStringList{"5:02/90"});
  Say({130, 6, 0x05, 5, QByteArray(72, 0)});
  const QStringList next = FirstQuestions(5);
  EXPECT_TRUE(next.contains("5:06/C0"));
  EXPECT_TRUE(next.contains("5:02/91"));
  EXPECT_TRUE(UnitPresent[5]);
}

TEST_F(PollingTest, AsksForTheZonesBehindAUnitByItsZoneConfiguration) {
  for (const auto& [config, question] : std::map<int, QString>{{0x40, "101:E0/86"},
                                                               {0xC0, "5:C0/70 B0 C0 C8 05"},
                                                               {0x23, "5:C0/70 B0 C0 C2 05"},
                                                               {0x80, "5:C0/70 B0 C0 C8 05"}}) {
    Elapse(100);
    units[5] = {0x50, "4.01", static_cast<quint8>(config)};
    ConnectTo("5");
    EXPECT_EQ(FirstQuestions(5).last(), question) << std::hex << config;
    EXPECT_EQ(FirstQuestions(6), (QStringList{question, question, question, "5:06/86", question, "5:06/86"}))
        << "from the fourth time on its status as well";
    EXPECT_TRUE(NetworkEstablished) << "a silent zone device doesn't hold up the search";
  }
}

TEST_F(PollingTest, PollsTheZonesOfAZoneLinkBlockByBlockBeforeItsUnit) {
  units[5] = {0x50, "4.01", 0x23};
  answer = [this, units = answer](const Frame& question) {
    if (question.data == Hex("B0C0C205")) {
      return std::optional(Answer(5, 0xC0, 0x71, Hex("B0C0C305") + QByteArray(31, 1)));
    }
    return units(question);
  };
  ConnectTo("5");
  FirstQuestions(5);
  const QStringList blocks{"5:C0/70 B0 C0 86 00", "5:C0/70 B0 C0 86 01"};
  EXPECT_EQ(FirstQuestions(5), blocks + blocks + QStringList{"5:06/86"});
  EXPECT_EQ(ZoneDeviceKind[5], 102);
}

TEST_F(PollingTest, FindsTheUnitsThatAnswerAndGivesUpOnlyBlocksInWhichNobodyDoes) {
  const struct {
    const char* what;
    bool ownList;
    QList<Address> there, deafAtFirst, found;
  } cases[] = {
      {"nobody", false, {}, {}, {}},
      {"an empty block", false, {5, 40, 63, 70}, {}, {5, 63, 70}},
      {"the first of a block is off", false, {33, 40, 65, 70}, {}, {33, 40, 65, 70}},
      {"the network's own list", true, {40, 70}, {}, {40, 70}},
      {"lost first answers", false, {5, 34, 40}, {5, 34, 40}, {5, 34, 40}},
      {"the only unit's lost first answer", true, {70}, {70}, {70}},
  };
  const auto sound = answer;
  for (const auto& each : cases) {
    units.clear();
    for (const Address unit : each.there) units[unit] = {};
    answer = [&sound, deaf = each.deafAtFirst](const Frame& question) mutable {
      return deaf.removeOne(question.receiver) ? std::nullopt : sound(question);
    };
    ConnectionChoice choice;
    choice.checkForNewControllers = !each.ownList;
    ConnectTo("5,32,33,34,40,63,64,65,70", choice);
    ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 300000)) << each.what;
    QList<Address> polled;
    for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
      if (IsPolled(unit)) polled.append(unit);
    }
    EXPECT_EQ(polled, each.found) << each.what;
    Disconnect();
    Elapse(100);
  }
}

TEST_F(PollingTest, ADamagedListIsReportedOnceAndPollsNobody) {
  PutFile("NetworkDatabase/Shop_Initial.dat", "5,1,2\n");
  ConnectionChoice choice;
  choice.networkName = "Shop";
  Connect(choice);
  Elapse(60000);
  EXPECT_TRUE(sent.isEmpty());
  EXPECT_EQ(dialogs.asked.size(), 1);
  PutFile("NetworkDatabase/Shop_Initial.dat", "1,5\n");
  Elapse(3000);
  EXPECT_EQ(TakeSent().value(0), "5:02/90") << "it is read again as long as nobody is polled";
}

TEST_F(PollingTest, TheLastAddressOfAStoredListIsPolled) {
  units[93] = {};
  ConnectTo("5,93");
  EXPECT_EQ(FirstQuestions(4), (QStringList{"5:02/90", "93:02/90", "5:02/90", "93:06/C0"}));
}

TEST_F(PollingTest, AStatusOfUnknownSizeDoesNotHoldUpTheSearch) {
  units[5] = {};
  answer = [units = answer](const Frame& question) {
    return question.command == 0x86 ? Answer(5, 6, 0x40, QByteArray(76, 1)) : units(question);
  };
  ConnectTo("5");
  NetworkControllerMaster = true;
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60'000));
}

TEST_F(PollingTest, AnUnknownKindOfDeviceIsReportedOnce) {
  units[5].type = 110;
  ConnectTo("5");
  Elapse(60000);
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked.first().title, "Invalid Software Evaluator Return");
}

TEST_F(PollingTest, PausesWhileTooManyPollsWait) {
  ConnectEstablished();
  for (int i = 0; i < 80; ++i) SendBusMessage(Low, 9, 3, 1);
  Elapse(1200);
  EXPECT_FALSE(IsPolling());
  Elapse(25 * 500);
  EXPECT_FALSE(IsPolling());
  Elapse(6 * 500);
  EXPECT_TRUE(IsPolling());
}

TEST_F(PollingTest, RestsUntilTheLastThatHoldsTheBusLetsGo) {
  ConnectTo("5");
  Elapse(10'000);
  {
    const BusyLock window(BusBusy);
    BeginEconomizerLoop(5);
    EndEconomizerLoop();
    TakeSent();
    Elapse(10'000);
    EXPECT_EQ(TakeSent(), QStringList());
  }
  Elapse(10'000);
  EXPECT_FALSE(TakeSent().isEmpty());
}
