// Whatever mouse and keyboard do to the tree, the list and the tabs: there is one selection, and a click acts
// once.
#include <QApplication>
#include <QTest>

#include "core/shared_state.h"
#include "platform/controls/lists.h"
#include "platform/controls/tree.h"
#include "tests/support/diagnostic_support.h"
#include "tests/support/mouse.h"

namespace {

QList<Selection> entered;
bool refuses = false;

class NotingPanel : public DevicePanel {
 public:
  void Enter(const Selection& device, Arrival) override { entered.append(device); }
  bool MayLeave() override { return !refuses; }
  void Leave(Departure, Address) override { WaitHalfSecond(); }
};

DevicePanel* MakePanel() { return new NotingPanel; }
constexpr TabRow Tabs[] = {{"first", "First", &MakePanel}, {"second", "Second", &MakePanel}};

}  // namespace

class HandsTest : public DiagnosticTest {
 protected:
  HandsTest() { ConnectTo("1 TGx 5.01\n2 TCx 4.01\n3 THx 6.01\n4 BC 2.00\n5 TGx 5.21 sensor"); }
  void OpenNotingTabs() {
    window.Open(Selection{1, 0}, Tabs).Present();
    Elapse(1000);
  }

  static Tree& TheTree() { return Find<Tree>(Diagnostic, "tvwControllers"); }
  static ListBox& List() { return Find<ListBox>(Diagnostic, "lstNetworkUnits"); }
  static TabStrip& Strip() { return Find<TabStrip>(Diagnostic, "UnitInfo"); }
  static Mouse InTree() { return Mouse(*TheTree().viewport()); }
  static Mouse InList() { return Mouse(*List().viewport()); }
  static QPoint Node(int unit) { return RectOf(QString("Controller%1").arg(unit)).center(); }
  static QRect RectOf(const QString& key) { return TheTree().visualItemRect(TheTree().FindNode(key)); }
  static QPoint Line(int unit) { return List().visualItemRect(List().item(unit - 1)).center(); }

  static void ExpectOneSelection(Address unit) {
    const Selection controller{unit, 0};
    EXPECT_EQ(entered.last().unit, unit);
    EXPECT_EQ(TheTree().SelectedKey(), KeyOf(controller));
    EXPECT_TRUE(TheTree().selectedItems() == QList{TheTree().currentItem()});
    EXPECT_EQ(List().currentRow(), unit - 1);
    EXPECT_TRUE(List().selectedItems() == QList{List().currentItem()});
    EXPECT_TRUE(Find<QAction>(Diagnostic, "mnuAction(2)").isEnabled());
  }
  static int Loaded(const QString& name) {
    return std::ranges::count_if(QApplication::topLevelWidgets(), [&](const QWidget* each) {
      return each->objectName() == name && each->isVisible();
    });
  }
};

TEST_F(HandsTest, WhatIsHighlightedIsShown) {
  const QPoint blank(20, 300);
  const struct {
    const char* what;
    std::function<void()> act;
    Address chosen;
  } cases[] = {
      {"drag", [] { InTree().Drag(Node(2), Node(3)); }, 2},
      {"drag from the blank", [&] { InTree().Drag(blank, Node(3)); }, 1},
      {"right button", [] { InTree().Click(Node(2), Qt::RightButton); }, 1},
      {"middle button", [] { InTree().Click(Node(2), Qt::MiddleButton); }, 1},
      {"Ctrl and click", [] { InTree().Click(Node(1), Qt::LeftButton, Qt::ControlModifier); }, 1},
      {"Ctrl and space", [] { QTest::keyClick(&TheTree(), Qt::Key_Space, Qt::ControlModifier); }, 1},
      {"typing", [] { QTest::sendKeyEvent(QTest::Click, &TheTree(), Qt::Key_0, "02", {}); }, 2},
      {"the network", [] { InTree().Click(RectOf("Network").center(), Qt::LeftButton); }, 1},
      {"up to the network", [] { QTest::keyClick(&TheTree(), Qt::Key_Up); }, 1},
      {"another's arrow",
       [] {
         InTree().Click({RectOf("Controller2").left() - 5, Node(2).y()}, Qt::LeftButton);
       },
       1},
      {"list: click", [] { InList().Click(Line(3), Qt::LeftButton); }, 3},
      {"list: drag", [] { InList().Drag(Line(2), Line(4)); }, 2},
      {"list: right button", [] { InList().Click(Line(2), Qt::RightButton); }, 1},
      {"list: Ctrl and click", [] { InList().Click(Line(1), Qt::LeftButton, Qt::ControlModifier); }, 1},
      {"list: Ctrl and down", [] { QTest::keyClick(&List(), Qt::Key_Down, Qt::ControlModifier); }, 2},
      {"folding all", [] { TheTree().collapseAll(); }, 1},
  };
  for (const bool refused : {false, true}) {
    for (const auto& [what, act, chosen] : cases) {
      SCOPED_TRACE(std::string(what) + (refused ? ", refused" : ""));
      OpenNotingTabs();
      refuses = refused;
      act();
      ExpectOneSelection(refused ? 1 : chosen);
      refuses = false;
      ClickTab("second");
      ExpectOneSelection(refused ? 1 : chosen);
      window.Get()->Unload();
    }
  }
}

TEST_F(HandsTest, AChoiceThatFallsIntoTheWaitOfAnotherHasTheHighlight) {
  OpenNotingTabs();
  Clock::After(100, [this] { ClickNode("Controller3"); });
  Clock::After(200, [this] { ClickNode("Network"); });
  Click(*List().viewport(), Line(2));
  ExpectOneSelection(3);
}

TEST_F(HandsTest, ADoubleClickEntersOnce) {
  OpenNotingTabs();
  const std::function<void()> doubleClicks[] = {
      [] { InTree().DoubleClick(Node(2)); }, [] { InTree().DoubleClick(Node(4)); },
      [] { InList().DoubleClick(Line(3)); }, [] { Mouse(Strip()).DoubleClick(Strip().tabRect(1).center()); }};
  for (const auto& doubleClick : doubleClicks) {
    Elapse(100);
    entered.clear();
    doubleClick();
    EXPECT_EQ(entered.size(), 1) << &doubleClick - doubleClicks;
  }
}

// Clicks that were made while the program was busy arrive when the window has hidden already.
TEST_F(HandsTest, ClicksThatComeLateOpenNoSecondWindow) {
  OpenOn(4);
  Mouse(Find(Diagnostic, "cmdBCSetup")).DoubleClick();
  EXPECT_EQ(Loaded("frmZV_BCConfigurations"), 1);
  InTree().Click(Node(2), Qt::LeftButton);
  EXPECT_EQ(ShownUnit(), 4);
  EXPECT_EQ(TheTree().SelectedKey(), "Controller4");
}

TEST_F(HandsTest, TheKeyboardComesBackAfterTheWindowWasBusy) {
  OpenOn(1);
  List().setFocus();
  QTest::keyClick(&List(), Qt::Key_C, Qt::ControlModifier | Qt::AltModifier);
  EXPECT_EQ(Text("lblmsg"), "Clear delays on all controllers complete.");
  EXPECT_TRUE(List().hasFocus());

  Strip().setFocus();
  Choose(Diagnostic, "mnuAction(1)");
  EXPECT_TRUE(Strip().hasFocus());

  Clock::After(1000, [] { TheTree().setFocus(); });
  Choose(Diagnostic, "mnuAction(1)");
  EXPECT_TRUE(TheTree().hasFocus()) << "the user has put it there meanwhile";
}

// The tests' screen is narrower than the window would like to be.
TEST_F(HandsTest, OnASmallScreenTheDesktopFitsTheWindowWithItsFrame) {
  OpenOn(1);
  EXPECT_TRUE(window.Get()->isMaximized());
}

TEST_F(HandsTest, ALongStatusDoesNotPushTheScrollBarOffASmallScreen) {
  constexpr int Room = 911;  // 1366 pixels with letters at 150 %
  ConnectTo("1 TGx 6.01 alarm=13\n3 BC 2.00");
  OpenOn(1);
  ASSERT_EQ(Text("lblunitinfo(2)"), "Compressor Lockout");
  EXPECT_LE(window.Get()->minimumSizeHint().width(), Room);
}
