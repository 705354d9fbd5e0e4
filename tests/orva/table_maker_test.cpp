// The maker of the shipped tables: what it writes for a row, and which rows it refuses.
#include "tests/support/expect.h"
#include "tools/table_maker/table_files.h"
#include "tools/table_maker/table_rules.h"

namespace {

TableSource SourceOf(const QString& rows) {
  TableSource source;
  source.ReadScales("scales",
                    "option   | 2 | c | 1      | 1      | 0   | 255 | option\n"
                    "outdoor  | Y | t | 131.56 | -0.636 | -31 | 132 | deg.F\n"
                    "volts    | Y | i | 1      | 1      | 0   | 10  | volt\n"
                    "celsius  |   | t | 1      | 1      | 0   | 10  | deg.C\n"
                    "flat     |   | i | 0      | 1      | 0   | 10  | secs\n"
                    "too-wide | W | d | 2      | 1      | 0   | 510 | deg.F\n");
  source.ReadRows("rows", rows);
  return source;
}

QStringList Records(const QString& fileName, const TableSource& source) {
  for (const TableFile& file : TableFiles())
    if (file.name == fileName) return TableText(file, source).split('\n', Qt::SkipEmptyParts);
  return {};
}

}  // namespace

TEST(TableMaker, ARowReachesItsVersionsWithTheirCodeAndTheGapsAreFilled) {
  const TableSource source = SourceOf("4.02 | 3.04 | | outdoor? | | 40 | 80 | Lockout\n  One,\n  two.");
  ASSERT_TRUE(Complaints(source).isEmpty());
  const QString record = R"("4.02","Lockout",-31,40,80,131.56,-0.636,"%1",0,255,"deg.F",)"
                         R"("One, two. The scale is assumed. The default is a sample.")";
  EXPECT_EQ(Records("ORVA_Block4_v3_1.dat", source).value(1), record.arg("t"));
  EXPECT_EQ(Records("ORVA_Block4_v6_9.dat", source).value(1), record.arg("Y"));
  const QStringList before = Records("ORVA_Block4_v3_0.dat", source);
  ASSERT_EQ(before.size(), 27);
  EXPECT_TRUE(before[1].startsWith(R"("4.02","Parameter 4.02",0,0,255,1,1,"c",0,255,"counts",)"));
}

TEST(TableMaker, RefusesARowThatBreaksARule) {
  QString manyOptions = "7.01 | | | option | | 0 | | Name\n Text.";
  for (int option = 0; option < 22; ++option) manyOptions += QString("\n %1: Text").arg(option);
  const std::pair<QString, const char*> cases[] = {
      {"4.01 | | | outdoor | | 0 | Name", "8 columns"},
      {"4.1 | | | outdoor | | 0 | | Name\n Text.", "written as"},
      {"4.28 | | | outdoor | | 0 | | Name\n Text.", "no parameter of this number"},
      {"4.01 | | | indoor | | 0 | | Name\n Text.", "no scale"},
      {"4.01 | | | outdoor | | low | | Name\n Text.", "no number"},
      {"7.01 | | 5.00 | outdoor | | 0 | | Name\n Text.", "no table"},
      {"4.01 | 5.21 | | outdoor | | 0 | | Name\n Text.", "first version of a group"},
      {"4.01 | | 4.10 | outdoor | | 0 | | A\n Text.\n4.01 | 4.01 | | outdoor | | 0 | | B\n Text.",
       "another row"},
      {"4.01 | | | volts | | 0 | | Name\n Text.", "doesn't fit its units"},
      {"ZL.01 | | | outdoor | | 0 | | Name\n Text.", "or the device"},
      {"A1.01 | | | celsius | | 0 | | Name\n Text.", "deg.F"},
      {"A1.01 | | | flat | | 0 | | Name\n Text.", "factor"},
      {"4.01 | | | outdoor | 10 | 0 | | Name\n Text.", "must rise"},
      {"4.01 | | | outdoor | | 0 | 200 | Name\n Text.", "must rise"},
      {"6.07 | | | too-wide | | 0 | | Name\n Text.", "16 bits"},
      {"8.20 | | | outdoor | | 0 | | Name\n Text.", "must be a count"},
      {"4.01 | | | outdoor | | 0 | | Name\n A \"text\".", "quotes"},
      {"4.01 | | | option | | 0 | | Name\n Note: text.\n 0: Off", "colons"},
      {"6.01 | | | option | | 0 | | Name\n Text.\n 10: Ten", "two digits"},
      {manyOptions, "too many"},
  };
  for (const auto& [rows, expected] : cases) {
    const QString complaints = Complaints(SourceOf(rows)).join('\n');
    EXPECT_TRUE(complaints.startsWith("rows:") && complaints.contains(expected))
        << qPrintable(rows) << " gave " << qPrintable(complaints);
  }
}
