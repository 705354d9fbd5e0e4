#include "datalog/log_file.h"

#include <QFile>
#include <QLocale>
#include <QRegularExpression>
#include <cmath>

#include "platform/files/text_file.h"

namespace {

const QByteArray BeforeValues = ",   ", LineEnd = "\r\n";

std::optional<SheetTime> TimeOf(QStringView field) {
  thread_local const QRegularExpression stamp(R"(^(\d\d?)/(\d\d?)/(\d{4}) (\d\d?):(\d\d):(\d\d) ([AP])M$)");
  const QRegularExpressionMatch parts = stamp.match(field.toString());
  const auto number = [&](int part) { return parts.capturedView(part).toInt(); };
  const int hour = number(4) % 12 + (parts.capturedView(7) == u"P" ? 12 : 0);
  const SheetTime time{QDate(number(3), number(1), number(2)), QTime(hour, number(5), number(6))};
  return number(4) <= 12 && time.date.isValid() && time.time.isValid() ? std::optional(time) : std::nullopt;
}

SheetCell CellOf(QStringView field, bool isFirst) {
  if (field.isEmpty()) return {};
  if (isFirst) {
    if (const auto time = TimeOf(field)) return *time;
  } else {
    bool isNumber = false;
    const double number = field.toDouble(&isNumber);
    if (isNumber && std::isfinite(number)) return number;
  }
  return field.toString();
}

// Takes the first field off the line.
QStringView TakeField(QStringView& line) {
  line = line.trimmed();
  const qsizetype closingQuote = line.startsWith(u'"') ? line.indexOf(u'"', 1) : -1;
  const qsizetype comma = line.indexOf(u',', closingQuote + 1);
  const QStringView field = closingQuote > 0 ? line.sliced(1, closingQuote - 1) : line.left(comma).trimmed();
  line = comma < 0 ? QStringView() : line.sliced(comma + 1);
  return field;
}

bool IsCount(const std::vector<SheetCell>& cells, size_t index) {
  const double* number = index < cells.size() ? std::get_if<double>(&cells[index]) : nullptr;
  return number && *number >= 1;
}

}  // namespace

QByteArray LogHeader(Address unit, const QList<LogColumn>& columns, qint64 samples) {
  QStringList names;
  for (const LogColumn& column : columns) names.append(column.name);
  return EncodeText(QString("Controller %1,%2,%3\n").arg(unit).arg(columns.size() + 1).arg(samples + 2) +
                    "Time Stamp" + BeforeValues + names.join(',') + '\n');
}

QByteArray StampOf(Moment moment) {
  return QLocale::c().toString(QDateTime::fromSecsSinceEpoch(moment), "MM/dd/yyyy hh:mm:ss AP").toLatin1();
}

QByteArray LogRow(const QByteArray& stamp, const QByteArrayList& fields) {
  return '"' + stamp + '"' + BeforeValues + fields.join(',') + LineEnd;
}

bool AppendRow(const QString& path, const QByteArray& row) {
  QFile file(path);
  if (!file.open(QIODevice::Append | QIODevice::Unbuffered)) return false;
  const qint64 before = file.pos();
  if (file.write(row) == row.size()) return true;
  file.resize(before);
  return false;
}

LogReader::LogReader(const QString& path) {
  QFile file(path);
  if (file.open(QIODevice::ReadOnly)) text_ = DecodeText(file.readAll());
  std::vector<SheetCell> first;
  if (file.error() != QFile::NoError) {
    failure_ = path + ": " + file.errorString();
  } else if (!ReadRow(first) || !IsCount(first, 1) || !std::holds_alternative<QString>(first[0])) {
    failure_ = path + ": The first line holds no title and column count.";
  } else {
    title_ = std::get<QString>(first[0]);
    announcesLines_ = IsCount(first, 2);
  }
}

bool LogReader::ReadRow(std::vector<SheetCell>& cells) {
  cells.clear();
  while (cells.empty() && position_ < text_.size()) {
    const qsizetype lineEnd = text_.indexOf('\n', position_);
    QStringView line = QStringView(text_).mid(position_, lineEnd < 0 ? -1 : lineEnd - position_);
    position_ += line.size() + 1;
    while (!line.isEmpty()) cells.push_back(CellOf(TakeField(line), cells.empty()));
    while (!cells.empty() && std::holds_alternative<std::monostate>(cells.back())) cells.pop_back();
  }
  return !cells.empty();
}

double LogReader::ShareRead() const { return position_ / (text_.size() + 1.0); }
