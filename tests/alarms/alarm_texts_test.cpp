// The alarm texts that ship with the program: each code of a unit finds what is wrong and what to check.
#include <QCoreApplication>
#include <QSet>

#include "platform/files/text_file.h"
#include "tests/support/expect.h"

struct AlarmFile {
  const char* name;
  int rows;         // what the program reads at most
  bool foundByRow;  // a gap would shift every text behind it
};

void PrintTo(const AlarmFile& file, std::ostream* out) { *out << file.name; }

class AlarmTexts : public testing::TestWithParam<AlarmFile> {};

TEST_P(AlarmTexts, EveryCodeHasTextsThatFitTheirLabels) {
  const AlarmFile& file = GetParam();
  const std::optional<QString> text =
      ReadTextFile(QCoreApplication::applicationDirPath() + "/AlarmDatabase/" + file.name);
  ASSERT_TRUE(text.has_value());
  EXPECT_EQ(DecodeText(EncodeText(*text)), *text) << "holds what Windows-1252 has no character for";

  constexpr int longestText = 120;  // three lines of the Errors tab
  static const QSet<int> events{1,  40, 41, 80,
                                82, 95, 127};  // never counted as alarms: no fault may hide there
  RecordReader records(*text);
  int count = 0;
  int previous = 0;
  while (!records.AtEnd()) {
    const int code = records.NextNumber();
    SCOPED_TRACE(code);
    ASSERT_FALSE(records.LastWasQuoted()) << "a code in quotes is never found";
    EXPECT_GT(code, previous);
    if (file.foundByRow) {
      EXPECT_EQ(code, count + 1);
    }
    const QString problem = records.Next();
    ASSERT_TRUE(records.LastWasQuoted());
    const QString action = records.Next();
    ASSERT_TRUE(records.LastWasQuoted());
    for (const QString& shown : {problem, action}) {
      EXPECT_FALSE(shown.trimmed().isEmpty());
      EXPECT_FALSE(shown.contains('\n'));
      EXPECT_LE(shown.size(), longestText) << shown.toStdString();
    }
    EXPECT_EQ(problem.startsWith("Event: "), events.contains(code)) << problem.toStdString();
    previous = code;
    ++count;
  }
  EXPECT_LE(previous, 127) << "the program shows no texts for higher codes";
  EXPECT_LE(count, file.rows);
  if (file.foundByRow) {
    EXPECT_EQ(count, file.rows);
  }
}

INSTANTIATE_TEST_SUITE_P(Shipped, AlarmTexts,
                         testing::Values(AlarmFile{"ErrorCodes.dat", 127, true},
                                         AlarmFile{"NTCErrorCodes.dat", 101, false},
                                         AlarmFile{"BCErrorCodes.dat", 51, false}));
