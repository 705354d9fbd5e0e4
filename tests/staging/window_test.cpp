// The staging windows as the equipment tab opens them.
#include <QImageReader>

#include "bus/download.h"
#include "core/orva_blocks.h"
#include "tests/support/diagnostic_support.h"

class StagingWindowTest : public DiagnosticTest {
 protected:
  static inline const QString Sensor = "frmZVSensorControlStaging",
                              Thermostat = "frmZVThermostatControlStaging";

  void SetUp() override {
    ConnectTo("1 TGx 6.01 vav four-stage\n2 TGx 6.01\n3 TCx 4.10 mode=0\n4 NTC 1.05\n5 NTC 1.05 mode=0");
    OpenOn(1);
    ClickTab("equipment");
  }
  void Visit(Address unit) {
    ClickNode(QString("Controller%1").arg(unit));
    Elapse(15'000);
    network->ForgetHeard();
  }
  void Press(int button) { Click(Diagnostic, QString("cmdControlStaging(%1)").arg(button)); }
  QString BlocksAsked(Address unit) const {
    QString asked;
    for (const Frame& frame : network->HeardBy(unit))
      if (frame.group == GroupOrvaBlock) asked += QString::number(frame.command - OrvaBlock::AskBlock);
    return asked;
  }
  static QString In(const QString& window, const QString& label) { return Caption(&Find(window, label)); }
};

TEST_F(StagingWindowTest, EachButtonOpensItsWindowInPlaceOfTheDiagnosticWindow) {
  const std::tuple<Address, int, QString, const char*> cases[] = {{1, 0, Sensor, "3"},
                                                                  {1, 0, Sensor, ""},
                                                                  {1, 2, "frmZVDischargeControlStaging", ""},
                                                                  {1, 3, "frmZVFATControlStaging", ""},
                                                                  {3, 1, Thermostat, "5"},
                                                                  {4, 0, "frmZV_NTCSensorStaging", ""},
                                                                  {5, 1, "frmZV_NTCTStatStaging", ""}};
  for (const auto& [unit, button, name, asked] : cases) {
    Visit(unit);
    const QString boards = Text("lblEquip(0)");
    Press(button);
    Elapse(5000);
    EXPECT_TRUE(FindWindow(Diagnostic)->isHidden());
    EXPECT_EQ(In(name, "lblAD"), Text("lblunitinfo(1)"));
    EXPECT_EQ(BlocksAsked(unit), asked);
    EXPECT_EQ(Commands(unit), QStringList());
    Click(name, "cmdBack");
    EXPECT_FALSE(FindWindow(name));
    EXPECT_TRUE(FindWindow(Diagnostic)->isVisible());
    EXPECT_EQ(Text("lblEquip(0)"), boards);
  }
}

TEST_F(StagingWindowTest, ShowsItsOwnUnitWhoeverSentBlocksLast) {
  network->At<Controller>(2)->blocks[6][7] = 8;
  Visit(1);
  Visit(2);
  Visit(1);
  Press(0);
  EXPECT_EQ(In(Sensor, "lblHeatingStageDownTimer"), "") << "the heating block is on its way";
  Elapse(5000);
  EXPECT_EQ(In(Sensor, "lblCoolingDeadband"), "1.00 °F");
  EXPECT_EQ(In(Sensor, "lblHeatingStageDownTimer"), "4 mins");
}

TEST_F(StagingWindowTest, TheThermostatsTextsWaitForTheUnitsOwnAnswer) {
  Visit(3);
  network->Unplug(3);
  Press(1);
  Download other;
  other.Start({Question(2, GroupOrvaBlock, OrvaBlock::AskBlock + 5)});
  Elapse(30'000);
  ASSERT_TRUE(HasOrvaBlock(2, 5));
  EXPECT_EQ(In(Thermostat, "lbl4StageCoolData(0)"), "");
  EXPECT_EQ(FindWindow(Thermostat)->cursor().shape(), Qt::WaitCursor);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());

  network->Plug(3);  // it is asked again by itself
  Elapse(15'000);
  EXPECT_EQ(In(Thermostat, "lblUnitSize"), "2 Compressor\nWith Economizer");
  EXPECT_EQ(FindWindow(Thermostat)->cursor().shape(), Qt::ArrowCursor);
}

TEST_F(StagingWindowTest, WhatAUnitRefusesIsAskedForOnce) {
  const std::tuple<Address, int, int, QString> cases[] = {{2, 3, 0, Sensor}, {3, 5, 1, Thermostat}};
  for (const auto& [unit, block, button, name] : cases) {
    Visit(unit);
    network->At<Controller>(unit)->refusedReads = {{block, OrvaBlock::ReadWriteError}};
    dialogs.asked.clear();
    Press(button);
    Elapse(60'000);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Error in reading/writing the ORVA Block."});
    EXPECT_EQ(FindWindow(name)->cursor().shape(), Qt::ArrowCursor);
    Click(name, "cmdBack");
  }
}

TEST_F(StagingWindowTest, ALateBlockOpensNoWindow) {
  Visit(3);
  network->faults.extraDelay = 2500;
  Press(1);
  Elapse(1500);
  FindWindow(Thermostat)->close();
  Elapse(15'000);
  EXPECT_FALSE(FindWindow(Thermostat));
  EXPECT_TRUE(FindWindow(Diagnostic)->isVisible());
}

TEST_F(StagingWindowTest, ALostLinkClosesBothWindows) {
  Visit(1);
  Press(2);
  network->HangUp();
  Elapse(30'000);
  EXPECT_FALSE(FindWindow("frmZVDischargeControlStaging"));
  EXPECT_FALSE(FindWindow(Diagnostic));
}

TEST_F(StagingWindowTest, PrintsAndSavesAndSaysWhenThatFails) {
  Visit(1);
  Press(0);
  Click(Sensor, "cmdPrint");
  EXPECT_EQ(printer.pictures.size(), 1);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  printer.works = false;
  Click(Sensor, "cmdPrint");
  EXPECT_EQ(dialogs.AskedTexts().value(0), "Please check your printer connection.");

  const QString good = home.filePath("roof 4.10"), bad = home.filePath("no/such/folder");
  for (const QString& path : {good, bad}) {
    dialogs.WillEnter(path);
    Click(Sensor, "cmdSave");
    EXPECT_EQ(dialogs.AskedTexts().last(),
              path + ".bmp" +
                  (path == good ? " is saved." : " could not be saved. Choose another folder or name."));
  }
  EXPECT_EQ(QImageReader::imageFormat(good + ".bmp"), "bmp");
  EXPECT_TRUE(FindWindow(Sensor)->isVisible());
}
