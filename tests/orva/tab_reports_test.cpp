// The printed and the saved report of all parameters.
#include "core/shared_state.h"
#include "platform/files/program_files.h"
#include "tests/orva/tab_support.h"

namespace {

class OrvaReportsTest : public OrvaTabTest {
 protected:
  void SetUp() override { ConnectTo("1 THx 5.21\n2 TCx 4.10\n3 NTC 1.05"); }

  QStringList Printed() {
    Choose(Diagnostic, "mnuPrintScreen");
    QStringList lines;
    for (const PrintLine& line : printer.documents.last().Lines())
      lines.append(line.pieces.value(1, "").text);
    return lines;
  }
  QStringList Saved() {
    dialogs.WillEnter(FileToWrite("report.txt"));
    Choose(Diagnostic, "mnuSaveScreenData");
    return FileText("report.txt").remove('\r').split('\n');
  }
};

QString Headings(const QStringList& report) {
  return report.filter(" Parameters:").join("").remove(" Parameters");
}

}  // namespace

TEST_F(OrvaReportsTest, EachKindHasItsSections) {
  const QString all = "Heating:Cooling:Miscellaneous:System 1:System 2:System 3:VAV:GP:";
  OpenTabOn(1);
  EXPECT_EQ(Printed().first(), "VRX ORVA PARAMETERS FOR CONTROL 1-THx  (Plant2) created by Zelvo");
  EXPECT_EQ(Saved().first(), "VRX ORVA PARAMETERS FOR CONTROLLER 1-THx  (Plant2) created by Zelvo");
  EXPECT_EQ(Headings(Printed()), all);
  EXPECT_EQ(Headings(Saved()), all);
  GoTo("Controller2");
  EXPECT_EQ(Headings(Printed()), all);
  EXPECT_EQ(Headings(Saved()), "Heating:Cooling:Miscellaneous:System 1:");
  GoTo("Controller3");
  EXPECT_EQ(Headings(Printed()), "Heating:Cooling:Miscellaneous:System 1:");
  EXPECT_EQ(Headings(Saved()), "Heating:Cooling:Miscellaneous:System:");
}

TEST_F(OrvaReportsTest, ReportsSayWhatTheListSaysAndChangeNothing) {
  Held(1)[1][17] = 8;   // 1.18, two deg F more
  Held(1)[6][1] = 128;  // 6.02, 68 deg F
  OpenTabOn(1);
  TemperatureUnit = "C";
  const QStringList printed = Printed(), saved = Saved();
  EXPECT_EQ(printed.filter("1.18\t\t1\tdeg.C\t").size(), 1);
  EXPECT_EQ(saved.filter("6.02\t\t20\tdeg.C\t").size(), 1);
  for (const int block : {0, 1, 4, 5, 6, 7, 8, 9}) {
    ShowBlock(block);
    for (const QString& line : List().Lines()) {
      QStringList fields = line.split('\t');
      fields.insert(1, "");
      EXPECT_TRUE(printed.contains(fields.join('\t'))) << line.toStdString();
      if (block == 0 || block >= 7) fields.removeAt(3);  // a file has no units there
      EXPECT_TRUE(saved.contains(fields.join('\t'))) << line.toStdString();
    }
  }
  TemperatureUnit = "F";
  ShowBlock(6);
  EXPECT_TRUE(List().Line(1).startsWith("6.02\t68\tdeg.F\t"));
}
