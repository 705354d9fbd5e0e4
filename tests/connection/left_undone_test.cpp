// What is left undone on a device is named before the program ends. Here the program runs from its first
// window, since it is the network view that ends it when the link is lost.
#include <QApplication>
#include <QLineEdit>
#include <QMessageBox>
#include <QTimer>
#include <csignal>

#include "connection/start_window.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "platform/controls/grid.h"
#include "platform/program/end_request.h"
#include "platform/registry/settings.h"
#include "tests/output_tests/test_tab_support.h"

namespace {

const QString View = "frmZVNetwork", UploadWindow = "frmZVSaveParameters", LinkSetup = "frmZV_ZLORVASetup";
const QString Disconnected = "You have been disconnected. Please try again.";
const QString InTest = "These devices may still be in test:\n\nController 1\n\n";
const QString Unconverted = "The changed conversions could not be sent to controller 1.";
const QString Site = "1 TGx 5.21 mgv\n2 TGx 5.21 mgv\n3 THx 5.21 zones=2\n5 BC 2.00\n";
const QString AnotherMaster = "130 Master 1.00\n", ItsController = "176 Master 1.00\n";

class LeftUndone : public TestTab {
 protected:
  void Start(const QString& site = Site) {
    network = std::make_unique<SimulatedNetwork>(site);
    WriteSetting("SerialPorts/COM1", "/dev/null");
    (new StartWindow)->AskForConnection();
    Click("frmStartUp", "cmdDoneParameters");
    ASSERT_TRUE(WaitUntil([] { return FindWindow(View) != nullptr; }, 600'000));
    Elapse(120'000);
    emit Find<Grid>(View, "GridCtl").CellClicked(0, 0);
    Elapse(5000);
    network->ForgetHeard();
  }
  void Open(const QString& node, const QString& tab) {
    ClickNode(node);
    ClickTab(tab);
    Elapse(40'000);
  }
  void StartCompressor() {
    Open("Controller1", "test");
    Press("cmdOutputTest(14)");
    ASSERT_TRUE(Unit(1).status.Is(IsCompressor1On));
  }
  void ForceDamper() {
    Open("3Zone2", "test");
    Bar("hscDZSDamper").SetValue(50);
    Press("cmdDZSTest(2)");
    ASSERT_TRUE(Sensor(3, 98).IsForced());
  }
  void ChangeConversion() {
    Open("Controller1", "boards");
    Type(Find<QLineEdit>(Diagnostic, "txtGP1Conv(0)"), "1");
  }
  // Until unit 1 has all its blocks, and unit 2 some.
  void UploadToBoth() {
    Open("Controller1", "orva");
    Click(Diagnostic, "cmdORVA(4)");
    Click(UploadWindow, "cmdSelectall");
    Click(UploadWindow, "cmdOk");
    ASSERT_TRUE(WaitUntil([this] { return Commands(2).size() == 3; }, 120'000));
  }
  void Balance(int mode) {
    if (!FindWindow(LinkSetup)) Open("ZL3", "orva");
    Find<TabStrip>(LinkSetup, "tabZLORVASetup").Select(2);
    Elapse(20'000);
    Click(LinkSetup, QString("cmdAirBalancing(%1)").arg(mode));
  }

  // The ways to the end. Each box that is shown from now on must hold all its texts.
  using Boxes = QList<QStringList>;
  void ExpectAtEnd(
      const Boxes& boxes, const std::function<void()>& more = [] {}) {
    dialogs.asked.clear();
    ExpectProgramEnd([=, this] {
      const QStringList said = dialogs.AskedTexts();
      EXPECT_EQ(said.size(), boxes.size()) << said.join("\n---\n").toStdString();
      for (int box = 0; box < boxes.size(); ++box) {
        for (const QString& text : boxes[box])
          EXPECT_TRUE(said.value(box).contains(text)) << said.value(box).toStdString();
      }
      more();
    });
  }
  void LoseLink() {
    exitAt = Clock::Milliseconds();
    network->HangUp();
    Elapse(5000);
  }
  void Exit() {
    UnloadWindow(LinkSetup);
    dialogs.asked.removeIf([](const AskedQuestion& box) { return box.text.endsWith("Exit?"); });
    UnloadWindow(Diagnostic);
    exitAt = Clock::Milliseconds();
    Choose(View, "mnuExit");
  }
  void Signal() {
    OnEndRequested(&ShutDownUnattended);
    exitAt = Clock::Milliseconds();
    std::raise(SIGTERM);
    Elapse(1000);
  }
  qint64 SinceExit() const { return Clock::Milliseconds() - exitAt; }

  qint64 exitAt = 0;
};

// The site, and what else holds its bus.
class LeftUndoneOnAnyBus : public LeftUndone, public ::testing::WithParamInterface<const char*> {
 protected:
  void SetUp() override {
    const QString master = GetParam();
    Start(Site + (master == "Master" ? AnotherMaster : master == "Controller" ? ItsController : QString()));
  }
};
INSTANTIATE_TEST_SUITE_P(, LeftUndoneOnAnyBus, ::testing::Values("Alone", "Master", "Controller"),
                         [](const auto& bus) { return bus.param; });

TEST_P(LeftUndoneOnAnyBus, AnExitRightAfterATestIsQuietAndQuick) {
  Open("Controller5", "test");
  Press("cmdBCTest(0)");
  Open("Controller1", "test");
  ChooseThermostatTest();
  Press("optTestMGV(1)");
  Bar("hscrMGVTest").SetValue(60);
  Elapse(5000);
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 4000); });
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, AnEndInTheMiddleOfATestIsQuietToo) {
  StartCompressor();
  exitAt = Clock::Milliseconds();
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 5000); });
  UnloadWindow(View);
}

TEST_P(LeftUndoneOnAnyBus, AUnitThatFellSilentInItsTestIsNamedAtTheExit) {
  StartCompressor();
  network->Unplug(1);
  ExpectAtEnd({{InTest}}, [this] { EXPECT_LT(SinceExit(), 10'000); });
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, SoIsASensorWhoseDamperIsForced) {
  ForceDamper();
  Sensor(3, 98).dead = true;
  ExpectAtEnd({{"Comfort sensor 98 of controller 3"}}, [this] { EXPECT_LT(SinceExit(), 10'000); });
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, ASensorThatAnswersAfterItsReleaseIsNot) {
  ForceDamper();
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 4000); });
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, ASensorThatMissedItsReleaseGetsItWhenItIsBack) {
  ForceDamper();
  Sensor(3, 98).dead = true;
  UnloadWindow(Diagnostic);
  Elapse(60'000);
  Sensor(3, 98).dead = false;
  ExpectAtEnd({}, [this] { EXPECT_FALSE(Sensor(3, 98).IsForced()); });
  Exit();
}

TEST_F(LeftUndone, ADeadSensorThatWasOnlyLookedAtIsNotNamed) {
  Start();
  Open("3Zone2", "test");
  Sensor(3, 98).dead = true;
  ExpectAtEnd({});
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, DampersThatWereLeftAtMaximumAreNamed) {
  Balance(2);
  Elapse(15'000);
  ExpectAtEnd({{"Air balancing may still be in force: Controller 3."}});
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, DampersThatWereJustSetToNormalAreNot) {
  Balance(2);
  Balance(0);
  ExpectAtEnd({}, [] { EXPECT_EQ(ReadSetting("Balancing/NetworkFromLastPoll").toString(), ""); });
  Exit();
}

// Another master talks so often that the bus is seldom free.
TEST_F(LeftUndone, AfterNormalABusyBusDoesNotHoldUpTheExit) {
  Start(Site + ItsController);
  Balance(2);
  Elapse(15'000);
  Timer master(600, [this] { network->Say({2, 6, 134, 176}); });
  master.SetEnabled(true);
  Balance(0);
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 4000); });
  Exit();
}

TEST_F(LeftUndone, AZoneThatHasDiedNeitherHoldsUpTheExitNorIsItsUnitNamed) {
  Start("3 THx 5.21 zones=2,5\n" + ItsController);
  Balance(2);
  Elapse(15'000);
  Sensor(3, 98).dead = true;
  Balance(0);
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 6000); });
  Exit();
}

TEST_P(LeftUndoneOnAnyBus, DampersThatStayAtMaximumInSpiteOfNormalAreNamed) {
  Balance(2);
  Timer stubborn(100, [this] {
    Sensor(3, 98).SetMode(17);
    Unit(3)
        .zoneDevices.at(NetworkController)
        ->Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, {1, 2}});
  });
  stubborn.SetEnabled(true);
  Elapse(15'000);
  Balance(0);
  Elapse(60'000);
  ExpectAtEnd({{"Air balancing may still be in force: Controller 3."}},
              [this] { EXPECT_LT(SinceExit(), 5000); });
  Exit();
}

TEST_F(LeftUndone, AtTheExitALostAnswerIsAskedForAgain) {
  Start();
  StartCompressor();
  UnloadWindow(Diagnostic);
  network->faults.swallowed = 2;
  ExpectAtEnd({});
  Exit();
}

TEST_F(LeftUndone, AtTheExitAModeThatWasLostOnTheWireIsSentAgain) {
  Start();
  StartCompressor();
  network->Unplug(1);
  UnloadWindow(Diagnostic);
  network->Plug(1);
  ExpectAtEnd({}, [this] { EXPECT_EQ(ModeOf(1), ModeOf(2)); });
  Exit();
}

TEST_F(LeftUndone, AUnitThatWasFoundInTestAndStartsAnewIsNotWaitedFor) {
  Start();
  Unit(1).Answer({GroupSystemMode, RemoteTest, {}});
  Open("Controller1", "test");
  ExpectAtEnd({}, [this] {
    EXPECT_TRUE(Commands(1).contains("5/240"));
    EXPECT_LT(SinceExit(), 3000);
  });
  Exit();
}

TEST_F(LeftUndone, ASignalWaitsForNobody) {
  Start();
  StartCompressor();
  network->Unplug(1);
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 4000); });
  Signal();
}

TEST_F(LeftUndone, TheBoxReallyShowsAndASignalEndsIt) {
  Start();
  StartCompressor();
  network->Unplug(1);
  OnEndRequested(&ShutDownUnattended);
  { const ScriptedDialogs noMoreScript; }
  QString shown;
  QTimer reader;
  reader.callOnTimeout([&] {
    const auto* box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
    if (box && std::exchange(shown, box->text()).isEmpty()) std::raise(SIGTERM);
  });
  reader.start(10);
  ExpectProgramEnd([&] {
    EXPECT_TRUE(shown.startsWith(InTest));
    EXPECT_EQ(network->Heard().last().command, BusControl::ReleaseBus) << "the box doesn't keep the bus";
  });
  Exit();
}

TEST_F(LeftUndone, ASecondPCEndsItOnlyAfterTheBox) {
  Start();
  StartCompressor();
  ExpectAtEnd({{"Another PC"}, {InTest}});
  network->Say({5, 6, 0x86, OwnAddress});
  Elapse(5000);
}

TEST_F(LeftUndone, ASignalInMidUploadResetsOnlyTheUnitThatHasItAll) {
  Start();
  OrvaChanged[2] = true;  // by an upload before
  UploadToBoth();
  ExpectAtEnd({}, [this] {
    EXPECT_EQ(Commands(1).count("5/240"), 1);
    EXPECT_EQ(Commands(2).count("5/240"), 0);
  });
  Signal();
}

TEST_F(LeftUndone, NorIsAUnitResetWhoseUploadHasFailedBefore) {
  Start();
  UploadToBoth();
  network->Unplug(2);
  Elapse(30'000);
  network->Plug(2);
  ExpectAtEnd({}, [this] {
    EXPECT_EQ(Commands(1).count("5/240"), 1);
    EXPECT_EQ(Commands(2).count("5/240"), 0);
  });
  Signal();
}

TEST_F(LeftUndone, ASignalEndsTheQuestionsToAnOfflineUnit) {
  Start();
  StartCompressor();
  network->Unplug(1);
  Elapse(30'000);
  OnEndRequested(&ShutDownUnattended);
  Clock::After(2000, [this] {
    exitAt = Clock::Milliseconds();
    std::raise(SIGTERM);
  });
  ExpectAtEnd({}, [this] { EXPECT_LT(SinceExit(), 4000); });
  UnloadWindow(View);
}

TEST_F(LeftUndone, ASignalDoesNotResetAUnitThatIsLoadingItsDefaults) {
  Start();
  Open("Controller1", "orva");
  OrvaChanged[1] = true;  // by an upload before
  Choose(Diagnostic, "mnuFileAction(1)");
  Elapse(3000);
  ExpectAtEnd({}, [this] { EXPECT_EQ(Commands(1), QStringList{"4/76"}); });
  Signal();
}

TEST_F(LeftUndone, ALinkLostInMidUploadNamesWhoNeedsAResetAndWhoHasAPart) {
  Start();
  UploadToBoth();
  ExpectAtEnd({{Disconnected}, {"The connection was lost: Controller 02\n", "need a reset: Controller 1."}});
  LoseLink();
}

TEST_F(LeftUndone, ALinkLostAmongTheResetsNamesThoseThatAreLeft) {
  Start();
  Open("Controller1", "orva");
  OrvaChanged[1] = OrvaChanged[2] = OrvaChanged[3] = true;
  Timer cable(10, [this] {
    if (Commands(1).contains("5/240")) network->HangUp();
  });
  cable.SetEnabled(true);
  ExpectAtEnd({{Disconnected}, {"need a reset: Controller 2, Controller 3."}});
  ClickTab("status");
}

TEST_F(LeftUndone, AUnitThatWasOfflineAtItsResetIsAmongThem) {
  Start();
  Open("Controller1", "orva");
  OrvaChanged[1] = OrvaChanged[2] = OrvaChanged[3] = true;
  network->Unplug(1);
  Timer cable(10, [this] {
    if (Commands(2).contains("5/240")) network->HangUp();
  });
  cable.SetEnabled(true);
  ExpectAtEnd({{Disconnected}, {"need a reset: Controller 1, Controller 3."}});
  ClickTab("status");
}

TEST_F(LeftUndone, ResetsThatLeaveAtTheEndAreNotNamed) {
  Start();
  Open("Controller1", "orva");
  OrvaChanged[1] = OrvaChanged[2] = true;
  Clock::After(1, &ShutDownProgram);
  ExpectAtEnd({}, [this] { EXPECT_EQ(Commands(1) + Commands(2), (QStringList{"5/240", "5/240"})); });
  ClickTab("status");
}

TEST_F(LeftUndone, ABuildingControllerWhoseUploadLostTheLinkIsNamed) {
  Start();
  Open("Controller5", "status");
  Click(Diagnostic, "cmdBCSetup");
  Elapse(60'000);
  Choose("frmZV_BCConfigurations", "mnuUploadBCConfiguration");
  Elapse(5000);
  ExpectAtEnd({{Disconnected}, {"The connection was lost: Controller 05\nThe controller may hold a part"}});
  LoseLink();
}

TEST_F(LeftUndone, ALostLinkNamesAllInOneBox) {
  Start(Site + ItsController);
  Balance(2);
  Elapse(15'000);
  UnloadWindow(LinkSetup);
  StartCompressor();
  ExpectAtEnd({{Disconnected}, {InTest, "Air balancing may still be in force: Controller 3."}});
  LoseLink();
}

TEST_F(LeftUndone, ANormalThatIsLostWithTheLinkEndsNoBalancing) {
  Start(Site + ItsController);
  Balance(2);
  Elapse(15'000);
  Balance(0);
  ExpectAtEnd({{Disconnected}, {"Air balancing may still be in force: Controller 3."}});
  LoseLink();
}

TEST_F(LeftUndone, ConversionsThatAreLostWithTheLinkAreSaid) {
  Start();
  ChangeConversion();
  Type(Find<QLineEdit>(Diagnostic, "txtGP1Conv(3)"), "x");
  ExpectAtEnd({{Disconnected}, {Unconverted, "was not valid"}}, [this] { EXPECT_LT(SinceExit(), 5000); });
  LoseLink();
}

TEST_F(LeftUndone, SoAreThoseThatFindNoLinkAnyMore) {
  Start();
  ChangeConversion();
  network->HangUp();
  ExpectAtEnd({{Disconnected}, {Unconverted}});
  ClickTab("status");
  Elapse(5000);
}

TEST_F(LeftUndone, ConversionsForASilentUnitAreSaidAtOnceAndOnlyThen) {
  Start();
  for (const int silence : {100, 30'000}) {  // the polls notice only the longer one
    ChangeConversion();
    dialogs.asked.clear();
    network->Unplug(1);
    Elapse(silence);
    ClickTab("status");
    Elapse(1000);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList{Unconverted}) << silence;
    network->Plug(1);
    Elapse(20'000);
  }
  ExpectAtEnd({});
  Exit();
}

TEST_F(LeftUndone, ConversionsThatTheProgramsEndOvertakesAreSaid) {
  Start();
  ChangeConversion();
  Clock::After(100, &ShutDownProgram);
  ExpectAtEnd({{Unconverted}}, [this] { EXPECT_EQ(Commands(1), QStringList()); });
  ClickTab("status");
}

TEST_F(LeftUndone, NorDoesASignalSendThemToWhoeverHasTakenItsPlace) {
  Start();
  ChangeConversion();
  network->Replace("1 TGx 6.01 mgv");
  OnEndRequested(&ShutDownUnattended);
  Clock::After(100, [] { std::raise(SIGTERM); });
  ExpectAtEnd({}, [this] { EXPECT_EQ(Commands(1), QStringList()); });
  ClickTab("status");
  Elapse(60'000);
}

TEST_F(LeftUndone, ABusThatIsNeverFreeHoldsUpTheEndOnlyForAWhile) {
  Start(Site + AnotherMaster);
  ChangeConversion();
  Timer master(300, [this] { network->Say({2, 6, 134, 130}); });
  master.SetEnabled(true);
  exitAt = Clock::Milliseconds();
  ExpectAtEnd({{Unconverted}}, [this] { EXPECT_LT(SinceExit(), 35'000); });
  ShutDownProgram();
}

TEST_F(LeftUndone, AUnitThatIsBackJustInTimeHasItsConversions) {
  Start();
  ChangeConversion();
  network->Unplug(1);
  Elapse(30'000);
  network->Plug(1);
  ExpectAtEnd({}, [this] { EXPECT_EQ(Commands(1), QStringList{"6/104"}); });
  Exit();
}

}  // namespace
