// The Equipment Configuration tab in its window: what it asks, and whose answers it shows.
#include <QApplication>
#include <QFile>

#include "equipment/equipment_panel.h"
#include "tests/support/diagnostic_support.h"

class EquipmentTabTest : public DiagnosticTest {
 protected:
  static inline const QString Complete = "Equipment configuration data processing complete.";

  void SetUp() override {
    ConnectTo(
        "1 TGx 6.01 vav\n2 THx 4.10\n3 NTC 1.05\n4 BC 2.00\n5 THx 5.21\n6 TGx 3.01\n"
        "7 TGx 6.01 compressors=4 vav gp mgv siccavel\n8 TGx 5.01 ignores=192\n9 THx 2.99");
    OpenOn(4);
    ClickTab("equipment");
  }
  // "E" for the equipment, and the numbers of the blocks.
  QString Visit(Address unit) {
    network->ForgetHeard();
    ClickNode(QString("Controller%1").arg(unit));
    Elapse(15'000);
    QString asked;
    for (const Frame& frame : network->HeardBy(unit)) {
      if (frame.group == GroupUnitTest && frame.command == UnitTest::AskEquipment) asked += 'E';
      if (frame.group == GroupOrvaBlock) asked += QString::number(frame.command - OrvaBlock::AskBlock);
    }
    return asked;
  }
  bool IsWaiting() const { return FindWindow(Diagnostic)->cursor().shape() == Qt::WaitCursor; }
  bool OffersStaging() const {
    for (int i = 0; i < 4; ++i)
      if (Find(Diagnostic, QString("cmdControlStaging(%1)").arg(i)).isEnabled()) return true;
    return false;
  }
};

TEST_F(EquipmentTabTest, AsksOnlyForWhatIsMissing) {
  EXPECT_EQ(Text("lblTitle(7)"), "Equipment Configuration is not available on the BC.");
  const std::pair<Address, const char*> visits[] = {{1, "E456780"},  {2, "E1456"}, {3, "346"},
                                                    {5, "E1456780"}, {1, "E"},     {3, "346"}};
  for (const auto& [unit, asked] : visits) {
    EXPECT_EQ(Visit(unit), asked);
    EXPECT_EQ(Text("lblmsg"), Complete);
    EXPECT_TRUE(OffersStaging());
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(Commands(unit), QStringList());
  }
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(EquipmentTabTest, SaysWhyThereAreGapsWhenNoTablesFit) {
  Visit(6);
  EXPECT_EQ(dialogs.AskedTexts(),
            QStringList{"This VRX has a newer version of ORVA. A new set of ORVA files are needed."});
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EquipmentTabTest, AVersionThatIsNotKnownYetIsNotCalledNewer) {
  Visit(8);
  ClickTab("orva");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(EquipmentTabTest, AUnitWithEveryBoardFitsANotebooksScreen) {
  constexpr int LetterSize = 11, Room = 560;  // what the tab has at 1366 x 768
  QFont font = QApplication::font();
  font.setPointSize(LetterSize);
  QApplication::setFont(font);
  EquipmentPanel panel;
  panel.show();
  panel.Enter({7, 0}, Arrival::ByTab);
  Elapse(15'000);
  ASSERT_TRUE(Caption(panel.findChild<QWidget*>("lblEquip(0)")).contains("MGV Board"));
  EXPECT_LE(panel.minimumSizeHint().height(), Room);
}

TEST_F(EquipmentTabTest, ASilentUnitShowsNothingOfTheOneBefore) {
  Visit(1);
  EXPECT_TRUE(Text("lblEquip(0)").contains("VAV Board"));
  network->Unplug(5);
  EXPECT_EQ(Visit(5), "E");
  network->Say({OwnAddress, GroupUnitTest, UnitTest::Equipment, 1, Hex("3df0020100")});
  Elapse(20'000);
  for (int label = 0; label <= 54; ++label) {
    const QString name = QString("lblEquip(%1)").arg(label);
    EXPECT_EQ(Text(name) + Find(Diagnostic, name).toolTip(), "") << label;
  }
  EXPECT_FALSE(OffersStaging());
  EXPECT_FALSE(IsWaiting());
  EXPECT_EQ(Text("lblmsg"), "Error processing command. Please press the corresponding tab to retry.");

  network->Plug(5);
  ClickTab("equipment");
  Elapse(15'000);
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EquipmentTabTest, ASlowUnitIsWaitedFor) {
  network->faults.extraDelay = 2500;
  Visit(5);
  EXPECT_TRUE(IsWaiting());
  EXPECT_EQ(Text("fraequip(0)"), "Heat Pump RTU") << "what has come is shown";
  EXPECT_FALSE(OffersStaging());
  Elapse(60'000);
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EquipmentTabTest, ABlockThatIsNotFilledIsAskedForAgain) {
  QByteArray& block = network->At<Controller>(2)->blocks[5];
  const char filled = std::exchange(block[27], 0);
  Visit(2);
  EXPECT_TRUE(Text("lblmsg").startsWith("Controller is resetting."));
  EXPECT_FALSE(OffersStaging());
  block[27] = filled;
  EXPECT_EQ(Visit(2), "E5");
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EquipmentTabTest, OnlyOldSoftwareMayLackBlock6) {
  for (const Address unit : {9, 2}) network->At<Controller>(unit)->refusedReads = {{6, Controller::NoAnswer}};
  EXPECT_EQ(Visit(9), "E14566");
  EXPECT_EQ(Text("lblmsg"), Complete);
  EXPECT_EQ(Text("lblEquip(31)"), "") << "the control mode stands in that block";
  EXPECT_FALSE(OffersStaging()) << "so do the zone sensor's stages";
  Visit(2);
  EXPECT_EQ(Text("lblmsg"), "Error processing command. Please press the corresponding tab to retry.");
  EXPECT_FALSE(OffersStaging());
}

TEST_F(EquipmentTabTest, OneLostAnswerForBlock6OfOldSoftwareLeavesNoGreyButton) {
  auto& refused = network->At<Controller>(9)->refusedReads;
  refused = {{6, Controller::NoAnswer}};
  ClickNode("Controller9");
  Elapse(5000);
  refused.clear();
  Elapse(15'000);
  EXPECT_TRUE(OffersStaging());
  EXPECT_NE(Text("lblEquip(31)"), "");
  EXPECT_EQ(Text("lblmsg"), Complete);
  EXPECT_FALSE(IsWaiting());
}

TEST_F(EquipmentTabTest, OldSoftwareThatRefusesBlock6SaysSoOnce) {
  network->At<Controller>(9)->refusedReads = {{6, OrvaBlock::BlockNotFound}};
  EXPECT_EQ(Visit(9), "E1456");
  Elapse(30'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Block 6 not found."});
  EXPECT_EQ(Text("lblmsg"), Complete);
}

TEST_F(EquipmentTabTest, PrintsAndSaves) {
  Visit(2);
  Choose(Diagnostic, "mnuPrintScreen");
  EXPECT_TRUE(printer.Lines().first().contains("EQUIPMENT CONFIGURATIONS FOR CONTROL 2-THx  ("));
  dialogs.WillEnter(home.filePath("equipment.txt"));
  Choose(Diagnostic, "mnuSaveScreenData");
  QFile file(home.filePath("equipment.txt"));
  ASSERT_TRUE(file.open(QFile::ReadOnly));
  EXPECT_TRUE(file.readAll().startsWith("EQUIPMENT CONFIGURATIONS FOR CONTROLLER 2-Heat Pump RTU  ("));
}
