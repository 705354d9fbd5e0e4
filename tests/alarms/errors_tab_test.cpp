// The Errors tab: which alarms a device has, what they mean, and how they are cleared and reported.
#include <QTest>

#include "alarms/alarm_texts.h"
#include "bus/line/send.h"
#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "platform/controls/lists.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/timer.h"
#include "tests/support/diagnostic_support.h"

namespace {

const QString Site = "1 TGx 5.01\n2 TCx 4.01\n3 NTC 1.05\n4 BC 2.00\n5 TGx 2.99 mode=0";

void Raise(SimulatedNetwork& network, Address unit, const QList<int>& codes) {
  Controller& controller = *network.At<Controller>(unit);
  controller.alarms = {};
  for (const int code : codes) controller.RaiseAlarm(code);
}

}  // namespace

class AlarmFilesTest : public ToolTest {};

TEST_F(AlarmFilesTest, EachKindOfDeviceHasItsOwnTexts) {
  PutFile("AlarmDatabase/ErrorCodes.dat", "1,\"Low, very low\",\"Look\"\n9,Second,\"\"\n");
  PutFile("AlarmDatabase/NTCErrorCodes.dat",
          "\"7\",\"no code\",\"\"\n7,\"first\",\"a\"\n7,\"again\",\"b\"\n3");
  const auto problem = [](int type, int code) {
    const auto text = FindAlarmText(type, code);
    return text ? text->problem : "-";
  };
  EXPECT_EQ(problem(0x3F, 1), "Low, very low");
  EXPECT_EQ(problem(0x3F, 2), "Second") << "rooftop controllers' texts go by their place";
  EXPECT_EQ(problem(0x3F, 3), "-");
  EXPECT_EQ(problem(NTCType, 7), "first");
  EXPECT_EQ(problem(NTCType, 3), "");
  EXPECT_EQ(problem(0x3F, 0), "-");
  EXPECT_NE(problem(BCType, 1), "-") << "the file that ships";
}

TEST_F(AlarmFilesTest, TheHistoryBeginsBehindThePointerAndSkipsEmptyPlaces) {
  for (int place = 0; place < AlarmsKept; ++place) AlarmCodes[1][place] = quint8(place + 1);
  AlarmCodes[1][5] = 0;
  for (const auto& [pointer, newest, oldest] :
       {std::tuple(247, 84, 1), {246, 1, 2}, {164, 83, 84}, {200, 47, 48}}) {
    const QList<PastAlarm> alarms = AlarmHistory(1, pointer);
    ASSERT_EQ(alarms.size(), 83);
    EXPECT_EQ(alarms.first().code, newest) << pointer;
    EXPECT_EQ(alarms.last().code, oldest) << pointer;
  }
}

TEST_F(DiagnosticTest, TheErrorsTabTellsWhatIsWrongAndWhatToDo) {
  ConnectTo(Site);
  Raise(*network, 2, {3, 13});
  AlarmTimeStamps[2][0] = "7/1/2026 9:15:00 AM";
  DeviceAlarmFlag[2] = true;
  OpenOn(2);
  ClickTab("errors");
  EXPECT_TRUE(window.Get()->cursor().shape() == Qt::WaitCursor);
  Elapse(5000);
  EXPECT_FALSE(window.Get()->cursor().shape() == Qt::WaitCursor);
  EXPECT_FALSE(DeviceAlarmFlag[2]) << "seen";
  EXPECT_EQ(Alarms(), (QStringList{"1\t13\tNot Available*", "2\t3\t7/1/2026 9:15:00 AM"}));
  EXPECT_EQ(Text("lblError(3)"), FindAlarmText(0x4F, 13)->problem);

  // The current alarm's texts follow it; those of the history stay.
  Click(Find(Diagnostic, "lblError(4)"));
  Raise(*network, 2, {20});
  Elapse(10'000);
  EXPECT_EQ(Text("lblError(4)"), "20");
  EXPECT_EQ(Text("lblError(3)"), FindAlarmText(0x4F, 20)->problem);
  Find<ListBox>(Diagnostic, "lstErrors").setCurrentRow(1);
  Raise(*network, 2, {0});
  Elapse(10'000);
  EXPECT_EQ(Text("lblError(4)"), "NONE");
  EXPECT_EQ(Text("lblError(5)"), FindAlarmText(0x4F, 3)->action);
  Raise(*network, 2, {128});  // there are no texts for it
  Elapse(10'000);
  Click(Find(Diagnostic, "lblError(4)"));
  EXPECT_EQ(Text("lblError(4)"), "128");
  EXPECT_EQ(Text("lblError(5)"), FindAlarmText(0x4F, 3)->action);
}

TEST_F(DiagnosticTest, OnlyTheAskedDeviceFillsTheAlarmList) {
  ConnectTo(Site);
  Raise(*network, 1, {7});
  Raise(*network, 5, {9});
  OpenOn(1);
  network->faults.extraDelay = 2000;
  ClickTab("errors");
  for (const int page : {2, 1, 0}) {
    network->Say({OwnAddress, GroupStatusRequest, StatusRequest::AlarmPage, 2, QByteArray(29, char(page))});
  }
  network->Say({OwnAddress, GroupStatusRequest, StatusRequest::AlarmsCleared, 2});
  // Nor does a page count that another tool has asked of unit 1, while this one waits for its first.
  network->Say({130, GroupStatusRequest, StatusRequest::AlarmPage, 1, QByteArray(29, 0)});
  Elapse(1000);
  EXPECT_EQ(Alarms(), QStringList()) << "what unit 2 says is not about unit 1";
  Elapse(12'000);
  EXPECT_EQ(Alarms(), QStringList{"1\t7\tNot Available*"});

  // A unit of old software is asked for its pointer first.
  network->faults.extraDelay = 0;
  network->ForgetHeard();
  ClickNode("Controller5");
  Elapse(6000);
  EXPECT_EQ(network->HeardBy(5).first().command, StatusRequest::AskAlarmPointer);
  EXPECT_EQ(Alarms(), QStringList{"1\t9\tNot Available*"});
}

TEST_F(DiagnosticTest, AnAlarmThatHasJustComeIsListedAsTheNewest) {
  ConnectTo(Site);
  OpenOn(4);
  ClickTab("errors");
  for (const Address unit : {1, 3, 5}) {
    Raise(*network, unit, {3});
    Elapse(120'000);
    network->At<Controller>(unit)->RaiseAlarm(13);  // since its last status
    network->ForgetHeard();
    ClickNode(QString("Controller%1").arg(unit));
    ASSERT_TRUE(WaitUntil([this] { return !Alarms().isEmpty(); }, 10'000));
    EXPECT_EQ(Alarms().first().left(4), "1\t13") << unit;

    Elapse(5000);
    network->ForgetHeard();
    Click(Diagnostic, "cmdAlarms(2)");
    ASSERT_TRUE(WaitUntil([&] { return network->Heard().contains(Frame{unit, 6, 162}); }, 10'000));
    network->At<Controller>(unit)->RaiseAlarm(20);  // between its pointer and its pages
    Elapse(15'000);
    EXPECT_EQ(Alarms().value(0).left(4), "1\t20") << unit;
    EXPECT_EQ(Alarms().size(), 3);
    ClickNode("Controller4");
  }
}

TEST_F(DiagnosticTest, AUnitThatRaisesAlarmsAllTheTimeLeavesTheListToItsReader) {
  ConnectTo(Site);
  OpenOn(1);
  Timer alarms(1500, [this] { network->At<Controller>(1)->RaiseAlarm(13); });
  alarms.SetEnabled(true);
  ClickTab("errors");
  Elapse(15'000);
  auto& list = Find<ListBox>(Diagnostic, "lstErrors");
  list.setCurrentRow(1);
  Elapse(15'000);
  EXPECT_EQ(list.currentRow(), 1);
}

TEST_F(DiagnosticTest, ALostAlarmPageIsAskedForAgainAndSilenceIsSaid) {
  ConnectTo(Site);
  Raise(*network, 1, {7});
  OpenOn(1);
  QList<int>& ignored = network->At<Controller>(1)->ignoredQuestions;
  ignored = {161};
  ClickTab("errors");
  Elapse(15'000);
  EXPECT_EQ(Text("lblmsg"), "Please wait. Looking for the alarm pointer.");
  ignored = {};
  Elapse(15'000);
  EXPECT_EQ(Alarms().size(), 1);

  ignored = {161};
  network->ForgetHeard();
  ClickTab("errors");
  Elapse(60'000);
  EXPECT_EQ(network->Heard().count(Frame{1, 6, 161}), 3);
  EXPECT_EQ(Text("lblmsg"), "Error processing the alarm data. Please click on the tab to retry.");
}

// The simulated units share the program's idea of the ring, so this one is written by hand.
TEST_F(DiagnosticTest, AllThreePagesAreAskedForAndFindTheirPlaceInTheRing) {
  ConnectTo(Site);
  OpenOn(5);
  network->Unplug(5);
  network->ForgetHeard();
  ClickTab("errors");
  const auto answer = [this](int question, int command, const QByteArray& data) {
    ASSERT_TRUE(WaitUntil(
        [&] {
          return network->Heard().contains(Frame{5, 6, question});
        },
        3000))
        << question;
    network->Say({OwnAddress, 6, command, 5, data});
  };
  const QByteArray empty(26, '\0');
  answer(167, 0x25, Hex("BE"));                         // 190: the newest is at place 56, the oldest at 57
  answer(162, 0x22, Hex("02 01") + empty + Hex("02"));  // places 0 to 27
  answer(161, 0x22, Hex("01 03") + empty + Hex("04"));  // 28 to 55
  answer(160, 0x22, Hex("00 05 06") + empty);           // 56 to 83
  Elapse(100);
  QStringList codes;
  for (const QString& line : Alarms()) codes << line.section('\t', 1, 1);
  EXPECT_EQ(codes.join(' '), "5 4 3 2 1 6");
}

TEST_F(DiagnosticTest, AnImpossiblePointerIsSaidBeforeAnythingIsRead) {
  ConnectTo(Site);
  network->At<Controller>(1)->status.Put(66, 12);
  Elapse(30'000);
  OpenOn(1);
  network->ForgetHeard();
  ClickTab("errors");
  Elapse(5000);
  EXPECT_EQ(dialogs.AskedTexts(),
            QStringList{"Error processing the alarm data. Please click on the tab to retry."});
  EXPECT_EQ(Text("lblmsg"), "") << "nothing is being looked for any more";
  for (const Frame& frame : network->HeardBy(1)) EXPECT_LT(frame.command, StatusRequest::AskAlarmPage0);
}

TEST_F(DiagnosticTest, ClearingEmptiesTheUnitsBufferAndTheScreen) {
  ConnectTo(Site);
  Raise(*network, 2, {3, 13});
  OpenOn(2);
  ClickTab("errors");
  Elapse(5000);
  AlarmTimeStamps[1][0] = AlarmTimeStamps[2][0] = "7/1/2026";
  network->ForgetHeard();
  Click(Diagnostic, "cmdAlarms(1)");
  Elapse(2000);
  EXPECT_EQ(Commands(2), QStringList{"6/168"});
  EXPECT_EQ(Text("lblmsg"), "Alarm buffer is cleared.");
  EXPECT_EQ(Alarms(), QStringList());
  EXPECT_EQ(AlarmTimeStamps[2][0], "");
  EXPECT_EQ(AlarmTimeStamps[1][0], "7/1/2026");
  Click(Diagnostic, "cmdAlarms(2)");
  Elapse(5000);
  EXPECT_EQ(Alarms(), QStringList{"No alarms found for this unit"});

  // A unit that doesn't answer: the wait ends by itself, and without a box.
  network->Unplug(2);
  Click(Diagnostic, "cmdAlarms(2)");
  EXPECT_TRUE(window.Get()->cursor().shape() == Qt::WaitCursor);
  Elapse(31'000);
  EXPECT_FALSE(window.Get()->cursor().shape() == Qt::WaitCursor);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(DiagnosticTest, AUnitThatConfirmsItsClearingLateLosesItsMarkToo) {
  ConnectTo(Site);
  for (const Address unit : {1, 2, 5}) DeviceAlarmFlag[unit] = true;
  OpenOn(1);
  ClickTab("errors");
  network->faults.extraDelay = 3000;
  for (const Address unit : {1, 2, 5}) {  // each before the one before has confirmed
    ClickNode(QString("Controller%1").arg(unit));
    Elapse(500);
    Click(Diagnostic, "cmdAlarms(1)");
    Elapse(1000);
  }
  Elapse(10'000);
  for (const Address unit : {1, 2, 5}) {
    EXPECT_EQ(Commands(unit), QStringList{"6/168"}) << unit;
    EXPECT_FALSE(DeviceAlarmFlag[unit]) << unit;
  }
}

TEST_F(DiagnosticTest, TheAlarmsGoToFilesAndPaper) {
  ConnectTo(Site);
  Raise(*network, 2, {3, 13});
  OpenOn(2);
  ClickTab("errors");
  Elapse(5000);
  const QString log = home.path() + "/alarms.txt", report = home.path() + "/report.txt";
  dialogs.WillEnter(log);
  Click(Diagnostic, "cmdAlarms(0)");
  EXPECT_EQ(ReadTextFile(log), "1\t13\tNot Available*\n2\t3\tNot Available*\n");
  dialogs.WillEnter(home.path() + "/nowhere/alarms.txt");
  Click(Diagnostic, "cmdAlarms(0)");
  EXPECT_TRUE(dialogs.AskedTexts().last().startsWith("Unable to Open Alarm Logfile : "));

  const AlarmText newest = *FindAlarmText(0x4F, 13);
  dialogs.WillEnter(report);
  Choose(Diagnostic, "mnuSaveScreenData");
  const QStringList saved = ReadTextFile(report).value_or("").split('\n');
  EXPECT_EQ(saved.first(), "VRX ALARMS FOR CONTROL 2-Electric/Electric RTU  (Plant2) created by Zelvo");
  EXPECT_EQ(saved.mid(saved.indexOf("1\t13\tNot Available*"), 6),
            (QStringList{"1\t13\tNot Available*", "Problem:", newest.problem, "Action:", newest.action, ""}));

  Choose(Diagnostic, "mnuPrintScreen");
  const QStringList lines = printer.Lines();
  EXPECT_EQ(lines.first().trimmed(), "VRX ALARMS FOR CONTROL 2-TCx  (Plant2) created by Zelvo");
  EXPECT_TRUE(lines.contains(QString(15, ' ') + "Problem:"));
}

TEST_F(DiagnosticTest, AlarmsThatHaveNotComeAreNeitherSeenNorSaved) {
  ConnectTo(Site);
  Raise(*network, 2, {3, 13});
  DeviceAlarmFlag[2] = true;
  OpenOn(2);
  const QString earlier = "1\t13\tNot Available*\n";
  const QString log = home.path() + "/alarms.txt", report = home.path() + "/report.txt";
  ASSERT_TRUE(WriteTextFile(log, earlier));
  const auto save = [&] {
    if (Find(Diagnostic, "cmdAlarms(0)").isEnabled()) {
      dialogs.WillEnter(log);
      Click(Diagnostic, "cmdAlarms(0)");
    }
    return ReadTextFile(log).value_or("");
  };
  const auto reports = [&] {
    dialogs.WillEnter(report);
    Choose(Diagnostic, "mnuSaveScreenData");
    Choose(Diagnostic, "mnuPrintScreen");
    return QList<bool>{ReadTextFile(report).value_or("").contains("The alarms have not been read."),
                       printer.Lines().join('\n').contains("The alarms have not been read.")};
  };
  const QList<bool> both(2, true), neither(2, false);

  network->At<Controller>(2)->ignoredQuestions = {160};
  ClickTab("errors");
  EXPECT_EQ(save(), earlier) << "still reading";
  Elapse(60'000);
  EXPECT_TRUE(DeviceAlarmFlag[2]);
  EXPECT_EQ(save(), earlier) << "in vain";
  EXPECT_EQ(reports(), both);

  network->At<Controller>(2)->ignoredQuestions = {};
  Click(Diagnostic, "cmdAlarms(2)");
  Elapse(10'000);
  EXPECT_FALSE(DeviceAlarmFlag[2]) << "seen";
  EXPECT_EQ(save().count('\n'), 2);
  EXPECT_EQ(reports(), neither);

  const QString saved = save();
  Click(Diagnostic, "cmdAlarms(1)");
  Elapse(2000);
  EXPECT_EQ(save(), saved) << "a list that was emptied takes the place of no file";

  DeviceAlarmFlag[2] = true;
  Click(Diagnostic, "cmdAlarms(2)");
  Click(Diagnostic, "cmdAlarms(1)");
  Elapse(2000);
  EXPECT_FALSE(DeviceAlarmFlag[2]) << "there is nothing left to look at";
}

TEST_F(DiagnosticTest, SampleTextsAreMarkedUntilTheSiteHasItsOwnFile) {
  ConnectTo(Site);
  OpenOn(2);
  ClickTab("errors");
  // On the screen, in the file, on paper.
  const auto marks = [&](const QString& node) {
    ClickNode(node);
    Elapse(5000);
    const QString report = home.path() + "/report.txt";
    dialogs.WillEnter(report);
    Choose(Diagnostic, "mnuSaveScreenData");
    Choose(Diagnostic, "mnuPrintScreen");
    return QList<bool>{IsShown(&Find(Diagnostic, "lblError(9)")),
                       ReadTextFile(report).value_or("").contains(SampleTextsWarning),
                       printer.Lines().join('\n').contains("are samples")};
  };
  const QList<bool> everywhere(3, true), nowhere(3, false);
  EXPECT_EQ(marks("Controller1"), everywhere);

  const QString file = "AlarmDatabase/ErrorCodes.dat";
  PutFile(file, *ReadTextFile(FileToRead(file)));
  EXPECT_EQ(marks("Controller2"), everywhere) << "a copy of the samples";

  PutFile(file, "1,\"Ours\",\"Look\"\n");
  EXPECT_EQ(marks("Controller1"), nowhere);
  EXPECT_EQ(marks("Controller3"), everywhere) << "thermostat controls have a file of their own";
}
