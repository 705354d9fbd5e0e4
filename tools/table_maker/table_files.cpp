#include "table_files.h"

#include "core/versions.h"
#include "orva/values/orva_row.h"

namespace {

struct VersionGroup {
  QString key;
  QString firstVersion;
};

// From 41 to 69 they are v4_1 for 4.10 to v6_9 for 6.90.
QList<VersionGroup> GroupsByTenths(int first, int last) {
  QList<VersionGroup> groups;
  for (int tenths = first; tenths <= last; ++tenths)
    groups.append(
        {QString("v%1_%2").arg(tenths / 10).arg(tenths % 10), QString::number(tenths / 10.0, 'f', 2)});
  return groups;
}

QList<TableFile> ListFiles() {
  const QList<VersionGroup> earlyGroups = {{"v1_0", "1.00"}, {"v1_1", "1.03"}, {"v3_0", "3.03"},
                                           {"v3_1", "3.04"}, {"v4", "4.00"},   {"v4_0", "4.01"}};
  QList<TableFile> files = {{"DZS_v1_0.dat", DeviceKind::ComfortSensor, "DZS", "1.00"},
                            {"ZL_v1_0.dat", DeviceKind::ZoneLink, "ZL", "1.00"},
                            {"ZLTC_v1_0.dat", DeviceKind::ZoneLink, "ZLTC", "1.00"}};
  for (const auto& [key, version] : earlyGroups + GroupsByTenths(41, 69))
    for (const QChar block : QString(IsFrom(version, FirstWith::Blocks0To9) ? "0123456789" : "123456"))
      files.append({QString("ORVA_Block%1_%2.dat").arg(block, key), DeviceKind::Rooftop, block, version});
  for (const auto& [key, version] : GroupsByTenths(10, 29))
    for (const QChar block : QString("1234"))
      files.append({QString("NTC_Block%1_%2.dat").arg(block, key), DeviceKind::Thermostat,
                    QString("A") + block, version});
  return files;
}

SourceRow UnknownRow() {
  SourceRow row;
  row.scale = {"0", "c", 1, 1, 0, 255, "counts"};
  row.max = row.scale.max;
  row.description =
      "Its meaning is not known to this table. See the device's own papers before you change it.";
  return row;
}

// What is made up is said where the technician reads it. The options come last: the editor cuts at them.
QString Description(const TableFile& file, const SourceRow& row) {
  QStringList parts{row.description};
  if (row.scaleAssumed) parts << AssumedScaleRemark;
  if (file.OfController()) parts << "The default is a sample.";
  return (parts + row.options).join(' ');
}

QString Record(const TableFile& file, int parameter, const SourceRow& row) {
  const auto text = [](const QString& words) { return '"' + words + '"'; };
  const auto value = [](double figure) { return QString::number(figure); };
  const int digits = file.block == "ZLTC" ? 3 : 2;
  const QString prefix = file.OfController() ? file.block + '.' : QString();
  const QString number = prefix + QString::number(parameter).rightJustified(digits, '0');
  const QString minCount = "0", maxCount = "255";  // the limits of the value are what bounds the editor
  return QStringList{text(number),
                     text(row.name.isEmpty() ? "Parameter " + number : row.name),
                     value(row.min),
                     value(row.standard),
                     value(row.max),
                     value(row.scale.factor1),
                     value(row.scale.factor2),
                     text(file.CodeOf(row.scale)),
                     minCount,
                     maxCount,
                     text(row.scale.units),
                     text(Description(file, row))}
      .join(',');
}

}  // namespace

const QList<TableFile>& TableFiles() {
  static const QList<TableFile> files = ListFiles();
  return files;
}

QString TableText(const TableFile& file, const TableSource& source) {
  QMap<int, SourceRow> rows;
  for (const SourceRow& row : source.rows)
    if (file.Takes(row)) rows[row.number] = row;
  const int last = file.OfController() ? ParametersInBlock : rows.isEmpty() ? 0 : rows.lastKey();
  QString text;
  for (int number = 1; number <= last; ++number)
    text += Record(file, number, rows.value(number, UnknownRow())) + '\n';
  return text;
}
