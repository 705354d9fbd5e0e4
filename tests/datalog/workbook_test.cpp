// Logs become workbooks: by the Excel button of a run, and by Browse Log.
#include <sys/stat.h>

#include <QDir>
#include <QXmlStreamReader>

#include "connection/connection_window.h"
#include "datalog/progress_window.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/files/workbook.h"
#include "tests/datalog/datalog_support.h"
#include "tests/support/full_disk.h"

namespace {

const QString Stamp = "\"01/03/2024 06:00:00 PM\",   ";
const QString NoReport = "MS Excel is not available in this PC. Report cannot be viewed";

class WorkbookTest : public LoggingTest {
 protected:
  // Gives the workbook that was opened.
  QString Import(const QString& log) {
    PutFile("DataLogging/old.txt", log);
    documents.opened.clear();
    dialogs.asked.clear();
    dialogs.WillEnter(Folder() + "old.txt");
    connection.Open().Present();
    Click("frmStartUp", "cmdBrowseLogFile");
    Elapse(100);
    return documents.opened.value(0);
  }

  // Of the units 1 and 2, stopped after its first row.
  LogProgressWindow& StoppedRun() {
    LogRun run({{1, 2}, AllDataItems(), {}, {}, {}, FolderForUser(LogFolder), "run"});
    EXPECT_EQ(run.Begin(0), "");
    progress.Open(run).Present();
    Click(ProgressWindow, "cmdStop");
    return *progress.Get();
  }
  void ClickExcel() {
    Click(ProgressWindow, "cmdExcel");
    Elapse(100);
  }
  QString Chart() const { return InWorkbook(documents.opened.last(), "xl/charts/chart1.xml"); }

  WindowSlot<ConnectionWindow> connection;
  WindowSlot<LogProgressWindow> progress;
};

}  // namespace

TEST_F(WorkbookTest, EveryLineIsARowWhateverLine1Announces) {
  const QString book = Import("Controller 5,2000000000,3\nTime Stamp,   In,Out\n" + Stamp + ",-3.25\n" +
                              Stamp + "7\n\n\"01/03/2024 12:00:00 AM\",   =1+1,nan");
  const QMap<QString, QString> expected = {{"A1", "\"Controller 5\""},
                                           {"A2", "\"Time Stamp\""},
                                           {"B2", "\"In\""},
                                           {"C2", "\"Out\""},
                                           {"A3", "45294.75"},
                                           {"C3", "-3.25"},
                                           {"A4", "45294.75"},
                                           {"B4", "7"},
                                           {"A5", "45294"},
                                           {"B5", "\"=1+1\""},
                                           {"C5", "\"nan\""}};
  EXPECT_EQ(CellsOfSheet(book), expected);
  const QString styles = InWorkbook(book, "xl/styles.xml");
  EXPECT_TRUE(styles.contains(R"("m\/d\/yy h:mm:ss AM/PM")") && styles.contains("\"###0.0\""));
  EXPECT_EQ(Chart().count("<c:ser>"), 2);
  EXPECT_TRUE(Chart().contains("'Controller 5'!$C$3:$C$5"));
}

TEST_F(WorkbookTest, ALogWithoutValuesKeepsItsStampsAndGetsNoChart) {
  const QString book = Import("Controller 5,1,4\nTime Stamp,   \n" + Stamp + '\n' + Stamp + '\n');
  EXPECT_EQ(CellsOfSheet(book).keys().join(' '), "A1 A2 A3 A4");
  EXPECT_EQ(Chart(), "");
}

TEST_F(WorkbookTest, AControlCharacterInLine1SpoilsNoPartOfTheFile) {
  const QString book = Import("Controller\x01 5,2,3\nTime Stamp,   In\n" + Stamp + "7\n");
  for (const char* part : {"xl/workbook.xml", "xl/charts/chart1.xml", "docProps/app.xml"}) {
    QXmlStreamReader xml(InWorkbook(book, part));
    while (!xml.atEnd()) xml.readNext();
    EXPECT_EQ(xml.errorString(), "") << part;
  }
}

TEST_F(WorkbookTest, TheChartTakes256000Cells) {
  const QString book =
      Import("Wide,1000,2\nTime Stamp" + QString(",v").repeated(999) + '\n' + (Stamp + "1\n").repeated(300));
  EXPECT_TRUE(Chart().contains("$B$3:$B$257"));
  EXPECT_EQ(CellsOfSheet(book)["B302"], "1");
  EXPECT_TRUE(InWorkbook(book, "xl/styles.xml").contains("\"###0.00\""));
}

TEST_F(WorkbookTest, WhatIsNoLogOrTooMuchLeavesNoFile) {
  for (const QString& log : {QString(), QString("Controller 5,0,4\n"), QString("Controller 5,2,x\n"),
                             Stamp + "72.5,1\n", "Controller 5,2,3\n" + QString("a,").repeated(16385)}) {
    EXPECT_EQ(Import(log), "");
    EXPECT_EQ(dialogs.AskedTexts().last(), NoReport);
    EXPECT_EQ(QDir(Folder()).entryList(QDir::Files), QStringList{"old.txt"});
  }
}

TEST_F(WorkbookTest, IsWholeOrAbsentWhereverTheRoomEnds) {
  const QString log = "Controller 5,3,2\nTime Stamp,   In,Out\n" + (Stamp + "1,2\n").repeated(1000);
  const QString whole = Import(log);
  const int sheet = InWorkbook(whole, "xl/worksheets/sheet1.xml").size();
  QFile::remove(whole);
  // The packed file would fit each time. In the last case the rows do too, but not the sheet made of them.
  for (const int room : {sheet / 2, sheet - 1}) {
    EXPECT_EQ(WithRoomFor(room, [&] { return Import(log); }), "") << room;
    EXPECT_EQ(dialogs.AskedTexts().last(), NoReport);
    EXPECT_EQ(QDir(Folder()).entryList(QDir::Files | QDir::Hidden), QStringList{"old.txt"});
  }
}

TEST_F(WorkbookTest, RowsThatFoundNoRoomAreMissedAlsoWhenThereIsRoomAgain) {
  Workbook book(home.filePath("gap"));
  book.AddSheet("First", "h:mm", "0");
  WithRoomFor(1000, [&] {
    for (int row = 0; row < 1000; ++row) book.AddRow(std::array{SheetCell(1.0)});
  });
  book.AddSheet("Second", "h:mm", "0");
  EXPECT_EQ(book.Save(), "");
  EXPECT_EQ(book.Failure(), home.filePath("gap.xlsx") + ": There is not enough room on the disk.");
}

// They have no name, and would keep the disk full until the program ends.
TEST_F(WorkbookTest, OneThatFailsKeepsNoScratchFileOpen) {
  const auto openFiles = [] { return QDir("/dev/fd").entryList(QDir::Files | QDir::System).size(); };
  const auto before = openFiles();
  WithRoomFor(100, [this] {
    Workbook book(home.filePath("none"));
    book.AddSheet("First", "h:mm", "0");
    book.AddRow(std::array{SheetCell(1.0)});
    return book.Save();
  });
  EXPECT_EQ(openFiles(), before);
}

TEST_F(WorkbookTest, ReplacesNothingAndSaysWhereItIsWhenNothingOpensIt) {
  PutFile("DataLogging/run.xlsx", "mine");
  documents.succeeds = false;
  StoppedRun();
  ClickExcel();
  EXPECT_EQ(FileText("DataLogging/run.xlsx"), "mine");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).endsWith(Folder() + "run (2).xlsx"));
  EXPECT_TRUE(CellsOfSheet(Folder() + "run (2).xlsx", 2).contains("A3"));
}

TEST_F(WorkbookTest, ANewerSpreadsheetGetsNoChart) {
  SpreadsheetVersion = "12.0";
  StoppedRun();
  ClickExcel();
  EXPECT_EQ(dialogs.asked.size(), 2);
  ASSERT_EQ(documents.opened.size(), 1);
  EXPECT_EQ(Chart(), "");
}

TEST_F(WorkbookTest, AMissingLogEndsTheExportButNotTheSilentOne) {
  StoppedRun();
  QFile::remove(Folder() + "run_Controller2.txt");
  ClickExcel();
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Problem Starting MS Excel");
  EXPECT_TRUE(dialogs.asked[0].text.contains("run_Controller2.txt"));
  EXPECT_FALSE(FindWindow(ProgressWindow));
  EXPECT_EQ(QDir(Folder()).entryList(QDir::Files), QStringList{"run_Controller1.txt"});

  LogProgressWindow& again = StoppedRun();
  QFile::remove(Folder() + "run_Controller1.txt");
  Find<QCheckBox>(ProgressWindow, "chkExcel2007").setChecked(false);
  again.excel2007();
  Elapse(100);
  EXPECT_EQ(dialogs.asked.size(), 1);
  ASSERT_EQ(documents.opened.size(), 1);
  EXPECT_TRUE(Chart().contains("'Controller 2'!"));
}

// On the real clock. The log is a pipe, so the export lasts until the test has fed it.
TEST(SlowWorkbook, ShowsItsProgressAndHoldsUpNoTimer) {
  const QTemporaryDir folder;
  const RecordedDocuments documents;
  QFile log(folder.filePath("slow.txt"));
  ASSERT_EQ(mkfifo(qPrintable(log.fileName()), 0600), 0);
  bool ended = false;
  ShowLogsInWorkbook({{log.fileName()}, folder.filePath("slow")}, {{}, [&] { ended = true; }});
  const Window* progress = FindWindow("frmWorkbookProgress");
  EXPECT_FALSE(progress->isVisible());
  EXPECT_TRUE(WaitUntil([&] { return progress->isVisible(); }, 30'000));

  ASSERT_TRUE(log.open(QIODevice::WriteOnly));
  log.write("Controller 1,1,2\r\nTime Stamp,   \r\n");
  log.close();
  EXPECT_TRUE(WaitUntil([&] { return ended; }, 30'000));
  EXPECT_EQ(documents.opened.size(), 1);
  EXPECT_FALSE(FindWindow("frmWorkbookProgress"));
}
