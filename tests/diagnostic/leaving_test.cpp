// What the window makes of clicks while a tab still puts something back on the device that is left.
#include <QRandomGenerator>

#include "bus/send.h"
#include "core/shared_state.h"
#include "tests/support/diagnostic_support.h"

namespace {

constexpr int Begin = 1, End = 2, AfterEnd = 3;

// Changes a device when it is entered, and takes two steps to put it back.
class TestingPanel : public DevicePanel {
 public:
  void Enter(Address unit, int) override {
    unit_ = unit;
    Tell(Begin);
  }
  void Leave() override {
    Tell(End);
    WaitSeconds(2);
    Tell(AfterEnd);
  }

 private:
  void Tell(int command) { SendBusMessage(High, unit_, GroupOutputTest, command); }
  Address unit_ = 0;
};

constexpr TabRow Tabs[] = {{"first", "First", [] { return static_cast<DevicePanel*>(new TestingPanel); }},
                           {"second", "Second", [] { return static_cast<DevicePanel*>(new TestingPanel); }}};

const QStringList Whole{"3/1", "3/2", "3/3"};

}  // namespace

class LeavingTest : public DiagnosticTest {
 protected:
  LeavingTest() {
    ConnectTo("1 TGx 5.01\n2 TCx 4.01\n3 THx 6.01");
    SelectedAddress = 1;
    network->ForgetHeard();
    window.Open(Tabs).Present();
    Elapse(1000);
  }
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
  EXPECT_EQ(SelectedAddress, 3);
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

TEST_F(LeavingTest, NoOrderOfClicksLeavesADeviceHalfPutBack) {
  QRandomGenerator any(5);
  bool isOpen = false;
  const auto open = [&] {
    window.Open(Tabs).Present();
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
