// The GP Boards Detail tab on a network: conversions reach the unit that they were read from, and no other.
#include <QApplication>
#include <QLineEdit>
#include <QTest>

#include "bus/line/send.h"
#include "core/shared_state.h"
#include "platform/files/text_file.h"
#include "tests/support/diagnostic_support.h"

namespace {

const QStringList Conversions{"6/104"};

class BoardsTab : public DiagnosticTest {
 protected:
  void SetUp() override {
    ConnectTo("1 TGx 6.01 vav gp mgv conversions\n2 TCx 5.21 gp\n3 TGx 5.21 siccavel");
    Open();
  }
  void Open() {
    OpenOn(1);
    ClickTab("boards");
    Elapse(3000);
    network->ForgetHeard();
  }
  QLineEdit& Box(const QString& name) { return Find<QLineEdit>(Diagnostic, name); }
  bool Shows(int frame) { return IsShown(&Find(Diagnostic, QString("fragpboard(%1)").arg(frame))); }
  QByteArray Stored(Address unit) { return AskDevice(*network, unit, 6, 0x6A)->data; }
};

}  // namespace

TEST_F(BoardsTab, LookingWritesNothingAndLeavesNothingBehind) {
  EXPECT_EQ(Text("fragpboard(3)"), "GP");
  EXPECT_EQ(Text("txtGP3Conv(1)"), "500");
  EXPECT_EQ(Text("lblmsg"), "GP Boards Detail.");
  ClickNode("Controller2");
  EXPECT_FALSE(Shows(1));
  Elapse(3000);
  EXPECT_EQ(Text("fragpboard(1)"), "GP");
  EXPECT_EQ(Text("lblGP1Title(8)"), "Channel 1 Output");
  EXPECT_EQ(Find(Diagnostic, "lblGP1Title(8)").toolTip(), "");
  EXPECT_FALSE(Shows(2));
  ClickNode("Controller3");
  EXPECT_EQ(Text("lblTitle(7)"), "GP Boards Detail is not available on this controller.");
  Elapse(3000);
  EXPECT_EQ(Commands(1) + Commands(2) + Commands(3), QStringList());
}

TEST_F(BoardsTab, AChangeGoesToItsOwnUnitOnEveryWayOut) {
  const std::function<void()> waysOut[] = {
      [&] { ClickTab("status"); },       [&] { ClickTab("boards"); },  [&] { ClickNode("Controller2"); },
      [&] { ClickNode("Controller3"); }, [&] { ClickNode("1Zone1"); }, [&] { window.Get()->Unload(); }};
  QByteArray expected = Stored(1);
  int value = 0;
  for (const auto& leave : waysOut) {
    Type(Box("txtGP3Conv(0)"), QString::number(++value));
    Elapse(8000);  // refreshes meanwhile
    leave();
    Elapse(3000);
    EXPECT_EQ(Commands(1), Conversions) << value;
    EXPECT_EQ(Commands(2) + Commands(3), QStringList()) << value;
    expected[2 + 80 + 1] = static_cast<char>(value * 10);
    EXPECT_EQ(Stored(1), expected);
    UnloadWindow(Diagnostic);
    Open();
    EXPECT_EQ(Text("txtGP3Conv(0)"), QString::number(value));
  }
}

TEST_F(BoardsTab, AChangeWaitsForAUnitThatIsBeingReset) {
  QByteArray expected = Stored(1);
  Type(Box("txtGP3Conv(0)"), "1");
  Clock::After(100, [this] { ClickNode("Controller2"); });
  Choose(Diagnostic, "mnuAction(1)");
  Elapse(20'000);
  expected[2 + 80 + 1] = 10;
  EXPECT_EQ(Stored(1), expected);
  EXPECT_EQ(dialogs.AskedTexts().filter("could not be sent"), QStringList());
}

// Nobody can tell whether it is another one.
TEST_F(BoardsTab, WhatWasTypedBeforeAnOutageIsNotSentAndSaidToBeSo) {
  for (const bool changedBefore : {false, true}) {
    Open();
    if (changedBefore) Type(Box("txtGP3Conv(0)"), "1");
    Exchange("1 TGx 6.01 vav gp mgv conversions");
    QByteArray expected = Stored(1);
    expected[2 + 80 + 1] = 77;
    AskDevice(*network, 1, GroupStatusRequest, StatusRequest::SetConversions, expected);
    dialogs.asked.clear();
    network->ForgetHeard();
    Elapse(30'000);
    EXPECT_EQ(dialogs.AskedTexts().filter("could not be sent to controller 1").size(), changedBefore);
    EXPECT_EQ(Text("txtGP3Conv(0)"), "7.7");
    Type(Box("txtGP1Conv(0)"), "2");
    ClickTab("status");
    Elapse(3000);
    EXPECT_EQ(Commands(1), Conversions);
    expected[3] = 20;
    EXPECT_EQ(Stored(1), expected);
    window.Get()->Unload();
  }
}

TEST_F(BoardsTab, AnotherControllerGetsNoConversionOfTheOneBefore) {
  for (const bool noticed : {true, false}) {
    if (!window.Get()) SetUp();
    Type(Box("txtGP3Conv(0)"), "1");
    if (noticed) network->Unplug(1);
    Elapse(60'000);
    network->Replace("1 TGx 5.21 vav gp mgv conversions");
    network->Plug(1);
    network->ForgetHeard();
    dialogs.asked.clear();
    if (noticed) Elapse(60'000);
    ClickTab("status");
    Elapse(9000);
    EXPECT_EQ(Commands(1), QStringList()) << noticed;
    ASSERT_EQ(dialogs.asked.size(), 1);
    EXPECT_TRUE(dialogs.asked[0].text.contains("could not be sent"));
    window.Get()->Unload();
  }
}

TEST_F(BoardsTab, NobodyGetsConversionsWhoCouldNotBeAskedWhoItIs) {
  Type(Box("txtGP3Conv(0)"), "1");
  Timer master(300, [this] { network->Say({2, 6, 134, 130}); });
  master.SetEnabled(true);
  network->Replace("1 TGx 5.21 vav gp mgv conversions");
  Clock::After(70'000, [&] { master.SetEnabled(false); });
  ClickTab("status");
  Elapse(120'000);
  EXPECT_EQ(Commands(1), QStringList());
  EXPECT_EQ(dialogs.asked.size(), 1);
}

TEST_F(BoardsTab, OnlyTheUnitsOwnAnswerLaysItOut) {
  network->Unplug(2);
  ClickNode("Controller2");
  Elapse(2000);
  network->Say({OwnAddress, 6, 0x61, 1, QByteArray(122, '\1')});
  Elapse(5000);
  EXPECT_FALSE(Shows(1));
  ClickTab("status");
  Elapse(3000);
  EXPECT_EQ(Commands(1) + Commands(2), QStringList());
}

TEST_F(BoardsTab, ALostAnswerIsAskedForAgainAndSilenceIsSaid) {
  QList<int>& ignored = network->At<Controller>(2)->ignoredQuestions;
  const auto questions = [this] { return network->HeardBy(2).count(Frame{2, 6, 0x6A}); };
  ignored = {0x6A};
  ClickNode("Controller2");
  ASSERT_TRUE(WaitUntil([&] { return questions() == 1; }, 3000));
  Elapse(100);
  ignored = {};
  Elapse(5000);
  EXPECT_TRUE(Shows(1));
  Elapse(20'000);
  EXPECT_EQ(Text("lblmsg"), "GP Boards Detail.");
  EXPECT_EQ(questions(), 2);

  ignored = {0x6A};
  ClickTab("boards");
  Elapse(15'000);
  EXPECT_EQ(Text("lblmsg"), "Error processing command. Please press the corresponding tab to retry.");
  Elapse(20'000);
  EXPECT_EQ(questions(), 2 + 3);

  ClickTab("boards");
  Elapse(2000);
  ClickTab("status");
  Elapse(20'000);
  EXPECT_EQ(Text("lblmsg"), "Status data processing complete.") << "a tab that was left says nothing";
  EXPECT_EQ(questions(), 2 + 3 + 1);
}

TEST_F(BoardsTab, AQuestionThatHasToWaitIsNotTakenForUnanswered) {
  for (int frame = 0; frame < 30; ++frame) SendBusMessage(High, 3, 5, 128);
  ClickNode("Controller2");
  EXPECT_TRUE(WaitUntil([this] { return !Text("lblmsg").isEmpty(); }, 30'000));
  EXPECT_EQ(Text("lblmsg"), "GP Boards Detail.");
}

TEST_F(BoardsTab, AMasterThatKeepsTheBusIsNotWaitedForInSilence) {
  Timer master(300, [this] { network->Say({1, 6, 134, 130}); });
  master.SetEnabled(true);
  Elapse(1000);
  ClickNode("Controller2");
  Elapse(40'000);
  EXPECT_EQ(Text("lblmsg"), "Error processing command. Please press the corresponding tab to retry.");
  master.SetEnabled(false);
  Elapse(30'000);
  EXPECT_TRUE(Shows(1)) << "the question was only late";
}

TEST_F(BoardsTab, ARefusedBoxKeepsTheFocusAndTheTab) {
  QLineEdit& box = Box("txtGP1Conv(0)");
  Type(box, "4000.5");
  const std::function<void()> tries[] = {[&] { QTest::keyClick(&box, Qt::Key_Return); },
                                         [&] { ClickTab("status"); }, [&] { ClickNode("Controller2"); }};
  for (const auto& attempt : tries) {
    dialogs.asked.clear();
    attempt();
    Elapse(1000);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList("The number must be between -1000 and 1000."));
    EXPECT_EQ(QApplication::focusWidget(), &box);
    EXPECT_EQ(box.selectedText(), "4000.5");
    EXPECT_TRUE(box.isVisible() && ShownUnit() == 1);
  }
  Type(box, "4");
  QTest::keyClick(&box, Qt::Key_Return);
  EXPECT_EQ(QApplication::focusWidget(), &Box("txtGP1Conv(2)")) << "as the boxes stand";
  Click(Box("txtGP2Conv(3)"));
  EXPECT_EQ(Box("txtGP2Conv(3)").selectedText(), "-0.5");
}

TEST_F(BoardsTab, ClosingOverARefusedBoxSendsTheOtherChannelsAndSaysSo) {
  QByteArray expected = Stored(1);
  Type(Box("txtGP1Conv(0)"), "1");
  Type(Box("txtGP1Conv(3)"), "2");
  Type(Box("txtGP1Conv(4)"), "x");
  window.Get()->Unload();
  expected[3] = 10;
  EXPECT_EQ(Stored(1), expected);
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Field Error");
}

TEST_F(BoardsTab, PrintsAndSaves) {
  Choose(Diagnostic, "mnuPrintScreen");
  const QStringList page = printer.Lines();
  ASSERT_EQ(page.size(), 8 + 3 * 14);
  EXPECT_EQ(page[0].trimmed(), "GP BOARDS DATA FOR UNIT 1-TGx  (Plant2) created by Zelvo");
  EXPECT_EQ(page[9].trimmed(), "MGV");
  EXPECT_EQ(page[11], QString("          Relay Output Energized").leftJustified(49) + "No");

  const QString path = home.filePath("boards.txt");
  dialogs.WillEnter(path);
  Choose(Diagnostic, "mnuSaveScreenData");
  EXPECT_EQ(dialogs.AskedTexts().last(), "File Saving Completed.\nFile is saved at " + path);
  const QString file = ReadTextFile(path).value_or("");
  EXPECT_TRUE(file.startsWith("VRX GP BOARDS DATA FOR CONTROL 1-Gas/Electric RTU  (Plant2)"));
  EXPECT_TRUE(file.contains("\n\n----------\nVAV\n----------\n"));
  EXPECT_TRUE(file.contains(QString("Supply Static Pressure").leftJustified(39) + Text("lblGP2Data(2)")));
}
