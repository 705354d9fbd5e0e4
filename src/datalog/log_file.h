// The log of one controller, as it is written and read:
//   Controller 5,3,62                                 its title, its columns, the lines that are planned
//   Time Stamp,   Return Air Temp.,FAT Heat
//   "07/01/2026 08:00:00 AM",   72.5,0
#pragma once

#include <optional>
#include <vector>

#include "datalog/log_plan.h"
#include "platform/files/workbook.h"

QByteArray LogHeader(Address unit, const QList<LogColumn>& columns, qint64 samples);
QByteArray StampOf(Moment moment);
QByteArray LogRow(const QByteArray& stamp, const QByteArrayList& fields);

// The row is in the closed file afterwards, or else nothing of it is.
bool AppendRow(const QString& path, const QByteArray& row);

// A line is a row, however long it is and whatever line 1 announces.
class LogReader {
 public:
  explicit LogReader(const QString& path);

  QString Failure() const { return failure_; }  // why this is no log; empty when it is one
  QString Title() const { return title_; }
  bool AnnouncesLines() const { return announcesLines_; }

  // The names first, then the samples; without the empty cells at their end. False behind the last one.
  bool ReadRow(std::vector<SheetCell>& cells);
  double ShareRead() const;  // 0 to 1

 private:
  QString text_, failure_, title_;
  qsizetype position_ = 0;
  bool announcesLines_ = false;
};
