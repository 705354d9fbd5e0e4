// What tools/compare relies on: a session says the same each time, and what differs is shown.
#include <QCoreApplication>
#include <QProcess>

#include "tests/support/support.h"

namespace {

struct Output {
  QString text;
  int exitCode;
};

Output OutputOf(const QString& program, const QStringList& arguments, const QString& input = {}) {
  QProcess process;
  process.start(program, arguments);
  process.write(input.toUtf8());
  process.closeWriteChannel();
  EXPECT_TRUE(process.waitForFinished(300'000)) << program.toStdString();
  return {process.readAllStandardOutput(), process.exitCode()};
}

}  // namespace

TEST(Comparison, TheSameSessionTwiceIsTheSameText) {
  const auto play = [] {
    return OutputOf(QCoreApplication::applicationFilePath(), {"--gtest_filter=OtherSession.ASingleUnit"});
  };
  const Output first = play();
  EXPECT_EQ(first.exitCode, 0);
  for (const char* part : {"message line: The unit is ready to be tested.", "told 7: 08/d1",
                           "frmZVDiagnostic UnitInfo: Test", "device 7 mode: 208", "polled 7: 06/86 x"})
    EXPECT_TRUE(first.text.contains(part)) << part << " in\n" << first.text.toStdString();
  EXPECT_EQ(first.text, play().text);
}

TEST(Comparison, WhatDiffersIsShownUnderItsStepAndAFewPollsMoreAreNot) {
  const std::pair<const char*, const char*> cases[] = {
      {" === Reset\n-told 1: 05/80\n+told 1: 05/f0\n", "\nA\n  Reset\n-told 1: 05/80\n+told 1: 05/f0\n"},
      {" === End\n-polled 1: 06/86 x100\n+polled 1: 06/86 x200\n",
       "\nA\n  End\n-polled 1: 06/86 x100\n+polled 1: 06/86 x200\n"},
      {" === End\n-polled 1: 06/86 x100\n+polled 1: 06/86 x104\n", ""},
  };
  for (const auto& [changes, shown] : cases) {
    const Output output =
        OutputOf("awk", {"-v", "played=2", "-f", DIFFERENCES},
                 QString("diff older/A newer/A\n--- older/A\n+++ newer/A\n@@ @@\n") + changes);
    const bool differs = *shown;
    EXPECT_EQ(output.text, QString("%1\n%2 of 2 sessions are the same\n").arg(shown).arg(differs ? 1 : 2));
    EXPECT_EQ(output.exitCode, differs);
  }
}
