// Printed documents, as text and on paper.
#include "platform/printer.h"

#include <QDir>
#include <QFile>
#include <QRegularExpression>

#include "platform/registry/settings.h"
#include "tests/support/full_disk.h"
#include "tests/support/support.h"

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
                                              "    next line", "   one", "   two\tthree"}));
}

TEST_F(PrinterTest, AFailureIsSaid) {
  printer.works = false;
  EXPECT_FALSE(PrintOrSay(PrintDocument()));
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Printer Problem");
}

TEST(Printers, TheOnlyOneNeedNotBeTheDefault) {
  EXPECT_EQ((Printers{{"Van"}, ""}).Usual(), "Van");
  EXPECT_EQ((Printers{{"Office", "Van"}, "Van"}).Usual(), "Van");
  EXPECT_EQ((Printers{{"Office", "Van"}, ""}).Usual(), "");
}

namespace {

// Prints into a file.
class PaperTest : public ::testing::Test {
 protected:
  void PrintTo(const QString& name) { WriteSetting("Printer/Pdf", home.filePath(name)); }
  QByteArray Paper() {
    QFile file(home.filePath("paper.pdf"));
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
  }
  bool IsUpright() {
    const auto size = QRegularExpression(R"(/MediaBox \[0 0 (\S+) (\S+)\])").match(Paper());
    EXPECT_TRUE(size.hasMatch());
    return size.captured(1).toDouble() < size.captured(2).toDouble();
  }

  QTemporaryDir home;
};

}  // namespace

TEST_F(PaperTest, PagesBreakByThemselvesAndWideOnesAreTurned) {
  PrintDocument report;
  for (int line = 0; line < 150; ++line) report.Line({Blanks(5), "Address:", AtColumn(50), "Status"});
  PrintTo("paper.pdf");
  EXPECT_TRUE(Print(report));
  EXPECT_EQ(Paper().count("/Type /Page\n"), 3);
  EXPECT_TRUE(IsUpright());
  report.Line({AtColumn(50), "Return Air Sensor Control Mode with no Local Thermostat backup"});
  EXPECT_TRUE(Print(report));
  EXPECT_TRUE(IsUpright()) << "for one line that is a little too long";
  report.Line({AtColumn(170), "Status"});
  EXPECT_TRUE(Print(report));
  EXPECT_FALSE(IsUpright());
}

TEST_F(PaperTest, WhatBelongsTogetherStaysOnOnePageIfItFits) {
  PrintTo("paper.pdf");
  const struct { int entries, lines, pages; } cases[] = {{100, 1, 2}, {3, 36, 3}, {1, 100, 2}};
  for (const auto& [entries, lines, pages] : cases) {
    PrintDocument report;
    for (int entry = 0; entry < entries; ++entry) {
      for (int line = 0; line < lines; ++line) report.Line({"Line"});
      report.KeepTogetherFrom(entry * lines);
    }
    EXPECT_TRUE(Print(report));
    EXPECT_EQ(Paper().count("/Type /Page\n"), pages) << entries << " entries";
  }
}

TEST_F(PaperTest, NoPrinterOrOneThatFailsIsAFailure) {
  PrintDocument report;
  report.Line({"Line"});
  EXPECT_FALSE(Print(report)) << "the simulated PC has no printer";
  PrintTo("missing/paper.pdf");
  EXPECT_FALSE(Print(report));
}

TEST_F(PaperTest, PicturesArePrintedAlongTheirLongerSide) {
  PrintTo("paper.pdf");
  const struct {
    QSize size;
    bool upright;
  } cases[] = {{{300, 200}, false}, {{200, 200}, true}};
  for (const auto& [size, upright] : cases) {
    QPixmap picture(size);
    picture.fill(Qt::black);
    EXPECT_TRUE(PrintPictureFitted(picture));
    EXPECT_EQ(IsUpright(), upright);
  }
  EXPECT_FALSE(PrintPictureFitted(QPixmap()));
}

TEST_F(PaperTest, AFullDiskIsAFailureAndLeavesTheOlderFile) {
  PrintTo("paper.pdf");
  PrintDocument report;
  report.Line({"Line"});
  ASSERT_TRUE(Print(report));
  const QByteArray older = Paper();
  QPixmap picture(200, 200);
  picture.fill(Qt::black);
  EXPECT_FALSE(WithRoomFor(older.size() - 20, [&] { return Print(report); }));
  EXPECT_FALSE(WithRoomFor(500, [&] { return PrintPictureFitted(picture); }));
  EXPECT_TRUE(Paper() == older);
  EXPECT_EQ(QDir(home.path()).entryList(QDir::Files), QStringList{"paper.pdf"});
}
