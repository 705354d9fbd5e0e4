#include "table_source.h"

#include <QRegularExpression>

namespace {

constexpr int Columns = 8;
namespace ScaleColumn {
enum { Name, Code, Letter, Factor1, Factor2, Min, Max, Units };
}
namespace RowColumn {
enum { Number, From, Below, Scale, Min, Default, Max, Name };
}

const QRegularExpression Bar(R"(\s*\|\s*)");
const QRegularExpression Option(R"(^\d+: )");
const QRegularExpression Numbers(R"(^(?<block>\w+)\.(?<first>\d\d+)(-(?<last>\d\d+)(/(?<step>[1-9]))?)?$)");

}  // namespace

// A line of columns with the indented lines below it.
struct TableSource::Entry {
  QString place;
  QStringList columns;
  QStringList texts;
};

QList<TableSource::Entry> TableSource::Entries(const QString& fileName, const QString& text) {
  QList<Entry> entries;
  int lineNumber = 0;
  for (const QString& line : text.split('\n')) {
    const QString place = QString("%1:%2").arg(fileName).arg(++lineNumber);
    if (line.trimmed().isEmpty() || line.startsWith('#')) continue;
    const QStringList columns = line.trimmed().split(Bar);
    if (line.startsWith(' ') && !entries.isEmpty())
      entries.last().texts << line.trimmed();
    else if (columns.size() == Columns)
      entries.append({place, columns, {}});
    else
      complaints << QString("%1: a line has %2 columns").arg(place).arg(Columns);
  }
  return entries;
}

double TableSource::Number(const Entry& entry, int column) {
  bool isNumber = false;
  const double number = entry.columns[column].toDouble(&isNumber);
  if (!isNumber) complaints << entry.place + ": \"" + entry.columns[column] + "\" is no number";
  return number;
}

void TableSource::ReadScales(const QString& fileName, const QString& text) {
  using namespace ScaleColumn;
  for (const Entry& entry : Entries(fileName, text)) {
    const QStringList& column = entry.columns;
    if (scales.contains(column[Name])) complaints << entry.place + ": this scale stands twice";
    scales[column[Name]] = {column[Code],           column[Letter],     Number(entry, Factor1),
                            Number(entry, Factor2), Number(entry, Min), Number(entry, Max),
                            column[Units]};
  }
}

void TableSource::ReadRows(const QString& fileName, const QString& text) {
  for (const Entry& entry : Entries(fileName, text)) AddRows(entry);
}

void TableSource::AddRows(const Entry& entry) {
  const QStringList& column = entry.columns;
  const QRegularExpressionMatch numbers = Numbers.match(column[RowColumn::Number]);
  const QString scaleName = QString(column[RowColumn::Scale]).remove('?');
  if (!numbers.hasMatch()) return complaints.append(entry.place + ": a number is written as 5.01");
  if (!scales.contains(scaleName))
    return complaints.append(entry.place + ": no scale is called " + scaleName);

  SourceRow row;
  row.place = entry.place;
  row.block = numbers.captured("block");
  row.versions = {column[RowColumn::From], column[RowColumn::Below]};
  row.scale = scales[scaleName];
  row.scaleAssumed = column[RowColumn::Scale].endsWith('?');
  row.min = column[RowColumn::Min].isEmpty() ? row.scale.min : Number(entry, RowColumn::Min);
  row.standard = Number(entry, RowColumn::Default);
  row.max = column[RowColumn::Max].isEmpty() ? row.scale.max : Number(entry, RowColumn::Max);
  QStringList sentences;
  for (const QString& text : entry.texts) (text.contains(Option) ? row.options : sentences) << text;

  const int first = numbers.captured("first").toInt();
  const int last = std::max(first, numbers.captured("last").toInt());
  const int step = std::max(1, numbers.captured("step").toInt());
  for (row.number = first; row.number <= last; row.number += step) {
    const QString zone = QString::number((row.number - first) / step + 1);
    row.name = QString(column[RowColumn::Name]).replace("{zone}", zone);
    row.description = sentences.join(' ').replace("{zone}", zone);
    rows << row;
  }
}
