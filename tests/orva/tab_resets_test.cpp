// Factory defaults, and the resets by which new parameters take effect when the tab is left.
#include <QTest>

#include "bus/line/send.h"
#include "core/unit_tables.h"
#include "platform/timer.h"
#include "tests/orva/tab_support.h"
#include "ui/device_panel.h"

namespace {

const QString Complete =
    "Loading factory defaults complete. The controller will reset when you exit the ORVA Parameters tab.";

class OrvaResetsTest : public OrvaTabTest {
 protected:
  void SetUp() override {
    ConnectTo("1 TGx 5.21\n2 TGx 5.21\n3 BC 2.00\n32 TGx 5.21");
    OpenTabOn(1);
  }
  void Flag(const QList<Address>& units) {
    for (const Address unit : units) OrvaChanged[unit] = true;
  }
  QList<int> AllResets() const { return {Resets(1), Resets(2), Resets(32)}; }
};

}  // namespace

TEST_F(OrvaResetsTest, AnotherDeviceResetsTheUnitLeftAndAnotherTabAllAlsoFromANotice) {
  Flag({1, 2, 32});
  EnterAgain();
  GoTo("Controller1");
  EXPECT_EQ(AllResets(), (QList<int>{0, 0, 0}));
  GoTo("Controller3");
  EXPECT_EQ(AllResets(), (QList<int>{1, 0, 0}));

  Clock::After(8000, [this] {
    EXPECT_EQ(Text("lblmsg"), "Resetting controllers to reflect ORVA parameter changes");
    EXPECT_FALSE(Find(Diagnostic, "mnuFileAction").isEnabled());
    EXPECT_FALSE(window.Get()->Unload());
  });
  ClickTab("status");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Can't Quit Yet!"});
  EXPECT_EQ(AllResets(), (QList<int>{1, 1, 1}));

  EnterAgain();
  const qint64 start = Clock::Milliseconds();
  ClickTab("status");
  EXPECT_LT(Clock::Milliseconds() - start, 500) << "nothing is left to do";
}

TEST_F(OrvaResetsTest, AUnitThatStartsAnewShowsItsParametersAsSoonAsItListens) {
  Flag({1});
  ForgetOrvaBlocks(1);
  GoTo("Controller2");
  ASSERT_EQ(Resets(1), 1);
  GoTo("Controller1");
  EXPECT_EQ(List().count(), ParametersInBlock);
  EXPECT_EQ(Text("lblmsg"), "Heating Block Parameters.");
}

TEST_F(OrvaResetsTest, ClosingResetsAll) {
  Flag({2, 32});
  EXPECT_TRUE(window.Get()->Unload());
  EXPECT_EQ(AllResets(), (QList<int>{0, 1, 1}));
}

TEST_F(OrvaResetsTest, TheEndOfTheProgramInTheMiddleResetsEachOnce) {
  Flag({1, 2, 32});
  Clock::After(1, &ShutDownProgram);
  ExpectProgramEnd([this] { EXPECT_EQ(AllResets(), (QList<int>{1, 1, 1})); });
  ClickTab("status");
  FAIL() << "the program goes on";
}

TEST_F(OrvaResetsTest, AResetThatDidNotLeaveKeepsItsFlag) {
  Flag({1, 2, 32});
  Timer hangUp(100, [&] {
    if (Resets(1) == 0) return;
    hangUp.SetEnabled(false);
    network->HangUp();
  });
  hangUp.SetEnabled(true);
  ClickTab("status");
  Elapse(5000);
  EXPECT_FALSE(OrvaChanged[1]);
  EXPECT_TRUE(OrvaChanged[32]);
}

TEST_F(OrvaResetsTest, FactoryDefaultsAreReadAnewSoThatNoOldByteGoesBack) {
  const Blocks factory = Held(1);
  Scramble(1);
  EnterAgain();
  dialogs.WillAnswer(Answer::No);
  Choose(Diagnostic, LoadDefaults);
  Elapse(2000);
  EXPECT_EQ(Commands(1), QStringList());

  Choose(Diagnostic, LoadDefaults);
  ASSERT_TRUE(WaitUntil([this] { return Commands(1).contains("4/76"); }, 5000));
  EXPECT_EQ(List().count(), 0);
  EXPECT_FALSE(Find(Diagnostic, "mnuFileAction").isEnabled());
  Elapse(20'000);
  EXPECT_EQ(LastMessage(), Complete);
  EXPECT_EQ(Commands(1), QStringList{"4/76"});
  Upload();
  EXPECT_EQ(Commands(1).size(), 9);
  EXPECT_EQ(Held(1), factory);
}

TEST_F(OrvaResetsTest, OnlyTheUnitThatWasToldEndsTheWaitForItsDefaults) {
  Choose(Diagnostic, LoadDefaults);
  ASSERT_TRUE(WaitUntil([this] { return Commands(1).contains("4/76"); }, 5000));
  network->Unplug(1);
  Elapse(5000);
  network->Say({OwnAddress, GroupOrvaBlock2, OrvaBlock::DefaultsLoaded, 2});
  Elapse(54'000);
  EXPECT_EQ(dialogs.asked.size(), 1) << "the question";
  Elapse(2000);
  EXPECT_TRUE(LastMessage().startsWith("Controller 1 has not confirmed"));
  EXPECT_TRUE(Find(Diagnostic, "mnuFileAction").isEnabled());
  Upload();
  EXPECT_EQ(Commands(1), QStringList{"4/76"}) << "the old blocks are gone";
}

TEST_F(OrvaResetsTest, ARefusalEndsTheWaitForTheDefaultsAndIsSaidOnce) {
  const std::pair<QMap<int, int>, QString> refusals[] = {
      {{{0x4C, 0x44}}, "Error in reading/writing the ORVA Block."},
      {{{0x4C, 0x46}, {0x4B, 0x46}}, "Command not found."},
      {{{0x4B, 0x46}}, "Command not found."}};
  for (const auto& [refused, said] : refusals) {
    network->At<Controller>(1)->refusedCommands = refused;
    dialogs.asked.clear();
    Choose(Diagnostic, LoadDefaults);
    Elapse(5000);
    EXPECT_TRUE(Find(Diagnostic, "mnuFileAction").isEnabled());
    Elapse(70'000);
    EXPECT_EQ(dialogs.asked.size(), 3) << "the question and two answers";
    EXPECT_EQ(dialogs.AskedTexts().count(said), 1);
    EXPECT_EQ(dialogs.AskedTexts().filter("Controller 1 has not confirmed").size(), 1);
    EnterAgain();
  }
  ClickTab("status");
  EXPECT_EQ(Resets(1), 0);
}

TEST_F(OrvaResetsTest, RefusedDefaultsLeaveTheResetThatAnUploadHasPromised) {
  Upload();
  network->faults.extraDelay = 1500;  // the next question is out by then
  network->At<Controller>(1)->refusedCommands = {{0x4C, 0x44}};
  Choose(Diagnostic, LoadDefaults);
  Elapse(20'000);
  ClickTab("status");
  EXPECT_EQ(Resets(1), 1);
}

TEST_F(OrvaResetsTest, DefaultsThatWaitedInVainForTheBusAreNotLoadedLater) {
  Choose(Diagnostic, LoadDefaults);
  const Frame load{1, GroupOrvaBlock, OrvaBlock::LoadFactoryDefaults, OwnAddress, {}};
  for (int waited = 0; waited < 5000 && !IsWaiting(High, load); waited += 10) Elapse(10);
  const auto talk = [this] { network->Say({2, GroupStatusRequest, StatusRequest::AskStatus, 130}); };
  talk();
  Timer master(300, talk);
  master.SetEnabled(true);
  Elapse(65'000);
  EXPECT_TRUE(LastMessage().startsWith("Controller 1 has not confirmed"));
  master.SetEnabled(false);
  Elapse(20'000);
  EXPECT_EQ(Commands(1), QStringList());
}

TEST_F(OrvaResetsTest, AUnitThatIsOfflineAtItsResetIsNamed) {
  const QString advice =
      " New parameters take effect only at a reset: use Reset Controller when contact is back.";
  Flag({1, 2, 32});
  network->Unplug(1);
  network->Unplug(32);
  GoTo("Controller2");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Controller 1 is offline." + advice});
  dialogs.asked.clear();
  QStringList said;
  QObject::connect(&Find<DevicePanel>(Diagnostic, "fraORVAParameter(0)"), &DevicePanel::Said,
                   [&](const QString& text) { said << text; });
  ClickTab("status");
  Elapse(100);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Controller 32 is offline." + advice});
  EXPECT_FALSE(said.contains("Resetting controllers complete."));
  EXPECT_EQ(AllResets(), (QList<int>{1, 1, 1}));
}

TEST_F(OrvaResetsTest, SeveralSilentUnitsDontAddUpTheirWaits) {
  Flag({1, 2, 32});
  for (const Address unit : {1, 2, 32}) network->Unplug(unit);
  const qint64 start = Clock::Milliseconds();
  ClickTab("status");
  EXPECT_LT(Clock::Milliseconds() - start, 30'000);
  Elapse(100);
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("Controllers 1, 2, 32 are offline."));
}

TEST_F(OrvaResetsTest, AnUploadRightAfterAllWereResetWaitsUntilTheUnitListens) {
  auto& list = Find<ListBox>(Diagnostic, "lstNetworkUnits");
  list.setFocus();
  // The row of resets breaks off, so nobody waits for the start of the first.
  Timer breakOff(10, [this] {
    if (Resets(1) == 0) return;
    RestartPump();
    ClearQueues();
  });
  breakOff.SetEnabled(true);
  QTest::keyClick(&list, Qt::Key_R, Qt::ControlModifier | Qt::AltModifier);
  breakOff.SetEnabled(false);
  ASSERT_EQ(AllResets(), (QList<int>{1, 0, 0}));
  UnitStatusTable[1][NoResponseRow] = 0;  // no poll has noticed
  const Blocks shown = Held(1);
  Scramble(1);
  Upload();
  EXPECT_EQ(Held(1), shown);
}

TEST_F(OrvaResetsTest, AUnitThatIsLeftWhileItLoadsItsDefaultsIsResetAfterThem) {
  Choose(Diagnostic, LoadDefaults);
  Clock::After(2500, [this] { EXPECT_EQ(Resets(1), 0); });
  GoTo("Controller2");
  EXPECT_EQ(Commands(1), (QStringList{"4/76", "5/240"}));
  EXPECT_EQ(Commands(2), QStringList());
  for (const Frame& frame : network->HeardBy(2)) EXPECT_NE(frame.command, OrvaBlock::AskDefaultsState);
  EXPECT_EQ(List().count(), ParametersInBlock);
}

TEST_F(OrvaResetsTest, NothingIsUploadedToAUnitThatTheActionMenuIsResetting) {
  const QWidget& upload = Find(Diagnostic, "cmdORVA(4)");
  Clock::After(3000, [&] { EXPECT_FALSE(upload.isEnabled()); });
  Choose(Diagnostic, "mnuAction(1)");
  EXPECT_EQ(Resets(1), 1);
  EXPECT_TRUE(upload.isEnabled());
}
