#include "datalog/log_run.h"

#include <QSaveFile>
#include <list>

#include "bus/line/line.h"
#include "bus/polling/polling.h"
#include "core/unit_tables.h"
#include "datalog/log_file.h"

namespace {

// What a silent unit said last must not pass for new. Without a link nobody is polled, nor counted offline.
bool IsHeard(Address unit) { return LineIsOpen() && !HasFallenSilent(unit); }

// Nor is anybody while another master keeps the bus, and that one may ask some units, or for some things
// only. So what a unit said also runs out, a while after the polls would have found it offline.
Moment OldestUsableReply(Moment now) {
  constexpr int SecondsOfGrace = 120;  // behind a network controller, a sweep also asks every comfort sensor
  return now - MissedPollsOfSilent * SecondsOfSweep() - SecondsOfGrace;
}

QString FailureOf(const QSaveFile& file) { return file.fileName() + ": " + file.errorString(); }

}  // namespace

QByteArray LogRun::Log::Row(const QByteArray& stamp, Moment oldestReply) const {
  QByteArrayList fields(columns.size());
  if (!IsHeard(unit)) return LogRow(stamp, fields);
  for (qsizetype i = 0; i < columns.size(); ++i) {
    const std::optional<Moment> stored = TimeOfReply(unit, columns[i].source);
    if (stored && *stored >= oldestReply) fields[i] = FieldOf(columns[i], unit);
  }
  return LogRow(stamp, fields);
}

QString LogRun::Begin(Moment now) {
  std::list<QSaveFile> files;
  for (const Address unit : std::as_const(plan_.units)) {
    const Log& log = logs_.emplace_back(Log{unit, plan_.FileOf(unit), ColumnsOf(unit, plan_.items)});
    QByteArray lines = LogHeader(unit, log.columns, SampleCount(plan_.interval, plan_.period));
    if (!plan_.start) lines += log.Row(StampOf(Now()), OldestUsableReply(now));
    QSaveFile& file = files.emplace_back(log.path);
    if (!file.open(QIODevice::WriteOnly) || file.write(lines) < 0 || !file.flush()) return FailureOf(file);
  }
  for (QSaveFile& file : files) {
    if (!file.commit()) return FailureOf(file);
  }
  if (plan_.start) return {};
  BeginPeriod(now);
  CountSample(now);
  return {};
}

void LogRun::BeginPeriod(Moment start) {
  start_ = nextSample_ = start;
  end_ = start + plan_.period;
}

bool LogRun::GoOn(Moment now) {
  if (!start_) {
    const qint64 late = Now() - *plan_.start;
    if (late < 0) return true;
    BeginPeriod(now - late);
  }
  if (now >= end_) return false;
  if (now < nextSample_) return true;
  const QByteArray stamp = StampOf(Now());
  const Moment oldestReply = OldestUsableReply(now);
  for (const Log& log : std::as_const(logs_)) rowsLost_ += !AppendRow(log.path, log.Row(stamp, oldestReply));
  CountSample(now);
  return true;
}

// Times that were missed are not made up for.
void LogRun::CountSample(Moment now) {
  ++samplesTaken_;
  nextSample_ = now + plan_.interval;
}

double LogRun::ShareWritten() const {
  qint64 rows = 0;
  for (Moment due = start_.value_or(end_); due < end_; due = due + plan_.interval) rows += logs_.size();
  return rows == 0 ? 0 : static_cast<double>(samplesTaken_ * logs_.size() - rowsLost_) / rows;
}
