// A logging run: its files, and when it writes a row into each. It asks nothing on the bus and says nothing.
#pragma once

#include "datalog/log_plan.h"

// "Now" is Clock::SteadySeconds here. Only the stamps and a later start go by the PC's time of day.
class LogRun {
 public:
  explicit LogRun(const LogPlan& plan) : plan_(plan) {}

  // Makes the files, with their first row if the run starts at once. Else it gives the file that can't be
  // made and the reason; then older logs of the same name are still there.
  QString Begin(Moment now);

  // Takes a sample when one is due. False when the period is over.
  bool GoOn(Moment now);

  const LogPlan& Plan() const { return plan_; }
  qint64 SamplesTaken() const { return samplesTaken_; }
  qint64 RowsLost() const { return rowsLost_; }
  // Of the rows that the whole period has room for, how many are in the files: 0 to 1.
  double ShareWritten() const;

 private:
  struct Log {
    Address unit;
    QString path;
    QList<LogColumn> columns;  // fixed with the header
    QByteArray Row(const QByteArray& stamp, Moment oldestReply) const;
  };
  void BeginPeriod(Moment start);
  void CountSample(Moment now);

  LogPlan plan_;
  QList<Log> logs_;
  std::optional<Moment> start_;  // nothing while the run waits for it
  Moment nextSample_ = 0, end_ = 0;
  qint64 samplesTaken_ = 0, rowsLost_ = 0;
};
