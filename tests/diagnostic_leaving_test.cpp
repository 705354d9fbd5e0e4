// What the window makes of clicks while a tab still puts something back on the device that is left.
#include "bus/send.h"
#include "core/shared_state.h"
#include "diagnostic_support.h"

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
  Clock::After(500, [this] { window.Get()->Unload(); });
  ClickNode("Controller2");
  Elapse(5000);
  EXPECT_EQ(window.Get(), nullptr);
  EXPECT_EQ(Commands(1), Whole);
  EXPECT_EQ(Commands(2), QStringList());
}
