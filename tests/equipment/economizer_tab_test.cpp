// The Economizer Detail tab on a network: what it asks, and that polling comes back.
#include "bus/line/send.h"
#include "core/orva_blocks.h"
#include "tests/support/diagnostic_support.h"

namespace {

const QString Complete = "Economizer detail data processing complete.";

class EconomizerTab : public DiagnosticTest {
 protected:
  void SetUp() override {
    ConnectTo(
        "1 TGx 6.01\n2 TCx 4.10\n3 TGx 2.99\n4 NTC 1.05\n5 BC 2.00\n6 TGx 5.21 no-economizer\n7 TGx 5.21");
  }
  void Open(Address unit) {
    OpenOn(unit);
    ClickTab("economizer");
    Elapse(3000);
    network->ForgetHeard();
  }
  qsizetype AskedForDetails(Address unit) {
    return std::ranges::count(network->HeardBy(unit), 0x85, &Frame::command);
  }
};

}  // namespace

TEST_F(EconomizerTab, ANewerUnitIsShownFromItsStatusWhilePollingGoesOn) {
  Open(1);
  EXPECT_EQ(Text("lblmsg"), Complete);
  EXPECT_EQ(Text("lblEconVersion"), "1.06");
  EXPECT_EQ(Text("lblEconTitle(11)"), "Exhaust Stg 1");
  Elapse(90'000);
  EXPECT_EQ(AskedForDetails(1), 0);
  EXPECT_FALSE(network->HeardBy(7).isEmpty());
}

TEST_F(EconomizerTab, ABlockThatWasNotYetFilledIsNoSettingAndIsAskedForAgain) {
  Open(1);
  OrvaDeviceBlock[1][ExhaustFanBlock] = {};
  Elapse(4000);
  EXPECT_EQ(Text("lblEconExhaustFan(0)"), "");
  ClickTab("economizer");
  Elapse(3000);
  EXPECT_NE(Text("lblEconExhaustFan(0)"), "");
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EconomizerTab, AUnitIsNotLateWhileAnotherMasterKeepsTheQuestionFromIt) {
  OpenOn(1);
  ForgetOrvaBlocks(1);
  ClickTab("economizer");
  for (int talk = 0; talk < 15; ++talk) {
    network->Say({7, GroupStatusRequest, StatusRequest::AskVersion, 130, {}});
    Elapse(1000);
  }
  EXPECT_EQ(Text("lblmsg"), "Please Wait. Processing economizer detail data.");
  ReleaseQuestions();
  Elapse(5000);
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EconomizerTab, AnOlderUnitHasTheBusUntilAnyWayOut) {
  const std::function<void()> waysOut[] = {
      [&] { ClickTab("status"); },       [&] { ClickNode("Controller1"); }, [&] { ClickNode("Controller4"); },
      [&] { ClickNode("Controller5"); }, [&] { ClickNode("Controller6"); }, [&] { ClickNode("2Zone1"); },
      [&] { window.Get()->Unload(); }};
  for (const auto& leave : waysOut) {
    SCOPED_TRACE(&leave - waysOut);
    const Address unit = (&leave - waysOut) % 2 ? 2 : 3;
    Open(unit);
    EXPECT_EQ(Text("lblmsg"), Complete);
    Elapse(20'000);
    EXPECT_GE(AskedForDetails(unit), 5);
    EXPECT_EQ(network->HeardBy(unit).size(), network->Heard().size());

    network->ForgetHeard();
    SendBusMessage(High, unit, GroupUnitCommand, UnitCommand::ClearDelays);
    leave();
    Elapse(90'000);
    EXPECT_EQ(Commands(unit).size(), 1);
    EXPECT_EQ(AskedForDetails(unit), 0);
    EXPECT_FALSE(network->HeardBy(7).isEmpty());
    UnloadWindow(Diagnostic);
  }
}

TEST_F(EconomizerTab, ASilentUnitShowsNothingOfAnotherAndIsAskedAgain) {
  Open(2);
  network->Unplug(3);
  ClickNode("Controller3");
  network->Say({OwnAddress, 6, 0x31, 2, QByteArray(13, '\xE0')});
  Elapse(11'000);
  EXPECT_EQ(Text("lblEconVersion") + Text("lblEconDamperPos"), "");
  EXPECT_EQ(Text("lblmsg"), "Error processing command. Please press the corresponding tab to retry.");
  EXPECT_EQ(window.Get()->cursor().shape(), Qt::ArrowCursor);
  network->Plug(3);
  Elapse(8000);
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EconomizerTab, EverySecondBadAnswerIsSaidAndTheGoodOneStays) {
  Open(2);
  network->Unplug(2);
  Elapse(1000);
  for (const int boxes : {0, 1, 1}) {
    network->Say({OwnAddress, 6, 0x31, 2, QByteArray(13, '\1')});
    Elapse(4000);
    EXPECT_EQ(dialogs.asked.size(), boxes);
    EXPECT_EQ(Text("lblEconVersion"), "1.06");
  }
}

TEST_F(EconomizerTab, SaysWhyAThermostatControlHasNone) {
  Open(4);
  EXPECT_TRUE(Text("lblTitle(7)").contains("For damper position. Please refer"));
  EXPECT_TRUE(Text("lblmsg").contains("For damper position, please refer"));
}
