// Right after the search: the shown unit is asked at once, and nothing is shown that no device has said.
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "diagnostic/controller_tree.h"
#include "status/report/status_report.h"
#include "tests/support/diagnostic_support.h"

namespace {

constexpr int AskStatus = 134, AskBoardRecords = 159;

class EarlyReadings : public DiagnosticTest {
 protected:
  // As early as the network view lets the user in: the unit has sent its first status, and no more.
  void OpenAtOnce(const QString& site, Address unit) {
    network = std::make_unique<SimulatedNetwork>(site);
    Connect({});
    ASSERT_TRUE(WaitUntil([unit] { return NetworkEstablished && HasSentStatus(unit); }, 600'000));
    window.Open(Selection{unit, 0}).Present();
    network->ForgetHeard();
  }
  qsizetype Asked(Address unit, int command) const { return network->Heard().count(Frame{unit, 6, command}); }
};

}  // namespace

TEST_F(EarlyReadings, TheFirstTickAsksForTheStatusAndTheBoards) {
  OpenAtOnce("1 TGx 5.01 gp", 1);
  Elapse(3400);
  SendBusMessage(Low, 9, 2, 0x90);  // any other poll
  SendBusMessage(Low, 9, 2, 0x90);
  network->ForgetHeard();
  Elapse(3400);
  EXPECT_EQ(Asked(1, AskStatus), 1);
  EXPECT_EQ(Asked(1, AskBoardRecords), 1);
}

TEST_F(EarlyReadings, OnABusyLineTheQuestionsDoNotPileUpNorCountAsUnanswered) {
  ConnectTo("1 TGx 5.01 gp zones=1-31\n2 TGx 5.01");
  OpenOn(1);
  for (int frame = 0; frame < 90; ++frame) SendBusMessage(High, 2, 5, 128);
  for (int second = 0; second < 120; ++second) {
    Elapse(1000);
    ASSERT_LE(WaitingFrames(Low), 6 + 1) << "one poll of this unit, and a question of the sweep";
    ASSERT_FALSE(HasFallenSilent(1));
  }
}

TEST_F(EarlyReadings, WhatABoardOrABlowerHasNotToldIsEmptyOnEveryTab) {
  constexpr int TwoExhaustStages = 8, ExhaustDrive = 16;
  const struct {
    Address unit;
    const char* tab;
    QStringList controls;
    const char* command = nullptr;
  } readings[] = {
      {1, "boards", {"lblGP1Data(10)", "lblGP1Data(2)", "lblGP2Data(6)", "lblGP2Data(8)"}},
      {1, "status", {"lbxFan(1)", "lblFanBlower(6)"}},
      {2, "status", {"lbxFan(0)"}},
      {3, "status", {"lblFanBlower(6)"}},
      {1, "economizer", {"lblEconExhaustFan(1)"}},
      {2, "economizer", {"lblEconExhaustFan(0)"}},
      {1, "test", {"lbltestVAV(0)", "lbltestVAV(1)", "lbltestVAV(2)", "lbltestVAV(5)"}},
      {2, "test", {"lbltestVAV(3)"}},
      {1, "test", {"lblTestMGVOutput(0)"}, "mnuTest(2)"},
  };
  const QString ignores =
      " ignores=158,159\n";  // the questions for the blower's data and the boards' records
  ConnectTo("1 TGx 6.01 vav mgv ecm" + ignores + "2 TGx 6.01 vav" + ignores + "3 NTC 1.05 ecm" + ignores);
  network->At<Controller>(1)->blocks[8][15] = TwoExhaustStages;
  network->At<Controller>(2)->blocks[8][15] = ExhaustDrive;
  OpenOn(1);
  for (const bool told : {false, true}) {
    for (const auto& [unit, tab, controls, command] : readings) {
      if (told) network->At<Controller>(unit)->ignoredQuestions = {};
      ClickTab("errors");
      ClickNode(QString("Controller%1").arg(unit));
      ClickTab(tab);
      Elapse(15'000);
      if (command) Choose(Diagnostic, command);
      Elapse(15'000);
      for (const QString& control : controls)
        EXPECT_EQ(Text(control).isEmpty(), !told)
            << tab << ' ' << (control + ' ' + Text(control)).toStdString();
    }
  }
}

TEST_F(EarlyReadings, TheBoardsReportHasNoReadingBeforeItHasCome) {
  ConnectTo("1 TGx 6.01 gp ignores=159");
  OpenOn(1);
  ClickTab("boards");
  Elapse(5000);
  Choose(Diagnostic, "mnuPrintScreen");
  EXPECT_TRUE(printer.Lines().join('|').simplified().contains("Relay Output Energized| Analog Ch1"))
      << printer.Lines().join('\n').toStdString();
}

TEST_F(EarlyReadings, NothingIsSaidForASensorOrAUnitThatHasSaidNothing) {
  ConnectTo("1 TGx 5.01 relayed-sensor dead-sensors\n2 TGx 5.01 ignores=134");
  const auto report = [](Address unit) {
    QStringList lines;
    for (const QString& line : StatusReport(ReportFor::Printer, unit, 1).Text()) lines << line.simplified();
    return lines.join('|');
  };
  OpenOn(1, 1);
  EXPECT_EQ(Text("lblDemand(0)") + Text("lblDemand(1)"), "---") << "occupancy and temperature";
  EXPECT_TRUE(report(1).contains("|Status:|Mode:|Zone Temperature: ---|")) << report(1).toStdString();
  EXPECT_TRUE(report(1).contains("|Occupied:|"));

  ClickNode("Controller2");
  EXPECT_EQ(Text("lblunitinfo(2)") + Text("lblSystemMode"), "Offline");
  UnitStatusTable[2][NoResponseRow] = 0;  // as before it had missed its polls
  ClickNode("2Zone1");
  EXPECT_EQ(Text("lblunitinfo(2)") + Text("lblSystemMode"), "");
  EXPECT_EQ(LiveNodeText({2, 1}), "ZON 1");
  EXPECT_TRUE(report(2).contains("|Status:|Mode:||SENSORS|")) << report(2).toStdString();
}

TEST_F(EarlyReadings, TheTestTabShowsNoOutputOfAUnitThatHasSentNoStatus) {
  const std::pair<Address, QStringList> states[] = {
      {1,
       {"lblTestK3", "lbltestDemands(0)", "lbltestMinDamper(1)", "lbltestSensors(4)", "lbltestSensors(0)"}},
      {2, {"lblNTCOutputTest(8)", "lblNTCOutputTest(19)"}}};
  ConnectTo("1 TGx 6.01 ignores=134\n2 NTC 1.05 ignores=134");
  OpenOn(1);
  ClickTab("test");
  for (const bool told : {false, true}) {
    for (const auto& [unit, controls] : states) {
      if (told) network->At<Controller>(unit)->ignoredQuestions = {};
      ClickNode(QString("Controller%1").arg(unit));
      Elapse(15'000);
      for (const QString& control : controls)
        EXPECT_EQ(Text(control).isEmpty(), !told) << (control + ' ' + Text(control)).toStdString();
      if (unit == 1) {
        EXPECT_EQ(Text("lblTestTitle(68)"), told ? "Current Error: None" : "Current Error Code: ");
      }
    }
  }
}
