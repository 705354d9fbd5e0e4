// From the set-up window to the rows in the files.
#include <QDir>
#include <QProgressBar>
#include <QRegularExpression>

#include "bus/messages.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "datalog/log_file.h"
#include "datalog/setup_window.h"
#include "platform/files/program_files.h"
#include "platform/registry/settings.h"
#include "tests/datalog/datalog_support.h"
#include "tests/support/full_disk.h"

namespace {

const QString Site = "1 TGx 5.01\n3 THx 6.01 zones=1-2\n5 BC 2.00\n32 TGx 4.01\n";
const QString First = "01   VRX";
constexpr int Minute = 60'000;

QString Values(const QString& row) { return row.mid(28); }
QString Title() { return FindWindow(ProgressWindow)->windowTitle(); }

}  // namespace

TEST_F(LoggingTest, AnHourGivesEachTickedControllerItsFileAndItsSheet) {
  ConnectTo(Site);
  OpenSetup();
  auto& list = Find<ListBox>(SetupWindow, "lstUnitInfo");
  EXPECT_EQ(list.Lines().join('|'), "01   VRX|03   VRX|     ZON 01|     ZON 02|05   BC|32   VRX");
  const QRect line = list.visualItemRect(list.item(4));
  Click(*list.viewport(), QPoint(line.left() + line.height() / 2, line.center().y()));  // on its box
  EXPECT_EQ(list.item(4)->checkState(), Qt::Checked);
  EXPECT_TRUE(Find(SetupWindow, "fradlogbcdata").isVisible());
  Click(SetupWindow, "cmdbcdataselectall");
  Tick({"32   VRX", "chkData(2)", "chkZoneData(5)"});
  SetTimes("1 minutes", "1 hours");
  ASSERT_EQ(Start(), QStringList());
  EXPECT_FALSE(FindWindow(SetupWindow));
  EXPECT_EQ(Title(), "1.67% - Data Logging Progress");
  EXPECT_FALSE(Find(ProgressWindow, "cmdExcel").isEnabled());

  Elapse(61 * Minute);
  EXPECT_EQ(Title(), "100% - Data Logging Progress");
  EXPECT_EQ(QDir(Folder()).entryList(QDir::Files).join(' '), "run_Controller32.txt run_Controller5.txt");
  const QStringList log = Log(32);
  ASSERT_EQ(log.size(), 62);
  EXPECT_EQ(log[0], "Controller 32,3,62");
  EXPECT_EQ(log[1], "Time Stamp,   Outdoor Air Temp.,Occupied");
  EXPECT_TRUE(log[61].contains(QRegularExpression(R"(^"07/01/2026 09:\d\d:\d\d AM",   \d\d\.\d,[01]$)")));
  EXPECT_EQ(Log(5).first(), "Controller 5,21,62");

  Click(ProgressWindow, "cmdExcel");
  Elapse(100);
  ASSERT_EQ(documents.opened, QStringList{Folder() + "run.xlsx"});
  EXPECT_FALSE(FindWindow(ProgressWindow));
  const auto cells = CellsOfSheet(documents.opened[0], 2);
  EXPECT_EQ(cells["A1"], "\"Controller 32\"");
  EXPECT_DOUBLE_EQ(cells["B62"].toDouble(), Values(log[61]).section(',', 0, 0).toDouble());
  EXPECT_EQ(InWorkbook(documents.opened[0], "xl/charts/chart1.xml").count("<c:ser>"), 20);
}

TEST_F(LoggingTest, TheSetupRefusesWhatCannotRun) {
  ConnectTo(Site);
  OpenSetup();
  const auto refused = [this](const QString& reason) {
    EXPECT_EQ(Start(), QStringList{reason});
    EXPECT_FALSE(FindWindow(ProgressWindow));
  };
  Enter("txtFilename", "");
  refused("Please Select a destination filename.");
  for (const char* name : {"../up", "a\\b", "what?", "tab\tbed"}) {
    Enter("txtFilename", name);
    refused("Error: The filename you entered contains invalid characters.");
  }
  Enter("txtFilename", "run.txt");
  Tick({"     ZON 01"});
  refused("Error: You need to select units for data logging.");
  Tick({First});
  refused("Error: You need to select the data for logging.");
  Tick({"05   BC", "chkData(7)"});
  refused("Error: You need to select BC data for logging.");
  Tick({"chkBCData(4)"});
  SetTimes("1 seconds", "1 days");
  refused("Error: Too many data for Excel sheet, please decrease the logging time.");
  SetTimes("1 seconds", "18 hours");
  Find<QCheckBox>(SetupWindow, "chkPCTime").setChecked(false);
  refused("Error: The start time that you setup has passed already.");
  SetTimes("0 seconds", "18 hours");
  Elapse(2000);
  refused("The interval must be a positive number between 1 to 60.");

  dialogs.asked.clear();
  EXPECT_TRUE(Find(SetupWindow, "txtIntervalNo").hasFocus());
  Click(SetupWindow, "cmdCancel");
  EXPECT_FALSE(FindWindow(SetupWindow));
  EXPECT_TRUE(dialogs.asked.isEmpty());
}

TEST_F(LoggingTest, APeriodShorterThanTheIntervalIsSetBack) {
  OpenSetup();
  SetTimes("1 days", "1 hours");
  Find(SetupWindow, "cboPeriodUnit").setFocus();
  Find(SetupWindow, "txtFilename").setFocus();
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Error: Logging Interval is longer than Logging Period."});
  EXPECT_EQ(Find<ComboBox>(SetupWindow, "cboPeriodUnit").currentText(), "days");
}

TEST_F(LoggingTest, OldLogsGoOnlyAfterOneQuestionAndWhenAllNewOnesCanBeMade) {
  ConnectTo(Site);
  PutFile("DataLogging/run_Controller1.txt", "old");
  PutFile("DataLogging/run_Controller3.txt", "old");
  QDir(Folder()).mkdir("run_Controller32.txt");
  OpenSetup();
  Tick({First, "03   VRX", "32   VRX", "chkData(7)"});
  dialogs.WillAnswer(Answer::No);
  EXPECT_EQ(Start().size(), 1);
  EXPECT_TRUE(Start().last().contains("run_Controller32.txt: "));
  EXPECT_EQ(Log(1), QStringList{"old"});

  QDir(Folder()).rmdir("run_Controller32.txt");
  EXPECT_EQ(Start().size(), 1);
  EXPECT_EQ(Log(1).size(), 3);
}

TEST_F(LoggingTest, ALaterStartWaitsAndMayTakeMoreSamplesThanExpected) {
  ConnectTo(Site);
  OpenSetup();
  Tick({First, "chkData(7)"});
  SetTimes("7 seconds", "1 minutes");
  Find<QCheckBox>(SetupWindow, "chkPCTime").setChecked(false);
  Find<ComboBox>(SetupWindow, "cboMinute").setCurrentText("10");
  ASSERT_EQ(Start(), QStringList());
  Clock::SimulateSetting(-3600);  // the start is a time of day
  Elapse(static_cast<int>(Clock::Today().time().msecsTo(QTime(8, 9, 59))));
  EXPECT_EQ(Log(1).size(), 2);
  EXPECT_EQ(Title(), "0% - Data Logging Progress");
  Elapse(59'000);
  EXPECT_EQ(Title(), "112.50% - Data Logging Progress");
  EXPECT_EQ(Log(1).value(2), "\"07/01/2026 08:10:00 AM\",   0");
  EXPECT_EQ(Log(1).last(), "\"07/01/2026 08:10:56 AM\",   0");
  Elapse(3000);
  EXPECT_EQ(Title(), "100% - Data Logging Progress");
}

TEST_F(LoggingTest, WhatIsNotKnownStaysEmptyUnderItsColumn) {
  ConnectTo(Site);
  OpenSetup();
  Tick({First, "chkData(7)", "chkData(8)"});
  SetTimes("1 minutes", "1 hours");
  Start();
  network->Unplug(1);
  Elapse(5 * Minute);
  EXPECT_EQ(Values(Log(1).last()), ",");
  network->Plug(1);
  Elapse(5 * Minute);
  EXPECT_EQ(Values(Log(1).last()), "0,0");
  Disconnect();  // as it stands while the message of a lost link waits for somebody
  Elapse(2 * Minute);
  EXPECT_EQ(Values(Log(1).last()), ",");
}

TEST_F(LoggingTest, ABoardThatHasNeverAnsweredHasEmptyFields) {
  ConnectTo(Site);
  GPBoardPresent[1] = true;  // named by the unit, which answers no question about it
  OpenSetup();
  Tick({First, "chkData(7)", "chkData(15)"});
  SetTimes("10 seconds", "1 minutes");
  Start();
  Elapse(Minute);
  EXPECT_EQ(Values(Log(1).last()), "0" + QString(",").repeated(11));
}

TEST_F(LoggingTest, AUnitThatHasNeverSentItsStatusHasEmptyFields) {
  ConnectTo(Site);
  LogRun run({{7}, AllDataItems(), {}, {}, {}, FolderForUser(LogFolder), "run"});
  run.Begin(Clock::SteadySeconds());
  EXPECT_EQ(Values(Log(7).last()).remove(','), "");
}

TEST_F(LoggingTest, SettingTheClockMovesTheStampsAndNothingElse) {
  ConnectTo(Site);
  for (const int seconds : {-3600, 7200}) {
    OpenSetup();
    Tick({First, "chkData(7)"});
    SetTimes("1 minutes", "10 minutes");
    Start();
    const Moment begun = Now();
    Elapse(5 * Minute - 500);
    Clock::SimulateSetting(seconds);
    Elapse(6 * Minute);
    EXPECT_EQ(Title(), "100% - Data Logging Progress");
    EXPECT_EQ(Log(1).filter(QRegularExpression(", +0$")).size(), 10) << seconds;
    EXPECT_TRUE(Log(1).last().contains(StampOf(begun + 9 * 60 + seconds))) << seconds;
  }
}

TEST_F(LoggingTest, AfterASleepOldValuesAreNotLoggedAndTheEndShowsWhatWasTaken) {
  ConnectTo(Site);
  OpenSetup();
  Tick({First, "chkData(7)"});
  SetTimes("1 minutes", "1 hours");
  Start();
  Elapse(10 * Minute - 3000);
  network->Unplug(1);
  Clock::SimulateSleep(45 * 60);
  Elapse(1000);
  EXPECT_EQ(Values(Log(1).last()), "");
  Elapse(6 * Minute);
  EXPECT_EQ(Log(1).size(), 2 + 16);
  EXPECT_EQ(Title(), "26.67% - Data Logging Progress");
  EXPECT_EQ(Find<QProgressBar>(ProgressWindow, "prgDLog").value(), 26);
}

TEST_F(LoggingTest, WhatNobodyAsksForWhileAnotherMasterKeepsTheBusRunsOut) {
  ConnectTo("1 TGx 6.01 gp\n32 TGx 4.01\n");
  OpenSetup();
  Tick({First, "32   VRX", "chkData(7)", "chkZoneData(5)", "chkData(15)"});
  SetTimes("10 seconds", "1 hours");
  Start();
  // The short status tells whether the unit is occupied, but nothing of fresh-air tempering.
  for (const auto& [command, fields] : {std::pair{StatusRequest::AskStatus, "^0,[01],{11}$"},
                                        {StatusRequest::AskShortStatus, "^,[01],{11}$"}}) {
    const Frame question{1, GroupStatusRequest, command, 130};
    for (int second = 0; second < 180; second += 2) {
      network->Say(question);
      network->Hear(question.Bytes());
      Elapse(2000);
    }
    EXPECT_TRUE(Values(Log(1).last()).contains(QRegularExpression(fields))) << Log(1).last().toStdString();
    EXPECT_EQ(Values(Log(32).last()), ",");
  }
  Elapse(Minute);
  EXPECT_FALSE(Log(1).last().contains(",,"));
  EXPECT_TRUE(Values(Log(32).last()).contains(QRegularExpression("^0,[01]$")));
}

TEST_F(LoggingTest, SlowPollsAndALostAnswerLeaveNoGap) {
  ConnectTo(Site + "130 Master 1.02\n");
  OpenSetup();
  Tick({"03   VRX", "32   VRX", "chkData(7)"});
  SetTimes("10 seconds", "1 hours");
  Start();
  for (int minute = 0; minute < 20; ++minute) {
    if (minute == 5) OpenOn(1);
    if (minute == 15) UnloadWindow(Diagnostic);
    network->faults.swallowed = minute % 3 == 0;
    Elapse(Minute);
  }
  for (const Address unit : {3, 32}) {
    EXPECT_GT(Log(unit).size(), 120);
    EXPECT_EQ(Log(unit).filter(QRegularExpression(", +$")), QStringList());
  }
}

TEST_F(LoggingTest, ASensorThatFailsOrComesBackShiftsNothing) {
  ConnectTo(Site);
  auto& status = UnitStatusTable[1];
  status[7] = status[10] = 100;
  status[8] = 255;
  const DataItems all = AllDataItems();
  LogRun run({{1}, all.mid(3, 3), {1, TimeUnit::Seconds}, {}, {}, FolderForUser(LogFolder), "run"});
  run.Begin(0);
  status[7] = 0;
  status[8] = 100;
  run.GoOn(1);
  EXPECT_EQ(Log(1).value(1), "Time Stamp,   Return Air Temp.,Outdoor Air Temp.");
  EXPECT_EQ(Values(Log(1).value(2)), "96.5,68.0");
  EXPECT_EQ(Values(Log(1).value(3)), ",68.0");
}

TEST_F(LoggingTest, LostRowsDoNotEndTheRunAndAreCountedAtItsEnd) {
  ConnectTo(Site);
  OpenSetup();
  Tick({First, "chkData(7)"});
  SetTimes("10 seconds", "1 minutes");
  Start();
  QDir().rename(Folder(), home.filePath("away"));
  Elapse(25'000);
  QDir().rename(home.filePath("away"), Folder().chopped(1));
  EXPECT_TRUE(dialogs.asked.isEmpty());
  Elapse(Minute);
  EXPECT_EQ(Log(1).size(), 2 + 4);
  EXPECT_EQ(Title(), "66.67% - Data Logging Progress");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("2 of 6 rows could not be written"));
}

TEST_F(LoggingTest, AFullDiskLeavesNoHalfLine) {
  PutFile("log.txt", "first\n");
  EXPECT_FALSE(WithRoomFor(10, [] { return AppendRow(FileToRead("log.txt"), "second\r\n"); }));
  EXPECT_EQ(FileText("log.txt"), "first\n");
}

TEST_F(LoggingTest, TheMenuRestsExactlyWhileARunGoesOnAlsoInANewWindow) {
  ConnectTo(Site);
  const auto offered = [](const char* item = "mnuAction(3)") {
    return Find<QAction>(Diagnostic, item).isEnabled();
  };
  WriteSetting("KV/SupervisoryPasscode", "BRAZEK");
  const auto openAsSupervisor = [this] {
    OpenOn(1);
    dialogs.WillEnter("BRAZEK");
    Choose(Diagnostic, "mnuEnableSuper");
  };
  openAsSupervisor();
  const std::function<void()> ends[] = {[] { Click(ProgressWindow, "cmdStop"); }, [] { Elapse(Minute); },
                                        [] { UnloadWindow(ProgressWindow); }};
  for (const auto& end : ends) {
    Choose(Diagnostic, "mnuAction(3)");
    EXPECT_TRUE(FindWindow(SetupWindow) && !FindWindow(ProgressWindow));
    Enter("txtFilename", "run");
    Tick({First, "chkData(7)", "chkPCTime"});
    Start();
    EXPECT_FALSE(offered());
    EXPECT_TRUE(offered("mnuAction(2)"));
    UnloadWindow(Diagnostic);
    openAsSupervisor();
    Elapse(30'000);
    EXPECT_FALSE(offered());
    end();
    EXPECT_TRUE(offered());
    Elapse(Minute);
    EXPECT_EQ(Log(1).size(), 4);
  }
}
