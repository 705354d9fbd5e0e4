// However a test ends, each device gets back what it had.
#include <QAbstractButton>
#include <QRandomGenerator>
#include <QRegularExpression>

#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "diagnostic/action_commands.h"
#include "output_tests/giving_back.h"
#include "output_tests/test_panel.h"
#include "platform/timer.h"
#include "tests/output_tests/test_tab_support.h"

class GivingBack : public TestTab {
 protected:
  GivingBack() {
    UseLinkForTests([this](const ConnectionChoice&) {
      auto link = std::make_unique<SimulatedLink>(*network);
      line = link.get();
      return link;
    });
    ConnectTo(TestSite);
    for (const Address unit : {8, 9}) Sensor(unit, OwnSensorAddress(unit)).status.Set(GetZoneStatusByte0, 1);
    Unit(1).status.Put(GetRHSetpoint.byte, 100);
    network->At<Controller>(5)->Answer({GroupBCTest, 1, Hex("074001")});
    Elapse(60'000);
    before = Promised();
  }

  QString Promised() {
    QString all;
    for (const Address address : network->Addresses()) {
      if (const auto* controller = network->At<BuildingController>(address))
        all += QString("\n%1: overrides ").arg(address) + controller->status.Bytes().mid(39, 3).toHex();
      const RooftopUnit* unit = network->At<RooftopUnit>(address);
      if (!unit) continue;
      all += QString("\n%1: mode %2, RH %3, valve %4")
                 .arg(address)
                 .arg(ModeOf(address))
                 .arg(unit->status.At(GetRHSetpoint.byte))
                 .arg(unit->boards.ForcedGasValve().value_or(-1));
      for (const auto& [sensor, device] : unit->zoneDevices) {
        if (sensor != NetworkController && Sensor(address, sensor).IsForced())
          all += QString(", %1 forced").arg(sensor);
      }
    }
    return all;
  }

  void ChangeEverythingOfUnit1() {
    OpenTest(1);
    ChooseThermostatTest();
    Press("optTestMGV(1)");
    Bar("hscrMGVTest").SetValue(60);
    Bar("hscrRHSetpointTest").SetValue(80);
    Elapse(9000);
    ASSERT_TRUE(Promised().contains("1: mode 128, RH 204, valve 60"));
  }

  // The frame leaves, and its receiver doesn't hear it.
  void LoseOnTheLine(const Frame& frame) {
    loss_ = std::make_unique<Timer>(1, [this, frame] {
      const bool waits = IsWaiting(High, frame), waited = std::exchange(waited_, waits);
      if (waits || !waited) return;
      loss_->SetEnabled(false);
      network->Unplug(frame.receiver);
      Clock::After(100, [this, frame] { network->Plug(frame.receiver); });
    });
    loss_->SetEnabled(true);
  }

  void UseAnyControl(QRandomGenerator& any) {
    const auto* panel = window.Get()->findChild<TestPanel*>();
    if (!panel) return;
    QList<QWidget*> controls =
        panel->findChildren<QWidget*>(QRegularExpression("^(cmd|opt|mnuTest$|[hv]sc)"));
    controls.removeIf([](QWidget* control) { return !control->isVisible() || !control->isEnabled(); });
    if (controls.isEmpty()) return;
    QWidget* control = controls[any.bounded(controls.size())];
    if (auto* bar = qobject_cast<ScrollBar*>(control)) {
      bar->SetValue(any.bounded(bar->Minimum(), bar->Maximum() + 1));
    } else if (control->objectName() == "mnuTest") {
      Choose(Diagnostic, any.bounded(3) ? "mnuTest(2)" : "mnuTest(1)");
    } else {
      static_cast<QAbstractButton*>(control)->click();
    }
  }

  SimulatedLink* line = nullptr;
  QString before;

 private:
  std::unique_ptr<Timer> loss_;
  bool waited_ = false;  // the frame that is to be lost
};

TEST_F(GivingBack, TheProgramEndsOnlyAfterItAlsoBehindManyClicks) {
  ChangeEverythingOfUnit1();
  for (int i = 0; i < 30; ++i) {
    for (const char* button : {"cmdThermostatTest(5)", "cmdThermostatTest(7)"}) Click(Diagnostic, button);
  }
  const qint64 askedAt = Clock::Milliseconds();
  ExpectProgramEnd([=, this] {
    EXPECT_EQ(Promised(), before);
    EXPECT_EQ(network->Heard().last().command, BusControl::ReleaseBus);
    EXPECT_LT(Clock::Milliseconds() - askedAt, 6000);
  });
  ShutDownProgram();
}

TEST_F(GivingBack, AllLeavesAlsoWhenTheDisplayHasGone) {
  ChangeEverythingOfUnit1();
  network->ForgetHeard();
  EndAllTests();
  SendCommandsWithoutEvents();
  SetPump(false);
  Elapse(100);
  EXPECT_EQ(Told(1), (QStringList{"1/7 64", "1/247 ff", "1/7 64", "1/247 ff", "8/209", "8/17"}));
}

TEST_F(GivingBack, AQuickReturnDoesNotTakeTheTestsValuesForTheUnitsOwn) {
  ChangeEverythingOfUnit1();
  network->faults.swallowed = 8;
  ClickTab("test");
  Elapse(20'000);
  window.Get()->Unload();
  Elapse(1000);
  EXPECT_EQ(Promised(), before);
}

TEST_F(GivingBack, AReplacedUnitGetsNothingOfTheOneBeforeAndIsNotTestedUnasked) {
  ChangeEverythingOfUnit1();
  Exchange("1 TCx 5.21");
  network->ForgetHeard();
  Elapse(60'000);
  EXPECT_EQ(Text("lblmsg"), "The controller has been replaced. Click on the tab to test the new one.");
  window.Get()->Unload();
  Elapse(30'000);
  EXPECT_EQ(Told(1), QStringList());
  EXPECT_EQ(dialogs.asked.size(), 0);
}

TEST_F(GivingBack, WhoeverTookAUnitsPlaceMeanwhileGetsNothingOfItsTest) {
  for (const Address unit : {1, 5}) {
    for (const char* master : {"", "130 Master 1.02", "176 Master 1.02"}) {
      ConnectTo(QString("1 TGx 5.21\n5 BC 2.00\n") + master);
      Unit(1).status.Put(GetRHSetpoint.byte, 100);
      network->At<Controller>(5)->Answer({GroupBCTest, 1, Hex("074001")});
      Elapse(60'000);
      OpenTest(unit);
      if (unit == 5) Press("cmdBCTest(1)");
      network->Unplug(unit);
      ClickTab("status");
      Elapse(300'000);
      network->Replace(unit == 1 ? "1 TGx 6.01" : "5 BC 2.10");
      if (unit == 5) network->At<Controller>(5)->Answer({GroupBCTest, 1, Hex("000200")});  // by itself
      network->Plug(unit);
      network->ForgetHeard();
      Elapse(60'000);
      EXPECT_EQ(Told(unit), QStringList()) << unit << ' ' << master;
      window.Get()->Unload();
    }
  }
}

TEST_F(GivingBack, AUnitThatWasAwayAsItsTestEndedHasAllBackWhenItReturns) {
  ChangeEverythingOfUnit1();
  network->Unplug(1);
  Elapse(30'000);
  ClickTab("status");
  network->Plug(1);
  Elapse(60'000);
  EXPECT_EQ(Promised(), before);
}

// The tab was clicked once more, and its question who the unit is taken back.
TEST_F(GivingBack, SoHasOneThatReturnsAsTheProgramEnds) {
  ChangeEverythingOfUnit1();
  network->Unplug(1);
  ClickTab("test");
  Elapse(2000);
  Clock::After(5000, [this] { network->Plug(1); });
  ExpectProgramEnd([this] {
    EXPECT_EQ(Promised(), before);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  });
  ShutDownProgram();
}

// Whether it was noticed or not, and however soon the window closes.
TEST_F(GivingBack, ANewBoardThatIsTestedAtOnceIsNotLeftInTest) {
  for (const bool noticed : {true, false}) {
    for (int closing = 1000; closing < 12'000; closing += 1000) {
      ConnectTo("1 TGx 5.21 mode=0\n2 TGx 5.21 mode=0");
      OpenOn(noticed ? 2 : 1);
      ClickTab("test");
      if (noticed) network->Unplug(2);
      Elapse(300'000);
      network->Replace("2 TGx 6.01 mode=0");
      network->Plug(2);
      if (noticed) {
        ASSERT_TRUE(WaitUntil([] { return !IsOffline(2); }, 30'000));
        ClickTab("test");
      } else {
        network->ForgetHeard();
        ClickNode("Controller2");
      }
      Elapse(closing);
      if (!noticed) {
        EXPECT_EQ(Commands(2), QStringList()) << "nobody has asked for its test";
      }
      window.Get()->Unload();
      Elapse(60'000);
      EXPECT_EQ(ModeOf(2), LocalThermostat) << noticed << ' ' << closing;
    }
  }
}

TEST_F(GivingBack, NobodyWaitsForAUnitThatWasReplacedOnItsWayIntoTheTest) {
  ConnectTo(TestSite);
  OpenOn(2);
  network->Unplug(2);
  ClickTab("test");
  Elapse(60'000);
  EXPECT_EQ(window.Get()->cursor().shape(), Qt::WaitCursor);
  network->Replace("2 TGx 6.01");
  network->Plug(2);
  Elapse(30'000);
  EXPECT_EQ(window.Get()->cursor().shape(), Qt::ArrowCursor);
}

TEST_F(GivingBack, ALaterTestGivesBackWhatTheUnitHasThen) {
  OpenTest(2);
  ClickTab("status");
  Elapse(20'000);
  Unit(2).Answer({GroupSystemMode, LocalThermostat, {}});
  ClickTab("test");
  Elapse(10'000);
  ClickTab("status");
  Elapse(1000);
  EXPECT_EQ(ModeOf(2), LocalThermostat);
}

TEST_F(GivingBack, TheStatusOfTheEntryEndsTheOldRecord) {
  OpenTest(2);
  ClickNode("Controller5");
  Elapse(2000);
  network->Unplug(2);  // as on a large site, where no poll comes round
  Elapse(60'000);
  network->Plug(2);
  Unit(2).Answer({GroupSystemMode, LocalThermostat, {}});
  ClickNode("Controller2");
  Elapse(10'000);
  ClickTab("status");
  Elapse(1000);
  EXPECT_EQ(ModeOf(2), LocalThermostat);
}

TEST_F(GivingBack, AllComesBackAlsoWhenOneFrameIsLostOnTheWire) {
  const Frame mode{1, GroupSystemMode, ZoneSensor};
  for (const Frame& lost : {Frame{1, GroupUnitTest, 0x07, OwnAddress, Hex("64")},
                            Frame{1, GroupSystemMode, RemoteStandby}, mode}) {
    SCOPED_TRACE(lost.command);
    ChangeEverythingOfUnit1();
    network->ForgetHeard();
    LoseOnTheLine(lost);
    ClickNode("Controller6");
    Elapse(45'000);
    EXPECT_EQ(Promised(), before);
    EXPECT_EQ(Commands(1).count("8/209"), lost == mode ? 2 : 1) << "a unit that runs again isn't stopped";
    window.Get()->Unload();
    Elapse(20'000);
  }
}

TEST_F(GivingBack, ASensorIsReleasedAlsoWhenAFrameIsLost) {
  for (const int lost : {0, 1}) {  // for its box, for its damper
    OpenTest(9, 1);
    Press("cmdDZSTest(0)");
    Press("cmdDZSTest(2)");
    network->ForgetHeard();
    Timer wire(1, [&] { Commands(9).size() == lost + 1 ? network->Unplug(9) : network->Plug(9); });
    wire.SetEnabled(true);
    ClickNode("Controller6");
    Elapse(20'000);
    EXPECT_EQ(Promised(), before) << lost;
    window.Get()->Unload();
  }
}

TEST_F(GivingBack, AnAnswerFromBeforeTheEndBringsNoSecondOne) {
  OpenTest(4);
  const auto inTest = Unit(4).Answer({GroupStatusRequest, StatusRequest::AskStatus, {}});
  Clock::After(700, [=, this] {
    network->Say({OwnAddress, inTest->group, inTest->command, 4, inTest->data});
  });
  ClickTab("status");
  Elapse(30'000);
  EXPECT_EQ(Commands(4), (QStringList{"8/209", "8/208", "8/209", "8/17"}));
}

TEST_F(GivingBack, LostOverridesAreSentAgainButNotForEver) {
  OpenTest(5);
  Press("cmdBCTest(7)");
  network->Unplug(5);
  ClickTab("status");
  Elapse(1000);
  network->Plug(5);
  Elapse(45'000);
  EXPECT_EQ(Promised(), before);

  ClickTab("test");
  Elapse(5000);
  Press("cmdBCTest(7)");
  network->ForgetHeard();
  Timer stubborn(5, [this] { network->At<Controller>(5)->Answer({GroupBCTest, 1, Hex("00ff00")}); });
  stubborn.SetEnabled(true);
  ClickTab("status");
  Elapse(150'000);
  EXPECT_EQ(Commands(5).size(), 3);
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_TRUE(dialogs.asked[0].text.startsWith("These devices may still be in test:\n\nController 5\n\n"));
}

// Some units don't say so at all. That alone names nobody.
TEST_F(GivingBack, AGasValveIsReleasedAFewTimesAtMost) {
  for (const int unheard : {2, 100}) {
    SCOPED_TRACE(unheard);
    ChangeEverythingOfUnit1();
    network->ForgetHeard();
    qsizetype releases = 0;
    Timer wire(1, [&] {
      const qsizetype now = Told(1).count("1/247 ff");
      if (std::exchange(releases, now) != now && now <= unheard) network->faults.damaged = 1;
    });
    wire.SetEnabled(true);
    ClickTab("status");
    Elapse(120'000);
    EXPECT_EQ(releases, 3);
    EXPECT_EQ(Commands(1).count("8/209"), 1) << "a unit that runs again isn't stopped";
    EXPECT_EQ(dialogs.AskedTexts(), QStringList());
    window.Get()->Unload();
  }
}

TEST_F(GivingBack, AUnitThatHadItsModeBackMayBeSentIntoStandby) {
  OpenTest(2);
  ClickTab("status");
  Elapse(2000);
  SendHibernateCommand(2, true);
  Elapse(30'000);
  EXPECT_EQ(ModeOf(2), RemoteStandby);
}

TEST_F(GivingBack, AModeThatTheUserOrTheMasterGaveDuringTheTestStays) {
  const auto master = [this](int mode) { Unit(2).Answer({GroupSystemMode, mode, {}}); };
  const struct {
    const char* name;
    std::function<void()> change;
    int seenFor, mode, modeBefore = ZoneSensor;
  } cases[] = {
      {"hibernated, and left at once", [] { SwitchHibernation(2, true); }, 0, RemoteStandby},
      {"hibernated, and seen", [] { SwitchHibernation(2, true); }, 10'000, RemoteStandby},
      {"taken by its master", [&] { master(RemoteDemandWithBackup); }, 10'000, RemoteDemandWithBackup},
      {"taken without backup", [&] { master(RemoteDemand); }, 10'000, RemoteDemand},
      {"no longer hibernated", [] { SwitchHibernation(2, false); }, 0, ZoneSensor, RemoteStandby},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    master(each.modeBefore);
    Elapse(20'000);
    OpenTest(2);
    network->ForgetHeard();
    each.change();
    Elapse(each.seenFor);
    ClickTab("status");
    Elapse(30'000);
    EXPECT_EQ(ModeOf(2), each.mode);
    EXPECT_EQ(Commands(2).filter("8/"), QStringList());
    ClickTab("test");  // now this is the mode that it gets back
    Elapse(12'000);
    ASSERT_EQ(ModeOf(2), RemoteTest);
    window.Get()->Unload();
    Elapse(20'000);
    EXPECT_EQ(ModeOf(2), each.mode);
  }
  EXPECT_EQ(dialogs.AskedTexts().filter("may still be in test"), QStringList());
}

TEST_F(GivingBack, HibernationOutlastsALostCommandAndTheOtherTest) {
  for (const bool lost : {true, false}) {
    SCOPED_TRACE(lost);
    OpenTest(2);
    ChooseThermostatTest();
    if (lost) network->Unplug(2);
    SwitchHibernation(2, true);
    if (!lost) Choose(Diagnostic, "mnuTest(1)");
    Elapse(lost ? 1000 : 12'000);
    network->Plug(2);
    ClickTab("status");
    Elapse(60'000);
    EXPECT_EQ(ModeOf(2), RemoteStandby);
    window.Get()->Unload();
    Unit(2).Answer({GroupSystemMode, ZoneSensor, {}});
    Elapse(20'000);
  }
}

// No status has shown the unit in its test by then.
TEST_F(GivingBack, AModeThatIsGivenAsTheTestBeginsStaysToo) {
  OpenTest(1);
  const auto expectAfterTest = [this](int mode) {
    Elapse(20'000);
    ClickNode("Controller1");
    Elapse(30'000);
    EXPECT_EQ(ModeOf(3), mode);
    ClickNode("Controller3");
  };
  ClickNode("Controller3");
  Elapse(1000);
  const auto running = Unit(3).Answer({GroupStatusRequest, StatusRequest::AskStatus, {}});
  SwitchHibernation(3, true);
  network->Say({OwnAddress, running->group, running->command, 3, running->data});  // before it is told
  expectAfterTest(RemoteStandby);
  SwitchHibernation(3, false);
  expectAfterTest(RemoteDemandWithBackup);
  ASSERT_TRUE(WaitUntil([this] { return ModeOf(3) == RemoteTest; }, 10'000));
  Unit(3).Answer({GroupSystemMode, ZoneSensor, {}});
  expectAfterTest(ZoneSensor);
}

// Its status is the same in the test and after it.
TEST_F(GivingBack, AUnitWhoseOwnModeIsThatOfTheThermostatTestIsToldAgainIfItMissedTheEnd) {
  ConnectTo("1 TCx 4.10 mode=128\n 2 TGx 5.21");
  for (const int away : {0, 1700, 6000}) {
    SCOPED_TRACE(away);
    OpenTest(1);
    ChooseThermostatTest();
    Press("cmdThermostatTest(2)");
    ASSERT_TRUE(Unit(1).status.Is(IsW2InputOn));
    network->ForgetHeard();
    network->Unplug(1);
    Clock::After(away, [this] { network->Plug(1); });
    ClickNode("Controller2");
    Elapse(60'000);
    EXPECT_FALSE(Unit(1).status.Is(IsW2InputOn));
    EXPECT_EQ(ModeOf(1), RemoteDemand);
    EXPECT_EQ(Commands(1).count("8/209"), away < 6000 ? 2 : 4);
    window.Get()->Unload();
    Elapse(20'000);
  }
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

// As through a modem. The window has looked at another unit since the set point was changed.
TEST_F(GivingBack, ASetpointThatWasChangedSinceTheLastPollStaysAlsoWhereAnswersTakeLong) {
  OpenTest(1);
  Unit(2).status.Put(GetRHSetpoint.byte, 51);
  network->faults.extraDelay = 700;
  ClickNode("Controller2");
  Elapse(30'000);
  ClickTab("status");
  Elapse(30'000);
  EXPECT_EQ(Unit(2).status.At(GetRHSetpoint.byte), 51);
}

// Before the unit has told what it has now.
TEST_F(GivingBack, AnImpatientClickBringsBackNoOldSetpoint) {
  OpenTest(1);
  for (const bool forcesValve : {false, true}) {
    ClickNode("Controller2");
    Elapse(20'000);
    const int changed = 51 + forcesValve;
    Unit(1).status.Put(GetRHSetpoint.byte, changed);
    ClickNode("Controller1");
    Choose(Diagnostic, forcesValve ? "mnuTest(2)" : "mnuTest(1)");
    if (forcesValve) Click(Diagnostic, "optTestMGV(1)");
    Elapse(20'000);
    ClickNode("Controller2");
    Elapse(20'000);
    EXPECT_EQ(Unit(1).status.At(GetRHSetpoint.byte), changed);
  }
}

TEST_F(GivingBack, TheRHSetpointIsThatOfTheModeBefore) {
  OpenOn(1);
  ClickTab("test");
  WaitUntil([this] { return ModeOf(1) == RemoteStandby; }, 10'000);
  Unit(1).status.Put(GetRHSetpoint.byte, 0);
  Elapse(10'000);
  ClickTab("status");
  Elapse(1000);
  EXPECT_EQ(Promised(), before);
}

// Another program has left it so, and nobody knows what it had.
TEST_F(GivingBack, AUnitFoundInTestIsResetFirstAndThenTestedAsAnyOther) {
  const Frame reset{2, GroupUnitCommand, UnitCommand::Reset};
  for (const bool lost : {false, true}) {
    SCOPED_TRACE(lost);
    OpenTest(1);
    Unit(2).Answer({GroupSystemMode, RemoteTest, {}});
    if (lost) LoseOnTheLine(reset);
    ClickNode("Controller2");
    Elapse(80'000);
    EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
    ClickTab("status");
    Elapse(30'000);
    const QStringList tested{"5/240", "8/209", "8/208", "1/7", "1/7", "8/209", "8/17"};
    EXPECT_EQ(Commands(2), lost ? QStringList{"5/240"} + tested : tested);
    window.Get()->Unload();
  }
}

TEST_F(GivingBack, AUnitThatStaysInTestIsResetAFewTimesOnly) {
  ConnectTo("1 TGx 5.21\n2 TCx 4.10 mode=208");
  network->ForgetHeard();
  OpenOn(2);
  ClickTab("test");
  Elapse(600'000);
  window.Get()->Unload();
  Elapse(60'000);
  EXPECT_EQ(Commands(2), QStringList(3, "5/240"));
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

// The unit alone knows its own, and starts with it.
TEST_F(GivingBack, TheRHSetpointOfAnotherProgramsTestIsNotGivenBack) {
  const struct {
    const char* name;
    std::function<void()> change;
  } cases[] = {
      {"found in test", [] {}},
      {"without power for a moment",
       [this] {
         Unit(1).Answer({GroupUnitCommand, UnitCommand::Reset, {}});
         Elapse(20'000);
       }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    OpenTest(2);
    Unit(1).Answer({GroupSystemMode, RemoteTest, {}});
    Unit(1).status.Put(GetRHSetpoint.byte, 30);
    ClickNode("Controller1");
    Elapse(30'000);
    EXPECT_TRUE(IsOn("hscrRHSetpointTest"));
    each.change();
    ClickTab("status");
    Elapse(30'000);
    EXPECT_EQ(Unit(1).status.At(GetRHSetpoint.byte), 115);
    EXPECT_EQ(ModeOf(1), ZoneSensor);
    window.Get()->Unload();
  }
}

TEST_F(GivingBack, WhatFellOutOfTheQueueIsSentAgain) {
  ChangeEverythingOfUnit1();
  Clock::After(1, &ClearQueues);
  ClickTab("status");
  Elapse(15'000);
  EXPECT_EQ(Promised(), before);
}

TEST_F(GivingBack, AfterALostLinkTheDevicesStillInTestAreNamed) {
  OpenTest(2);
  ClickNode("3Zone2");
  Press("cmdDZSTest(0)");
  ClickNode("Controller4");
  Elapse(10'000);
  line->Close();
  Elapse(5000);
  ASSERT_EQ(dialogs.asked.size(), 2);
  EXPECT_TRUE(dialogs.asked[1].text.startsWith("These devices may still be in test:\n\nController 4\n\n"))
      << dialogs.asked[1].text.toStdString();
}

// Its status doesn't tell that it has missed it; only a late answer does.
TEST_F(GivingBack, ASensorThatMissedItsReleaseAsTheProgramEndsGetsItAgainAtOnce) {
  OpenTest(9, 1);
  Press("cmdDZSTest(0)");
  const qint64 askedAt = Clock::Milliseconds();
  network->Unplug(9);
  Clock::After(4000, [this] { network->Plug(9); });
  ExpectProgramEnd([=, this] {
    EXPECT_EQ(Promised(), before);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList());
    EXPECT_LT(Clock::Milliseconds() - askedAt, 10'000);
  });
  ShutDownProgram();
}

class AnyClicks : public GivingBack, public ::testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Seed, AnyClicks, ::testing::Range(1, 7));

TEST_P(AnyClicks, BreakNoPromise) {
  const QStringList nodes = {"Controller1", "Controller1", "Controller1", "Controller2", "Controller3",
                             "Controller4", "Controller5", "Controller7", "3Zone2",      "8Zone1",
                             "9Zone1",      "2Zone1",      "ZL3"};
  QRandomGenerator any(GetParam());
  network->faults.extraDelay = GetParam() % 3 * 700;  // as through a modem
  bool isOpen = false;
  int pending = 0;
  // Each step can bring more of them, which then fall into its waits.
  std::function<void()> step = [&] {
    if (!window.Get()) {
      if (std::exchange(isOpen, true)) return;
      window.Open(Selection{1, 0}).setUpdatesEnabled(false);  // painting takes half of the time
      window.Get()->Present();
      QObject::connect(window.Get(), &Window::Unloaded, [&] { isOpen = false; });
      return ClickTab("test");
    }
    if (any.bounded(3) == 0) {
      ++pending;
      Clock::After(any.bounded(3000), [&] { --pending, step(); });
    }
    const int choice = any.bounded(40);
    if (choice == 0) return void(window.Get()->Unload());
    if (choice < 4) return ClickTab(choice == 1 ? "status" : "test");
    if (choice < 8) return ClickNode(nodes[any.bounded(nodes.size())]);
    UseAnyControl(any);
  };
  for (int round = 0; round < 25; ++round) {
    for (int i = 0; i < 30; ++i) {
      step();
      Elapse(any.bounded(2500));
      const ReportedBytes& electric = Unit(2).status;
      const bool heats = ModeOf(2) == RemoteTest && electric.At(IsHeatStage1On.byte);
      ASSERT_FALSE(heats && (!electric.Is(IsBlowerOn) || electric.Is(IsCompressor1On))) << round;
    }
    while (pending > 0) Elapse(1000);
    if (window.Get()) window.Get()->Unload();
    Elapse(2000);
    ASSERT_EQ(Promised(), before) << round;
  }
  int tested = 0;
  for (const Address unit : {1, 2, 3, 4, 5, 7, 8, 9}) {
    tested += !Commands(unit).isEmpty();
    EXPECT_FALSE(Commands(unit).contains("5/240")) << unit << " was taken for one left in test";
  }
  EXPECT_GT(tested, 5);
  Elapse(120'000);
  EXPECT_EQ(dialogs.AskedTexts().filter("may still be in test"), QStringList());
}
