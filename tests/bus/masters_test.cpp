// Who may talk: the announcement, the request, the grant and the release, and what other masters do to us.
#include "bus/line/bus_control.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "core/shared_state.h"
#include "tests/bus/bus_support.h"

namespace {

constexpr Address Master = 129;  // the lowest that stops our polls

}  // namespace

using MastersTest = BusTest;

TEST_F(MastersTest, TakesABusOnWhichNobodyTalks) {
  ConnectTo("5");
  Elapse(1900);
  EXPECT_FALSE(BusHeld);
  Elapse(200);
  EXPECT_TRUE(BusHeld);
  EXPECT_TRUE(IsPolling());
}

TEST_F(MastersTest, AsksTheMasterAndPollsOnlyOnceItHasTheBus) {
  ConnectTo("5");
  Elapse(1000);
  Say(Announcement(Master));
  Elapse(40);
  EXPECT_TRUE(sent.isEmpty());
  Elapse(10);
  EXPECT_EQ(TakeSent(), QStringList{"129:02/5F"});
  Elapse(5000);
  EXPECT_TRUE(sent.isEmpty()) << "the master hasn't answered";
  Say(Grant(131));
  EXPECT_FALSE(BusHeld) << "the grant of somebody else";
  Say(Grant(Master));
  EXPECT_TRUE(BusHeld);
  EXPECT_FALSE(WhatLineShows().canTakeBus);
  Elapse(2000);
  EXPECT_EQ(TakeSent().value(0), "5:02/90");
}

TEST_F(MastersTest, AsksANetworkControllerForItsUnitsFirst) {
  ConnectTo("5");
  Say(Announcement(NetworkController));
  Elapse(50);
  Say(Grant(NetworkController));
  EXPECT_FALSE(IsPolling());
  Elapse(600);
  EXPECT_EQ(TakeSent(), (QStringList{"176:02/5F", "176:C0/C8"}));
}

TEST_F(MastersTest, AsksANetworkControllerThatComesLateUntilItHasListedItsUnits) {
  const auto timesAsked = [this] {
    Say(Announcement(NetworkController));
    Elapse(60);
    Say(Grant(NetworkController));
    Elapse(3000);
    return TakeSent().count("176:C0/C8");
  };
  const Frame list = Answer(NetworkController, 0xC0, 0xC9, Hex("00 05 06"));
  units[5] = units[6] = {};
  ConnectTo("5,6,7,8,9");
  Elapse(2500);
  ASSERT_TRUE(IsPolling());
  EXPECT_EQ(timesAsked(), 1);
  EXPECT_EQ(timesAsked(), 0) << "once is enough while the search goes on";
  ASSERT_FALSE(NetworkEstablished);
  Say(list);
  EXPECT_EQ(ZoneReplyValues[6], 5);

  ConnectEstablished("5,6");
  EXPECT_EQ(timesAsked(), 1);
  EXPECT_EQ(timesAsked(), 1) << "its answer was lost";
  Say(list);
  EXPECT_EQ(ZoneReplyValues[6], 5);
  EXPECT_EQ(timesAsked(), 0);
}

TEST_F(MastersTest, AnotherMasterStopsThePollsUntilItLendsTheBus) {
  ConnectEstablished();
  SendBusMessage(High, 6, 6, 0x86);
  SendBusMessage(High, 5, 8, 0xD1);
  Say({9, 6, 0x86, Master});
  EXPECT_FALSE(IsPolling());
  Elapse(3000);
  EXPECT_EQ(TakeSent(), QStringList{"5:08/D1"}) << "the command still goes out, the question doesn't";

  Say(Announcement(Master));
  Elapse(60);
  Say(Grant(Master));
  Elapse(3000);
  EXPECT_EQ(TakeSent().mid(0, 2), (QStringList{"129:02/5F", "6:06/86"}));
  EXPECT_TRUE(IsPolling());
}

TEST_F(MastersTest, PollsAgainWhenTheOtherMasterHasGoneWithoutAWord) {
  ConnectEstablished();
  Say(Announcement(Master));
  Elapse(14000);
  EXPECT_FALSE(IsPolling());
  Say({Master, 6, 5, 9});  // a unit answers it
  for (int second = 0; second < 14; second += 2) {
    SendBusMessage(High, 5, 6, 0x86);  // as a window does, which gets its answers all the while
    Elapse(2000);
  }
  EXPECT_FALSE(IsPolling());
  Elapse(2000);
  EXPECT_TRUE(IsPolling());
}

TEST_F(MastersTest, TakesABusOnWhichSomebodyWasHeardOnlyOnce) {
  ConnectTo("5");
  Say(Answer(9, 6, 5));
  Elapse(10000);
  EXPECT_FALSE(BusHeld) << "a master may be about to announce itself";
  Elapse(10000);
  EXPECT_TRUE(BusHeld);
}

TEST_F(MastersTest, AWindowThatHoldsTheBusKeepsItWhenAMasterLendsIt) {
  ConnectEstablished();
  BusBusy.Hold();
  Say(Announcement(Master));
  Elapse(60);
  Say(Grant(Master));
  Elapse(3000);
  EXPECT_TRUE(BusBusy);
  EXPECT_EQ(TakeSent(), QStringList{"129:02/5F"});
}

TEST_F(MastersTest, ASecondPCEndsTheProgram) {
  ConnectEstablished();
  ExpectProgramEnd([this] {
    EXPECT_EQ(dialogs.AskedTexts(),
              QStringList{"Another PC is connected to the network. Connection refused."});
    EXPECT_EQ(link->state, Link::State::Closed);
  });
  Say({5, 6, 0x86, OwnAddress});
  FAIL() << "the program goes on";
}

TEST_F(MastersTest, GivesTheBusBackAndWaitsForTheMasterToSaySo) {
  ConnectTo("5");
  Say(Announcement(Master));
  Elapse(50);
  Say(Grant(Master));
  Elapse(10000);
  TakeSent();
  answer = [](const Frame& frame) {
    return frame.command == 0x5E ? std::optional(Grant(Master)) : std::nullopt;
  };
  const qint64 start = Clock::Milliseconds();
  GiveBusBack();
  EXPECT_EQ(Clock::Milliseconds() - start, 1020);
  EXPECT_EQ(TakeSent(), QStringList{"129:02/5E"});
  EXPECT_EQ(link->state, Link::State::Closed);
}

TEST_F(MastersTest, LeavesABusWithoutAMasterAtOnce) {
  ConnectEstablished();
  const qint64 start = Clock::Milliseconds();
  GiveBusBack();
  EXPECT_EQ(Clock::Milliseconds(), start);
  EXPECT_TRUE(sent.isEmpty());
}

TEST_F(MastersTest, RelinquishesTheBusByHandAndTakesItAgain) {
  ConnectEstablished();
  Say(Announcement(Master));
  Elapse(60);
  Say(Grant(Master));
  TakeSent();
  SendBusMessage(High, 5, 8, 0xD1);
  RelinquishBusControl();
  Elapse(1000);
  EXPECT_EQ(TakeSent(), QStringList{"129:02/5E"});
  Say(Grant(Master));
  EXPECT_FALSE(ReleasePending);
  EXPECT_FALSE(IsPolling()) << "this grant only confirms the release";
  EXPECT_TRUE(WhatLineShows().canTakeBus);
}
