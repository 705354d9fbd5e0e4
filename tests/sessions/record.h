// Writes down what has changed at each step of a technician's work: windows, messages, reports and files,
// what the devices were told and asked, and what they hold.
#pragma once

#include "tests/sessions/texts.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

class RecordedTest : public ToolTest {
 protected:
  RecordedTest();

  void WriteStep(const QString& name);
  // Half a second can decide into which step a question falls. So short steps leave theirs to the next long
  // one.
  void WriteQuestions() { WriteCounts("asked", questions_); }
  void WriteEnd();  // when no window is left

  std::unique_ptr<SimulatedNetwork> network;

 private:
  using Counts = QMap<QString, int>;  // by frame

  void Write(QString text) const;
  void WriteEvents();  // what was said, printed and sent
  void WriteScreen();
  void WriteKept();  // files, and what the devices hold
  void WriteChanges(Texts& before, const Texts& now) const;
  void WriteCounts(const QString& what, Counts& counts) const;

  Texts screen_, kept_;
  Counts questions_;
  Counts polls_;  // for the whole session
  QStringList messageLines_;
  std::unique_ptr<QObject> messageWatch_;
};
