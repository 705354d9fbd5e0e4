// The Status tab on a network that answers: what it asks for, what it shows, what it prints.
#include <QCoreApplication>
#include <QEvent>

#include "bus/line/connect.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "status/status_panel.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

namespace {

// Notes which controls are painted.
class PaintWatcher : public QObject {
 public:
  explicit PaintWatcher(QWidget& panel) {
    panel.installEventFilter(this);
    for (QWidget* each : panel.findChildren<QWidget*>()) each->installEventFilter(this);
  }
  bool eventFilter(QObject* control, QEvent* event) override {
    if (event->type() == QEvent::Paint) painted << control->objectName();
    return false;
  }
  QStringList painted;
};

}  // namespace

class StatusPanelTest : public ToolTest {
 protected:
  StatusPanelTest() : network("5 TGx 5.01 compressors=4\n6 TGx 5.00\n7 TCx 4.01\n9 NTC 1.05\n12 BC 2.00") {
    PutOnTheLine(network);
    ConnectionChoice choice;
    choice.checkForNewControllers = true;
    Connect(choice);
    const auto everyoneHasReported = [] {
      for (const Address unit : {5, 6, 7, 9, 12})
        if (GetDataLevel(unit) < StatusKnown) return false;
      return true;
    };
    EXPECT_TRUE(WaitUntil(everyoneHasReported, 600000));
    QObject::connect(&panel, &DevicePanel::Said, [this](const QString& text) { said << text; });
    QObject::connect(&panel, &DevicePanel::Waiting, [this](bool on) { waiting = on; });
    panel.show();
  }
  QString Text(const char* control) { return Caption(panel.findChild<QWidget*>(control)); }

  QStringList Asked(Address unit) {
    QStringList asked;
    for (const Frame& frame : network.HeardBy(unit))
      if (frame.group == GroupOrvaBlock || frame.group == GroupUnitTest)
        asked << QString("%1/%2").arg(frame.group).arg(frame.command, 2, 16, QChar('0'));
    network.ForgetHeard();
    return asked;
  }

  SimulatedNetwork network;
  StatusPanel panel;
  QStringList said;
  bool waiting = false;
};

TEST_F(StatusPanelTest, AsksForWhatIsMissingAndShowsItsUnit) {
  network.ForgetHeard();
  panel.Enter({5, 0}, Arrival::ByTab);
  EXPECT_TRUE(waiting);
  EXPECT_EQ(Text("lblK146"), "") << "nothing is known of it";
  ASSERT_TRUE(WaitUntil([this] { return !waiting; }, 9000));
  EXPECT_EQ(said, (QStringList{"Please wait. Processing status data.", "Status data processing complete."}));
  EXPECT_EQ(Asked(5), (QStringList{"4/15", "4/18", "1/38"}));
  EXPECT_NE(Text("lblK146"), "");

  panel.Leave(Departure::AnotherDevice, 5);
  panel.Enter({7, 0}, Arrival::ByTab);
  EXPECT_FALSE(IsEnabled(panel.findChild<QWidget*>("lblCompressor4")));
  panel.Leave(Departure::AnotherDevice, 7);
  panel.Enter({5, 0}, Arrival::ByTab);
  ASSERT_TRUE(WaitUntil([this] { return !waiting; }, 9000));
  EXPECT_EQ(Asked(5), QStringList{"1/38"}) << "the parameters are there already";

  panel.Leave(Departure::AnotherDevice, 5);
  panel.Enter({6, 0}, Arrival::ByTab);
  ASSERT_TRUE(WaitUntil([this] { return !waiting; }, 9000));
  EXPECT_EQ(Asked(6), (QStringList{"4/15", "4/18", "1/38"})) << "as from 5.00 on";
}

TEST_F(StatusPanelTest, AUnitThatKeepsSilentEndsTheWait) {
  network.Unplug(7);
  panel.Enter({7, 0}, Arrival::ByTab);
  Elapse(11000);
  EXPECT_FALSE(waiting);
  EXPECT_EQ(said.last(), "");
}

TEST_F(StatusPanelTest, OneLostAnswerDoesNotHideTheOthers) {
  network.Unplug(5);
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(5000);
  network.Plug(5);
  Elapse(20000);
  EXPECT_NE(Text("lblK146"), "");
  EXPECT_EQ(said.last(), "Status data processing complete.");
}

TEST_F(StatusPanelTest, ALostAnswerLeavesItsRowsEmptyAndIsAskedForAgain) {
  const struct {
    Address unit;
    int block;
    int parameter, value;
    const char *control, *title;
    const char* named;  // as the answer has it
  } rows[] = {{5, 5, 26, 2, "lblSensors(3)", "lblunitstatus(9)", "OAC"},
              {6, 5, 26, 0, "lblSensors(3)", "lblunitstatus(9)", "CO2 IAQ"},
              {5, 8, 16, 8, "lbxFan(0)", "lblunitstatus(12)", "Stage 1"},
              {9, 5, 3, 1, "lbxFan(0)", "lblunitstatus(12)", "Smoke Alarm"}};
  for (const auto& [unit, block, parameter, value, control, title, named] : rows) {
    Controller& controller = *network.At<Controller>(unit);
    controller.blocks[block][parameter - 1] = char(value);
    controller.refusedReads = {{block, Controller::NoAnswer}};
    ForgetOrvaBlocks(unit);
    said.clear();
    panel.Enter({unit, 0}, Arrival::ByTab);
    Elapse(40'000);
    panel.Refresh();
    EXPECT_EQ(Text(control), "") << unit << ' ' << block;
    EXPECT_FALSE(said.contains("Status data processing complete.")) << unit << ' ' << block;
    EXPECT_FALSE(waiting);

    controller.refusedReads = {};
    Elapse(25'000);
    EXPECT_NE(Text(control), "") << unit << ' ' << block;
    EXPECT_EQ(Text(title), named);
    EXPECT_EQ(said.last(), "Status data processing complete.");
    Asked(unit);
    Elapse(60'000);
    EXPECT_EQ(Asked(unit), QStringList()) << "all is there";

    controller.refusedReads = {{block, Controller::NoAnswer}};
    ForgetOrvaBlocks(unit);  // as when the unit comes back after it was offline
    Elapse(20'000);
    EXPECT_EQ(said.last(), "") << "it is complete no longer";
    panel.Leave(Departure::AnotherDevice, unit);
  }
}

// As a controller answers that has just started.
TEST_F(StatusPanelTest, ABlockThatIsNotFilledYetIsReadWhenItIs) {
  constexpr int Filled = 27;
  const std::tuple<Address, int, const char*> rows[] = {
      {5, 5, "lblSensors(3)"}, {5, 8, "lbxFan(0)"}, {9, 5, "lbxFan(0)"}};
  for (const auto& [unit, block, control] : rows) {
    QByteArray& sent = network.At<Controller>(unit)->blocks[block];
    const char filled = std::exchange(sent[Filled], 0);
    ForgetOrvaBlocks(unit);
    said.clear();
    panel.Enter({unit, 0}, Arrival::ByTab);
    Elapse(5000);
    EXPECT_FALSE(waiting) << "everything has answered";
    const QStringList saidAtFirst{"Please wait. Processing status data.", ""};
    EXPECT_EQ(said, saidAtFirst) << "it isn't complete";
    Asked(unit);
    Elapse(60'000);
    const auto asked = Asked(unit).size();
    EXPECT_TRUE(asked >= 4 && asked <= 6) << asked;
    EXPECT_EQ(said, saidAtFirst) << "that needs no word";

    sent[Filled] = filled;
    Elapse(15'000);
    EXPECT_NE(Text(control), "");
    EXPECT_EQ(said.last(), "Status data processing complete.");
    panel.Leave(Departure::AnotherDevice, unit);
  }
}

// Such as block 5 of a unit that has none: it says so in a box, which must not come again and again.
TEST_F(StatusPanelTest, OnlyWhatAUnitRefusesIsNotAskedForAgain) {
  auto& refused = network.At<Controller>(5)->refusedReads;
  refused = {{5, OrvaBlock::BlockNotFound}, {8, Controller::NoAnswer}};
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(120'000);
  refused.remove(8);
  Elapse(25'000);
  panel.Refresh();
  EXPECT_NE(Text("lbxFan(0)"), "") << "that answer was only lost";
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Block 5 not found."});
  EXPECT_EQ(said.last(), "");
}

TEST_F(StatusPanelTest, WhatAUnitRefusesAnotherMasterIsStillAskedFor) {
  constexpr Address OtherMaster = 130;
  auto& refused = network.At<Controller>(5)->refusedReads;
  refused = {{5, Controller::NoAnswer}};
  panel.Enter({5, 0}, Arrival::ByTab);
  network.Say({OtherMaster, GroupOrvaBlock, OrvaBlock::BlockNotFound, 5, Hex("05")});
  Elapse(20'000);
  refused.clear();
  Elapse(25'000);
  EXPECT_NE(Text("lblSensors(3)"), "");
  EXPECT_EQ(said.last(), "Status data processing complete.");
}

TEST_F(StatusPanelTest, ThermostatAndBuildingControllerHaveTheirOwnScreens) {
  panel.Enter({9, 0}, Arrival::ByTab);
  ASSERT_TRUE(WaitUntil([this] { return !waiting; }, 9000));
  EXPECT_EQ(Text("fraustatus(5)"), "Cooling Outputs");
  panel.Leave(Departure::AnotherDevice, 9);
  panel.Enter({12, 0}, Arrival::ByTab);
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(IsShown(panel.findChild<QWidget*>("fraBCStatus(0)")));
  EXPECT_FALSE(IsShown(panel.findChild<QWidget*>("fraUnitStatus")));
  EXPECT_NE(Text("lblOutputs(0)"), "");
}

TEST_F(StatusPanelTest, ARefreshTouchesOnlyWhatChanged) {
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(9000);
  panel.Refresh();
  QCoreApplication::processEvents();
  PaintWatcher watcher(panel);
  panel.Refresh();
  QCoreApplication::processEvents();
  EXPECT_EQ(watcher.painted, QStringList());
  UnitStatusTable[5][10] ^= 0x40;
  panel.Refresh();
  QCoreApplication::processEvents();
  EXPECT_TRUE(watcher.painted.contains("lblSensors(0)"));
  EXPECT_FALSE(watcher.painted.contains("lblK1"));
}

TEST_F(StatusPanelTest, PrintsAndSavesWhatItShows) {
  NetworkName = "Mall";
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(9000);
  EXPECT_TRUE(panel.PrintReport());
  const QStringList printed = printer.Lines(true);
  EXPECT_EQ(printed.value(0).trimmed(), "*_STATUS FOR UNIT 5-TGx  (Mall) created by Zelvo_*");
  EXPECT_TRUE(printed.contains("          *COMPRESSORS*"));
  const QString outdoor = "          OAT (RT17):                            " + Text("lblSensors(0)");
  EXPECT_TRUE(printed.contains(outdoor)) << outdoor.toStdString();

  printer.works = false;
  EXPECT_FALSE(panel.PrintReport());
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Please check your printer connection."});

  dialogs.WillEnter(home.path() + "/status.txt");
  EXPECT_TRUE(panel.SaveReport());
  QFile file(home.path() + "/status.txt");
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  const QString saved = QString::fromLatin1(file.readAll());
  EXPECT_TRUE(saved.startsWith(
      "STATUS FOR CONTROLLER 5-Gas/Electric RTU  (Mall) created by Zelvo\r\n\r\nPrinted on "));
  EXPECT_TRUE(saved.contains("\r\nOAT (RT17):                            " + Text("lblSensors(0)") + "\r\n"));
}

TEST_F(StatusPanelTest, NobodyWaitsForWhatAUnitRefusesAndTheNextVisitAsksAgain) {
  auto& refused = network.At<Controller>(5)->refusedReads;
  refused = {{5, OrvaBlock::ReadWriteError}};
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(2000);
  EXPECT_FALSE(waiting);
  refused.clear();
  panel.Leave(Departure::AnotherDevice, 5);
  panel.Enter({5, 0}, Arrival::ByTab);
  Elapse(5000);
  EXPECT_EQ(said.last(), "Status data processing complete.");
}
