// What the window makes of clicks while a tab still puts something back on the device that is left.
#include <QApplication>
#include <QMessageBox>
#include <QRandomGenerator>
#include <csignal>

#include "bus/line/send.h"
#include "bus/unit_commands.h"
#include "core/shared_state.h"
#include "output_tests/giving_back.h"
#include "platform/controls/tree.h"
#include "platform/program/end_request.h"
#include "tests/support/diagnostic_support.h"

namespace {

constexpr int Begin = 1, End = 2, AfterEnd = 3;

// What the panels were told.
QList<Departure> reasons;
QList<Address> leftUnits;

// Changes a device when it is entered, and takes two steps to put it back.
class TestingPanel : public DevicePanel {
 public:
  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override {
    return device.IsController() ? std::nullopt : std::optional(Notice{"No zones.", "Choose a controller."});
  }
  void Enter(const Selection& device, Arrival) override {
    unit_ = device.unit;
    stepsLeft_ = {End, AfterEnd};
    Tell(Begin);
  }
  bool MayLeave() override { return !holdsBadValue; }
  void Leave(Departure why, Address unit) override {
    reasons.append(why);
    leftUnits.append(unit);
    while (!stepsLeft_.isEmpty()) {
      Tell(stepsLeft_.takeFirst());
      if (why < Departure::ProgramEnd && !stepsLeft_.isEmpty()) WaitSeconds(2);
    }
  }
  Commands Offers() const override { return {.print = true, .save = true}; }

  bool holdsBadValue = false;

 private:
  void Tell(int command) { SendBusMessage(High, unit_, GroupOutputTest, command); }
  Address unit_ = 0;
  QList<int> stepsLeft_;
};

constexpr TabRow Tabs[] = {{"first", "First", [] { return static_cast<DevicePanel*>(new TestingPanel); }},
                           {"second", "Second", [] { return static_cast<DevicePanel*>(new TestingPanel); }}};

const QStringList Whole{"3/1", "3/2", "3/3"};

}  // namespace

class LeavingTest : public DiagnosticTest {
 protected:
  LeavingTest() {
    ConnectTo("1 TGx 5.01\n2 TCx 4.01\n3 THx 6.01");
    network->ForgetHeard();
    window.Open(Selection{1, 0}, Tabs).Present();
    Elapse(1000);
  }
  TestingPanel& FirstPanel() { return *static_cast<TestingPanel*>(window.Get()->findChild<DevicePanel*>()); }
};

TEST_F(LeavingTest, TheLastClickWinsAndEveryDeviceIsPutBackWhole) {
  Clock::After(500, [this] { ClickNode("Controller3"); });
  Clock::After(700, [this] { ClickTab("second"); });
  Clock::After(1000, [] {
    for (const char* item : {"mnuAction(1)", "mnuAction(2)", "mnuPrintScreen", "mnuSaveScreenData"})
      EXPECT_FALSE(Find<QAction>(Diagnostic, item).isEnabled()) << "nothing is shown yet: " << item;
  });
  ClickNode("Controller2");
  Elapse(5000);
  EXPECT_EQ(Commands(1), Whole);
  EXPECT_EQ(Commands(2), QStringList()) << "it was left before it was reached";
  EXPECT_EQ(Commands(3), QStringList{"3/1"});
  EXPECT_EQ(reasons, (QList{Departure::AnotherDevice, Departure::AnotherTab}));
  EXPECT_EQ(Text("lblunitinfo(1)"), "3 Heat Pump RTU");

  window.Get()->Unload();
  Elapse(5000);
  EXPECT_EQ(Commands(3), Whole);
}

TEST_F(LeavingTest, AWindowThatClosesMeanwhileEntersNothingMore) {
  QStringList toldBefore;
  QObject::connect(window.Get(), &Window::Unloaded, [&] { toldBefore = Commands(1); });
  Clock::After(500, [this] { window.Get()->Unload(); });
  ClickNode("Controller2");
  EXPECT_EQ(toldBefore, Whole) << "the next window may begin with the same device";
  Elapse(5000);
  EXPECT_EQ(window.Get(), nullptr);
  EXPECT_EQ(Commands(1), Whole);
  EXPECT_EQ(Commands(2), QStringList());
}

TEST_F(LeavingTest, APanelLearnsWhyAndOnWhichUnitItIsLeftAlsoBehindANotice) {
  ClickTab("first");
  ClickNode("1Zone1");
  EXPECT_EQ(Text("lblTitle(7)"), "No zones.");
  EXPECT_EQ(Text("lblmsg"), "Choose a controller.");
  ClickNode("Controller2");
  ClickTab("second");
  window.Get()->Unload();
  EXPECT_EQ(reasons, (QList{Departure::SameAgain, Departure::AnotherDevice, Departure::AnotherDevice,
                            Departure::AnotherTab, Departure::Closing}));
  EXPECT_EQ(leftUnits, (QList<Address>{1, 1, 1, 2, 2}));
}

TEST_F(LeavingTest, ABadValueKeepsTabAndDeviceButNotTheWindow) {
  FirstPanel().holdsBadValue = true;
  ClickTab("second");
  ClickNode("Controller2");
  EXPECT_EQ(Find<TabStrip>(Diagnostic, "UnitInfo").SelectedIndex(), 1);
  EXPECT_EQ(Find<Tree>(Diagnostic, "tvwControllers").SelectedKey(), "Controller1");
  EXPECT_TRUE(reasons.isEmpty());
  EXPECT_TRUE(window.Get()->Unload());
}

TEST_F(LeavingTest, ABusyPanelKeepsTheWindowOpen) {
  const BusyLock lock(FirstPanel().Busy());
  EXPECT_FALSE(Find(Diagnostic, "UnitInfo").isEnabled());
  EXPECT_FALSE(window.Get()->Unload());
}

TEST_F(LeavingTest, TheWindowComesBackFromBehindAPanelsOwnUnlessBothMustClose) {
  WindowSlot<Window> own;
  emit FirstPanel().OwnWindowOpened(&own.Open("own"), "second");
  EXPECT_FALSE(window.Get()->isVisible());
  EXPECT_TRUE(reasons.isEmpty());
  own.Get()->Unload();
  EXPECT_TRUE(window.Get()->isVisible());
  EXPECT_EQ(Find<TabStrip>(Diagnostic, "UnitInfo").SelectedIndex(), 2);

  emit FirstPanel().OwnWindowOpened(&own.Open("own"), "first");
  Elapse(5000);
  network->ForgetHeard();
  DismissWindows();
  Elapse(5000);
  EXPECT_FALSE(own.Get() || window.Get());
  EXPECT_EQ(Commands(1), Whole.mid(1)) << "no tab is entered on the way out";
}

TEST_F(LeavingTest, ATerminatingSignalInTheMiddleOfLeavingPutsTheDeviceBackBeforeTheBusIsGivenUp) {
  OnEndRequested(&ShutDownProgram);
  Clock::After(200, [] { std::raise(SIGTERM); });
  ExpectProgramEnd([this] {
    EXPECT_EQ(Commands(1), Whole);
    EXPECT_EQ(Commands(2), QStringList());
    EXPECT_EQ(network->Heard().last().command, BusControl::ReleaseBus);
  });
  ClickNode("Controller2");
}

TEST_F(LeavingTest, TheEndOfTheProgramWhileTheWindowClosesStillEndsTheTests) {
  BeginTest({.name = "Controller 2", .question = StatusQuestion(2), .giveBack = [] {
               return SendBusMessage(High, 2, GroupSystemMode, 17);
             }});
  Clock::After(200, &ShutDownProgram);
  ExpectProgramEnd([this] {
    EXPECT_EQ(Commands(1), Whole);
    EXPECT_EQ(Commands(2), QStringList{"8/17"});
  });
  window.Get()->Unload();
  FAIL() << "the program goes on";
}

TEST_F(LeavingTest, TheEndOfTheProgramBehindCantQuitYetPutsTheDeviceBack) {
  const BusyLock lock(FirstPanel().Busy());
  std::destroy_at(&dialogs);  // for a real box, which stays open
  QMetaObject::invokeMethod(
      qApp,
      [] {
        EXPECT_TRUE(qobject_cast<QMessageBox*>(QApplication::activeModalWidget()));
        ShutDownProgram();
      },
      Qt::QueuedConnection);
  ExpectProgramEnd([this] { EXPECT_EQ(Commands(1), Whole); });
  window.Get()->Unload();
  std::construct_at(&dialogs);
  FAIL() << "the program goes on";
}

TEST_F(LeavingTest, TheEndOfTheSessionEndsTheProgramAsExitDoes) {
  OnEndRequested(&ShutDownProgram);
  ExpectProgramEnd([this] { EXPECT_EQ(Commands(1), Whole); });
  QEvent quit(QEvent::Quit);
  QCoreApplication::sendEvent(QCoreApplication::instance(), &quit);
}

TEST_F(LeavingTest, NoOrderOfClicksLeavesADeviceHalfPutBack) {
  QRandomGenerator any(5);
  bool isOpen = false;
  const auto open = [&] {
    window.Open(Selection{1, 0}, Tabs).Present();
    isOpen = true;
    QObject::connect(window.Get(), &Window::Unloaded, [&] { isOpen = false; });
  };
  window.Get()->Unload();
  // Each click can bring more of them, which then fall into its waits.
  std::function<void()> click = [&] {
    if (!window.Get()) return isOpen ? void() : open();
    if (any.bounded(2)) Clock::After(any.bounded(4000), click);
    const int choice = any.bounded(8);
    if (choice == 0) {
      window.Get()->Unload();
    } else if (choice < 3) {
      ClickTab(choice == 1 ? "first" : "second");
    } else {
      ClickNode(QString("Controller%1").arg(any.bounded(1, 4)));
    }
  };
  for (int i = 0; i < 300; ++i) {
    click();
    Elapse(any.bounded(3000));
  }
  Elapse(60'000);
  if (window.Get()) window.Get()->Unload();
  for (const Address unit : {1, 2, 3}) {
    const QStringList told = Commands(unit);
    EXPECT_GT(told.size(), 60);
    for (int i = 0; i < told.size(); ++i) ASSERT_EQ(told[i], Whole[i % 3]) << unit << " at " << i;
    EXPECT_EQ(told.size() % 3, 0);
  }
}
