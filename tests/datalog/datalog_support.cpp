#include "tests/datalog/datalog_support.h"

#include <QProcess>
#include <QXmlStreamReader>

#include "datalog/data_logging.h"
#include "datalog/setup_window.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"

void LoggingTest::OpenSetup() {
  TheDataLogging().ShowDataLogSetup();
  Elapse(1000);
  Enter("txtFilename", "run");
  Tick({"chkPCTime"});
}

void LoggingTest::Tick(const QStringList& entriesAndBoxes) {
  for (const QString& name : entriesAndBoxes) {
    if (name.startsWith("chk")) {
      Find<QCheckBox>(SetupWindow, name).setChecked(true);
      continue;
    }
    const auto entries = Find<ListBox>(SetupWindow, "lstUnitInfo").findItems(name, Qt::MatchExactly);
    ASSERT_FALSE(entries.isEmpty()) << name.toStdString();
    entries.first()->setCheckState(Qt::Checked);
  }
}

void LoggingTest::Enter(const QString& box, const QString& text) {
  Find<QLineEdit>(SetupWindow, box).setText(text);
}

void LoggingTest::SetTimes(const QString& interval, const QString& period) {
  for (const auto& [name, text] : {std::pair{QString("Interval"), interval}, {"Period", period}}) {
    Enter("txt" + name + "No", text.section(' ', 0, 0));
    Find<ComboBox>(SetupWindow, "cbo" + name + "Unit").setCurrentText(text.section(' ', 1));
  }
}

QStringList LoggingTest::Start() {
  dialogs.asked.clear();
  Click(SetupWindow, "cmdstartlogging");
  return dialogs.AskedTexts();
}

QStringList LoggingTest::Log(Address unit) {
  return FileText(QString("DataLogging/run_Controller%1.txt").arg(unit)).split('\n', Qt::SkipEmptyParts);
}

QString LoggingTest::Folder() const { return UserFolder() + "/DataLogging/"; }

QString InWorkbook(const QString& workbook, const QString& name) {
  const QTemporaryDir unpacked;
  QProcess unzip;
  unzip.setWorkingDirectory(unpacked.path());
  unzip.start("cmake", {"-E", "tar", "xf", workbook});
  EXPECT_TRUE(unzip.waitForFinished() && unzip.exitCode() == 0) << workbook.toStdString();
  return ReadTextFile(unpacked.filePath(name)).value_or(QString());
}

QMap<QString, QString> CellsOfSheet(const QString& workbook, int sheet) {
  QMap<QString, QString> cells;
  QXmlStreamReader xml(InWorkbook(workbook, QString("xl/worksheets/sheet%1.xml").arg(sheet)));
  while (!xml.atEnd()) {
    if (xml.readNext() != QXmlStreamReader::StartElement || xml.name() != u"c") continue;
    const QString place = xml.attributes().value("r").toString();
    const bool isText = xml.attributes().hasAttribute("t");
    const QString value = xml.readElementText(QXmlStreamReader::IncludeChildElements);
    cells[place] = isText ? '"' + value + '"' : value;
  }
  return cells;
}
