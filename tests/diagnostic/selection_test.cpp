// Which device the diagnostic window shows, and what must go to that device and to no other.
#include <QTest>

#include "bus/line/connect.h"
#include "bus/line/send.h"
#include "bus/unit_commands.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "output_tests/giving_back.h"
#include "output_tests/own_settings.h"
#include "platform/controls/lists.h"
#include "tests/support/diagnostic_support.h"

namespace {

const QString Site =
    "1 TGx 5.01\n2 TCx 4.01 alarm=13\n3 THx 6.01 zones=1-4\n4 NTC 1.05\n5 BC 2.00\n6 TGx 2.99 mode=0\n"
    "7 TGx 5.01 sensor";
const QString ResetItem = "mnuAction(1)", DelaysItem = "mnuAction(2)";
constexpr int RemoteTestMode = 208;

}  // namespace

TEST_F(DiagnosticTest, OpensOnTheDeviceAndGivesTheBusBackWhenItCloses) {
  ConnectTo(Site);
  int closed = 0;
  OpenOn(2);
  QObject::connect(window.Get(), &Window::Unloaded, [&] { ++closed; });
  EXPECT_EQ(window.Get()->windowTitle(), "Zelvo - Plant2");
  EXPECT_EQ(Text("lblunitinfo(1)"), "2 Electric/Electric RTU");
  EXPECT_EQ(Text("lblmsg"), "Status data processing complete.");

  network->ForgetHeard();
  Elapse(60'000);
  EXPECT_GE(network->HeardBy(2).size(), 15) << "the device shown is asked all the time";
  EXPECT_LE(network->HeardBy(1).size(), 3) << "the others wait for it";

  Choose(Diagnostic, "mnuBackToNetworkUnits");
  EXPECT_EQ(closed, 1);
  network->ForgetHeard();
  Elapse(60'000);
  EXPECT_GE(network->HeardBy(1).size(), 5);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(DiagnosticTest, TreeListAndTabsLeadToTheSameScreen) {
  ConnectTo(Site);
  OpenOn(1);
  ClickNode("Controller5");
  EXPECT_EQ(ShownUnit(), 5);
  EXPECT_FALSE(IsShown(&Find(Diagnostic, "fraUnitStatus")));
  ClickNode("ZL3");
  EXPECT_EQ(Text("lblTitle(7)"), "Status is not available on this controller.");
  EXPECT_FALSE(Find<QAction>(Diagnostic, "mnuPrintScreen").isEnabled());
  EXPECT_FALSE(Find<QAction>(Diagnostic, ResetItem).isEnabled());
  ClickNode("3Zone2");
  EXPECT_EQ(Text("lblunitinfo(1)"), "3 Heat Pump RTU - CSZ2 - ");
  EXPECT_EQ(Text("lblunitinfo(3)"), "CSZ");
  ClickTab("errors");
  EXPECT_EQ(Text("lblmsg"), "Alarm is not available on this controller.");

  auto& list = Find<ListBox>(Diagnostic, "lstNetworkUnits");
  EXPECT_EQ(list.Line(1).left(8), "02 - VRX");
  list.setCurrentRow(1);
  Elapse(4000);
  EXPECT_EQ(Text("lblunitinfo(1)"), "2 Electric/Electric RTU");
  EXPECT_EQ(Text("lblError(4)"), "13");

  ClickNode("Network");
  EXPECT_EQ(Text("lblunitinfo(1)"), "2 Electric/Electric RTU") << "the network has no screen of its own";
}

TEST_F(DiagnosticTest, TheNextClickEndsWhatIsStillBeingAskedOfTheDeviceBefore) {
  ConnectTo(Site);
  OpenOn(5);
  network->ForgetHeard();
  ClickNode("Controller1");  // whose parameter blocks are asked for one by one
  Elapse(200);
  ClickNode("Controller2");
  Elapse(3000);
  EXPECT_EQ(Text("lblunitinfo(1)"), "2 Electric/Electric RTU");
  EXPECT_EQ(Text("lblmsg"), "Status data processing complete.");
  for (const Frame& frame : network->HeardBy(1)) EXPECT_NE(frame.command, UnitTest::AskEquipment);
}

TEST_F(DiagnosticTest, ACommandStaysWithItsDeviceWhateverIsClickedMeanwhile) {
  ConnectTo(Site);
  OpenOn(1);
  network->ForgetHeard();
  Clock::After(3000, [this] {
    EXPECT_FALSE(window.Get()->Unload());
    EXPECT_FALSE(Find(Diagnostic, "UnitInfo").isEnabled());
    ClickNode("Controller2");
  });
  Choose(Diagnostic, ResetItem);
  Elapse(2000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Can't Quit Yet!"});
  EXPECT_EQ(Commands(1), QStringList{"5/240"});
  EXPECT_EQ(Commands(2), QStringList());
  EXPECT_EQ(ShownUnit(), 2);
  EXPECT_TRUE(Find(Diagnostic, "UnitInfo").isEnabled());
  EXPECT_TRUE(window.Get()->Unload());
}

TEST_F(DiagnosticTest, AResetIsCompleteOnlyNineSecondsAfterItHasLeft) {
  ConnectTo(Site);
  OpenOn(1);
  const auto keepTheBusBusy = [] {
    for (int frame = 0; frame < 30; ++frame)
      SendBusMessage(High, 2, GroupUnitCommand, UnitCommand::ClearDelays);
  };
  keepTheBusBusy();
  qint64 leftAt = 0;
  int missedPolls = 0;
  Timer watch(10, [&] {
    missedPolls = std::max(missedPolls, GetNoResponseCount(1));
    if (!leftAt && !Commands(1).isEmpty()) leftAt = Clock::Milliseconds();
  });
  watch.SetEnabled(true);
  Choose(Diagnostic, ResetItem);
  EXPECT_EQ(Text("lblmsg"), "Resetting controllers complete.");
  EXPECT_NEAR(Clock::Milliseconds() - leftAt, 9000, 100);
  EXPECT_LE(missedPolls, 1) << "it misses them for a good reason";

  keepTheBusBusy();
  Clock::After(1000, &ClearQueues);
  Choose(Diagnostic, ResetItem);
  EXPECT_EQ(Text("lblmsg"), "The command could not be sent. Please try again.");
}

TEST_F(DiagnosticTest, ASensorIsResetByTheRoadOnWhichItIsAsked) {
  ConnectTo(Site);
  OpenOn(3, 2);
  network->ForgetHeard();
  EXPECT_FALSE(Find<QAction>(Diagnostic, DelaysItem).isEnabled());
  Choose(Diagnostic, ResetItem);
  ASSERT_EQ(Commands(3), QStringList{"192/112"});
  const Frame relayed = *std::find_if(network->Heard().begin(), network->Heard().end(),
                                      [](const Frame& frame) { return !IsQuestion(frame); });
  EXPECT_EQ(relayed.data, QByteArray("\x62\x05\xF0"));
  ClickNode("7Zone1");
  Choose(Diagnostic, ResetItem);
  EXPECT_EQ(Commands(103), QStringList{"5/240"}) << "the unit's own sensor";
  EXPECT_EQ(Commands(7), QStringList());
}

TEST_F(DiagnosticTest, TheListsKeysReachAllControllersOnceTheUserAgrees) {
  ConnectTo(Site);
  OpenOn(1);
  auto& list = Find<ListBox>(Diagnostic, "lstNetworkUnits");
  list.setFocus();
  dialogs.WillAnswer(Answer::No);
  QTest::keyClick(&list, Qt::Key_R, Qt::ControlModifier | Qt::AltModifier);
  Elapse(1000);
  EXPECT_EQ(Commands(2), QStringList());
  QTest::keyClick(&list, Qt::Key_R, Qt::ControlModifier | Qt::AltModifier);
  for (int unit = 1; unit <= 7; ++unit) EXPECT_EQ(Commands(unit), QStringList{"5/240"}) << unit;
  EXPECT_EQ(Text("lblmsg"), "Resetting controllers complete.");
}

TEST_F(DiagnosticTest, ClearingDelaysResetsNobodyAndWhoIsOfflineIsNamed) {
  ConnectTo(Site + "\n32 TGx 5.01");
  OpenOn(1);
  const auto press = [this](Qt::Key key) {
    auto& list = Find<ListBox>(Diagnostic, "lstNetworkUnits");
    list.setFocus();
    network->ForgetHeard();
    QTest::keyClick(&list, key, Qt::ControlModifier | Qt::AltModifier);
    return Text("lblmsg");
  };
  ResetController(1);  // it would miss a command now, and can't answer
  Elapse(1000);
  Clock::After(3000, [this] { EXPECT_EQ(Commands(1), QStringList()); });
  EXPECT_EQ(press(Qt::Key_C), "Clear delays on all controllers complete.");
  for (const int unit : {1, 2, 3, 4, 5, 6, 7, 32}) EXPECT_EQ(Commands(unit), QStringList{"5/128"}) << unit;

  network->Unplug(32);
  EXPECT_EQ(press(Qt::Key_C), "Controller 32 is offline. All others have answered.");
  network->Unplug(2);
  EXPECT_EQ(press(Qt::Key_R), "Controllers 2, 32 are offline. All others have answered.");
}

TEST_F(DiagnosticTest, AResetIsCompleteOnlyWhenTheDeviceIsHeardAgain) {
  ConnectTo(Site);
  OpenOn(1);
  const std::tuple<const char*, Address, const char*> devices[] = {
      {"Controller6", 6, "Controller 6 is offline."},
      {"7Zone1", 103, "The comfort sensor is offline."},
      {"3Zone2", 3, "The comfort sensor is offline."}};
  for (const auto& [node, receiver, offline] : devices) {
    ClickNode(node);
    network->Unplug(receiver);
    Clock::After(12'000, [this, slow = receiver] { network->Plug(slow); });
    Choose(Diagnostic, ResetItem);
    EXPECT_EQ(Text("lblmsg"), "Resetting controllers complete.") << node;
    Elapse(5000);
    network->Unplug(receiver);
    Choose(Diagnostic, ResetItem);
    EXPECT_EQ(Text("lblmsg"), offline);
  }
}

TEST_F(DiagnosticTest, LeavingPutsAUnitBackIntoTheModeBeforeItsTest) {
  ConnectTo(Site);
  OpenOn(1);
  const auto test = [] {
    NoteTestMode(1, RemoteTestMode, SendBusMessage(High, 1, GroupSystemMode, RemoteTestMode));
  };
  test();
  Elapse(5000);
  ASSERT_EQ(GetSystemModeCode(1), RemoteTestMode);
  network->ForgetHeard();
  Elapse(20'000);
  EXPECT_EQ(Commands(1), QStringList()) << "a unit that is being tested is left alone";
  EndAllTests();
  test();  // and tested again before it could say that the test is over
  window.Get()->Unload();
  EXPECT_EQ(Commands(1).filter("8/"), (QStringList{"8/209", "8/17", "8/208", "8/209", "8/17"}))
      << "the program may end now";
  Elapse(10'000);
  EXPECT_EQ(GetSystemModeCode(1), 17);
}

TEST_F(DiagnosticTest, AUnitLeftInTestByAnotherProgramIsResetOnce) {
  ConnectTo(Site);
  for (const Address unit : {2, 4}) {  // a rooftop controller and a thermostat control
    SCOPED_TRACE(unit);
    SendBusMessage(High, unit, GroupSystemMode, RemoteTestMode);
    WaitUntil([=] { return GetSystemModeCode(unit) == RemoteTestMode; }, 60'000);
    network->Unplug(unit);
    network->ForgetHeard();
    OpenOn(1);
    Elapse(60'000);
    EXPECT_EQ(Commands(unit), QStringList{"5/240"}) << "until it says again that it is in test";
    network->Plug(unit);
    Elapse(200'000);
    EXPECT_EQ(Commands(unit), (QStringList{"5/240", "5/240"}));
    EXPECT_NE(GetSystemModeCode(unit), RemoteTestMode);
    window.Get()->Unload();
  }
}

TEST_F(DiagnosticTest, AReplacedUnitIsAskedForWhatItHasAndShownAsSoonAsItHasToldThat) {
  const struct {
    const char *tab, *other, *said;
  } cases[] = {{"status", "1 NTC 1.05", "Status data processing complete."},
               {"boards", "1 TGx 6.01 gp", "GP Boards Detail."}};
  for (const auto& [tab, other, said] : cases) {
    ConnectTo("1 TGx 5.21 gp");
    OpenOn(1);
    ClickTab(tab);
    Elapse(10'000);
    Exchange(other);
    Elapse(30'000);
    EXPECT_EQ(Text("lblmsg"), said);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList()) << tab;
    window.Get()->Unload();
  }
}

// While another one is shown, the polls come round too seldom to miss it.
TEST_F(DiagnosticTest, AUnitThatIsChosenIsAskedOnceWhoItIs) {
  ConnectTo(Site);
  OpenOn(1);
  network->Replace("2 TGx 5.21");
  network->ForgetHeard();
  ClickNode("Controller2");
  Elapse(10'000);
  EXPECT_EQ(Text("lblunitinfo(1)") + ' ' + Text("lblunitinfo(4)"), "2 Gas/Electric RTU 5.21");
  ClickNode("Controller3");
  ClickNode("3Zone2");
  Elapse(60'000);
  for (const Frame& question : {Frame{3, 2, 0x90}, Frame{3, 6, 0xC0}})
    EXPECT_EQ(network->Heard().count(question), 1);

  network->Unplug(6);
  ClickNode("Controller6");
  Elapse(300'000);
  EXPECT_LE(network->Heard().count(Frame{6, 6, 0xC0}), 3) << "a dead one is only polled";
}

TEST_F(DiagnosticTest, ALostLineClosesTheWindowAlsoWhenItIsBusy) {
  SimulatedLink* line = nullptr;
  UseLinkForTests([&](const ConnectionChoice&) {
    auto link = std::make_unique<SimulatedLink>(*network);
    line = link.get();
    return link;
  });
  ConnectTo(Site);
  OpenOn(1);
  Clock::After(2000, [&] { line->Close(); });
  Choose(Diagnostic, ResetItem);
  EXPECT_EQ(window.Get(), nullptr);
  Elapse(10'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"You have been disconnected. Please try again."});
}
