#include "platform/printer.h"

#include <QFileInfo>

#include "platform/settings.h"
#include "support.h"

using PrinterTest = ToolTest;

TEST_F(PrinterTest, LinesAreMadeOfPiecesInColumns) {
  PrintDocument report;
  report.Bold(true);
  report.Underline(true);
  report.Line({Blanks(5), "REPORT"});
  report.Underline(false);
  report.Bold(false);
  report.Line();
  report.Line({Blanks(2), "Address: ", AtColumn(15), Number(5), "-", Number(-3)});
  report.Line({"already past", AtColumn(5), "next line"});
  report.Line({Blanks(3), "one\ntwo\tthree"});
  EXPECT_TRUE(Print(report));
  EXPECT_EQ(printer.Lines(true), (QStringList{"     *_REPORT_*", "", "  Address:     5 --3 ", "already past",
                                              "    next line", "   one", "   two  three"}));
}

TEST_F(PrinterTest, AFailureIsSaid) {
  printer.works = false;
  EXPECT_FALSE(PrintOrSay(PrintDocument()));
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Printer Problem");
}

TEST(PaperTest, PagesBreakAndAnUnwritableFileIsAFailure) {
  QTemporaryDir home;
  QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, home.path());
  PrintDocument report;
  EXPECT_FALSE(Print(report)) << "there is no printer here";
  for (int line = 0; line < 150; ++line) report.Line({Blanks(5), "Line", AtColumn(170), "Status"});
  const QString path = home.path() + "/report.pdf";
  WriteSetting("Printer/Pdf", path);
  EXPECT_TRUE(Print(report));
  QFile file(path);
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  EXPECT_GE(file.readAll().count("/Type /Page\n"), 2);
  WriteSetting("Printer/Pdf", home.path() + "/none/report.pdf");
  EXPECT_FALSE(Print(report));
}
