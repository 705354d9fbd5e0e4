// What a run is to log, when and where; and the rules for what the user enters to say so.
#pragma once

#include <QDateTime>
#include <optional>

#include "datalog/columns.h"

inline const QString LogFolder = "DataLogging";  // below the user's folder

enum class TimeUnit { Seconds, Minutes, Hours, Days, Weeks };

struct Duration {
  int count = 1;
  TimeUnit unit = TimeUnit::Minutes;
};

// Seconds since the epoch. Unlike a time on the clock, none of them comes twice when summer time ends.
using Moment = qint64;
Moment Now();
Moment operator+(Moment moment, Duration duration);  // days and weeks keep the time of day

struct LogPlan {
  QList<Address> units;
  DataItems items;
  Duration interval, period;
  std::optional<Moment> start;  // else at once
  QString folder, baseName;

  QString FileOf(Address unit) const;
};

// The samples that a run is expected to take. It may take more, where the interval doesn't go evenly.
qint64 SampleCount(Duration interval, Duration period);

// The whole number that a box stands for; nothing when no run could go by it.
std::optional<int> CountOf(const QString& text);
// What is wrong with the number in the box for the "interval" or the "period"; empty when nothing is.
QString FaultOfCount(const QString& box, const QString& text, TimeUnit unit);

bool IsValidFileName(const QString& name);
QString BaseNameOf(const QString& fileName);  // without an extension of three letters
