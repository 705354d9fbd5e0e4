// Entering the ORVA Parameters tab: which blocks are read, what is shown, and what when a block doesn't come.
#include <QAction>
#include <QApplication>

#include "bus/bus_events.h"
#include "platform/controls/control.h"
#include "tests/orva/tab_support.h"

namespace {

const QString Site = "1 TGx 5.21\n2 TCx 4.10\n3 THx 2.99 mode=0\n4 NTC 1.05\n5 THx 6.01\n6 BC 2.00";

QList<int> ButtonsThatAre(bool (*state)(const QWidget*)) {
  QList<int> buttons = {0, 1, 2, 3, 11, 12, 13, 14};
  buttons.removeIf([&](int index) { return !state(&Find(Diagnostic, QString("cmdORVA(%1)").arg(index))); });
  return buttons;
}

bool Offers(const QString& action) {
  const QAction& item = Find<QAction>(Diagnostic, action);
  return item.isVisible() && item.isEnabled();
}

}  // namespace

TEST_F(OrvaTabTest, EachControllerIsAskedForItsOwnBlocksOnce) {
  const struct {
    Address unit;
    QList<int> asked, buttons;
    const char *heating, *first;
    bool exports = false, imports = false;
  } cases[] = {
      {1, {0, 3, 4, 5, 6, 7, 8, 9}, {0, 1, 2, 3, 11, 12, 13, 14}, "Block 3-Heating", "3.01", true},
      {2, {2, 4, 5, 6}, {0, 1, 2, 3}, "Block 2-Heating", "2.01"},
      {3, {1, 4, 5, 6}, {0, 1, 2}, "Block 1-Heating", "1.01"},
      {4, {3, 4, 5, 6}, {0, 1, 2, 3}, "Block 3-Heating", "A1.01"},
      {5, {0, 1, 4, 5, 6, 7, 8, 9}, {0, 1, 2, 3, 11, 12, 13, 14}, "Block 1-Heating", "1.01", false, true},
  };
  ConnectTo(Site);
  OpenTabOn(6);
  for (const auto& row : cases) {
    SCOPED_TRACE(row.unit);
    ClickNode(QString("Controller%1").arg(row.unit));
    EXPECT_EQ(Text("lblmsg"), DownloadingText);
    EXPECT_EQ(List().count(), 0) << "nothing of the unit before";
    EXPECT_FALSE(Find(Diagnostic, "cmdORVA(4)").isEnabled());
    AwaitDownload();
    EnterAgain();
    EXPECT_EQ(BlocksAsked(row.unit), row.asked);
    EXPECT_EQ(ButtonsThatAre(&IsEnabled), row.buttons);
    EXPECT_EQ(Text("cmdORVA(0)"), row.heating);
    EXPECT_TRUE(Text("lblmsg").startsWith("Heating "));
    EXPECT_EQ(List().count(), ParametersInBlock);
    EXPECT_EQ(List().Line(List().currentRow()).section('\t', 0, 0), row.first);
    EXPECT_EQ(Offers("mnuFileAction(4)"), row.exports);
    EXPECT_EQ(Offers("mnuFileAction(5)"), row.imports);
    EXPECT_EQ(Commands(row.unit), QStringList());
  }
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(OrvaTabTest, TheChosenBlockStaysChosenWhereTheNextControllerHasIt) {
  ConnectTo(Site);
  OpenTabOn(1);
  ShowBlock(7);
  GoTo("Controller5");
  EXPECT_EQ(Text("lblmsg"), "System 2 Parameters.");
  EXPECT_EQ(ButtonsThatAre(&IsBold), QList<int>{12});
  GoTo("Controller2");
  EXPECT_EQ(ButtonsThatAre(&IsBold), QList<int>{0});
  ShowBlock(6);
  GoTo("Controller3");
  EXPECT_EQ(Text("lblmsg"), "The controller version doesn't support System 1 Parameters.");
  EXPECT_EQ(List().count(), 0);
}

TEST_F(OrvaTabTest, ANodeShowsItsControllersBlocksOrANotice) {
  ConnectTo("1 TGx 5.21 zones=1-2\n2 TCx 4.01 sensor\n3 THx 5.01 mode=0\n4 BC 2.00");
  OpenTabOn(4);
  for (const auto& [node, begins] : {std::pair("Controller4", "ORVA Parameters are not available on the BC."),
                                     {"3Zone1", "ORVA Parameters are not available on this Zone."}}) {
    GoTo(node);
    EXPECT_TRUE(Text("lblTitle(7)").startsWith(begins)) << node;
    EXPECT_FALSE(Offers("mnuPrintScreen")) << node;
  }
  Elapse(5000);
  for (const Address unit : {1, 3, 4}) EXPECT_EQ(BlocksAsked(unit), QList<int>());

  Scramble(2);
  const Blocks before = Held(2);
  GoTo("2Zone1");
  EXPECT_TRUE(List().Line(0).startsWith("2.01")) << "too old to set up its sensor";
  Upload();
  EXPECT_EQ(Commands(2), (QStringList{"4/2", "4/4", "4/5", "4/6"}));
  EXPECT_EQ(Held(2), before);
}

TEST_F(OrvaTabTest, ABlockThatDoesNotComeIsNamedAndNeverSavedSentOrPrinted) {
  ConnectTo(Site);
  OpenTabOn(5);  // whose blocks must not stand in for the missing ones
  ClickNode("Controller1");
  WaitUntil([] { return HasOrvaBlock(1, 7); }, 20'000);
  network->Unplug(1);
  AwaitDownload();
  network->Plug(1);
  const QString missing = "Block 8-System 3, Block 9-GP";
  EXPECT_TRUE(Text("lblmsg").contains(missing));
  EXPECT_NE(window.Get()->cursor().shape(), Qt::WaitCursor);

  Upload();
  EXPECT_TRUE(LastMessage().contains(missing + ". They were left out; all else was sent."));
  EXPECT_EQ(Commands(1), (QStringList{"4/0", "4/3", "4/4", "4/5", "4/6", "4/7"}));
  Choose(Diagnostic, "mnuPrintScreen");
  EXPECT_EQ(printer.Lines().filter("have not been read").size(), 2);
  EXPECT_EQ(printer.Lines().filter("8.01"), QStringList());
  dialogs.asked.clear();
  Choose(Diagnostic, "mnuFileAction(3)");
  EXPECT_TRUE(LastMessage().contains(missing));

  dialogs.asked.clear();
  for (const char* box : {"", "Error processing the command. Please retry!"}) {
    ShowBlock(8);
    Elapse(100);
    EXPECT_EQ(List().count(), 0);
    EXPECT_EQ(LastMessage(), box);
  }
  EnterAgain();
  EXPECT_EQ(List().count(), ParametersInBlock);
}

TEST_F(OrvaTabTest, ABlockWhoseAnswerWasLostIsAskedForOnceMoreWhenMostOthersHaveCome) {
  const struct {
    const char* name;
    Address unit;
    QList<int> silent, asked;
    bool comesThen = false;
  } cases[] = {{"lost", 1, {5}, {0, 3, 4, 5, 6, 7, 8, 9, 5}, true},
               {"the last one", 1, {9}, {0, 3, 4, 5, 6, 7, 8, 9, 9}, true},
               {"never told", 1, {4, 7}, {0, 3, 4, 5, 6, 7, 8, 9, 4}},
               {"half of all", 2, {5, 6}, {2, 4, 5, 6}}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.name);
    ConnectTo(Site);
    Controller& unit = *network->At<Controller>(row.unit);
    for (const int block : row.silent) unit.refusedReads[block] = Controller::NoAnswer;
    OpenOn(row.unit);
    network->ForgetHeard();
    ClickTab("orva");
    ASSERT_TRUE(WaitUntil([&] { return BlocksAsked(row.unit).contains(row.silent.last()); }, 60'000));
    Elapse(5000);
    if (row.comesThen) unit.refusedReads.clear();
    AwaitDownload();
    EXPECT_EQ(BlocksAsked(row.unit), row.asked);
    EXPECT_EQ(Text("lblmsg").startsWith("Heating "), row.comesThen);
    window.Get()->Unload();
  }
}

TEST_F(OrvaTabTest, ABlockWithoutItsMarkIsAskedForAgainUnlessItIsNeverShown) {
  ConnectTo(Site);
  for (const Address unit : {2, 3}) Held(unit)[6][ParametersInBlock] = 0;
  OpenTabOn(2);
  EXPECT_TRUE(Text("lblmsg").contains("Block 6-System 1"));
  EnterAgain();
  EXPECT_EQ(BlocksAsked(2).count(6), 2);
  GoTo("Controller3");
  EnterAgain();
  EXPECT_TRUE(Text("lblmsg").startsWith("Heating "));
  EXPECT_EQ(BlocksAsked(3).count(6), 1);
}

TEST_F(OrvaTabTest, AControllerThatIsNotReadyIsAskedUntilItIs) {
  ConnectTo(Site);
  OpenOn(1);
  network->Unplug(1);
  ClickTab("orva");
  Elapse(1000);
  network->Say({OwnAddress, GroupOrvaBlock2, OrvaBlock::NotReady, 1});
  Elapse(35'000);
  EXPECT_TRUE(IsDownloading());
  network->Plug(1);
  AwaitDownload();
  EXPECT_TRUE(Text("lblmsg").startsWith("Heating "));

  // It has said so once, and then it dies.
  ForgetOrvaBlocks(1);
  network->Unplug(1);
  ClickTab("orva");
  Elapse(1000);
  network->Say({OwnAddress, GroupOrvaBlock2, OrvaBlock::NotReady, 1});
  Elapse(120'000);
  EXPECT_FALSE(IsDownloading());
  EXPECT_FALSE(Text("lblmsg").startsWith("Please wait."));
}

TEST_F(OrvaTabTest, TheDialogOfTheFirstVavParameterOpensAfterTheSignalOfTheBus) {
  ConnectTo(Site);
  OpenTabOn(1);
  ShowBlock(0);
  ClickNode("Controller5");
  QObject listener;
  QObject::connect(&OnBus(), &BusEvents::FrameHeard, &listener, [](const Frame& frame) {
    if (frame.command == OrvaBlock::BlockOfTHx) {
      EXPECT_FALSE(QApplication::activeModalWidget());
    }
  });
  Elapse(20'000);
  EXPECT_TRUE(QApplication::activeModalWidget());
  network->HangUp();
  Elapse(5000);
  EXPECT_FALSE(window.Get());
  EXPECT_FALSE(QApplication::activeModalWidget());
}

TEST_F(OrvaTabTest, AVersionWithoutTablesIsSaidAndShowsNoOtherTables) {
  ConnectTo("1 TGx 5.21\n2 TGx 9.90\n3 TGx 3.01 mode=0");
  OpenTabOn(1);
  for (const char* node : {"Controller2", "Controller3"}) {
    dialogs.asked.clear();
    GoTo(node);
    Elapse(100);
    EXPECT_EQ(dialogs.AskedTexts(),
              QStringList{"This VRX has a newer version of ORVA. A new set of ORVA files are needed."});
    EXPECT_EQ(List().count(), 0);
  }
}
