// What was said on a bus once, and what the tool must understand of it: beside each log lies a text with the
// reports that its frames lead to. ARCHITECTURE.md says how to add one.
#include <QDir>
#include <QRegularExpression>

#include "bus/line/receive.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "orva/orva_report.h"
#include "status/report/status_report.h"
#include "tests/support/support.h"

namespace {

const QString Folder = RECORDED_LOGS, Understood = ".understood.txt";

QStringList Logs() {
  QStringList logs = QDir(Folder).entryList({"*.log"});
  for (QString& log : logs) log.chop(4);
  return logs;
}

QByteArray BytesOf(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

// Without the date.
QStringList LinesOf(const PrintDocument& report) {
  QStringList lines;
  for (const QString& line : report.Text())
    if (const QString text = line.simplified(); !text.isEmpty() && !text.contains("rinted on")) lines << text;
  return lines;
}

QString WhatIsKnown() {
  QStringList lines;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const int type = GetDeviceType(unit);
    if (!type) continue;
    lines << QString("=== %1 %2 %3").arg(unit).arg(GetUnitTypeCode(type, unit), GetVersionText(unit));
    if (HasSentStatus(unit)) lines << LinesOf(StatusReport(ReportFor::File, unit, 0));
    const WorkingSet parameters = WorkingSet::Stored(OrvaDevice::Controller(unit));
    if (parameters.IsComplete()) lines << LinesOf(OrvaReport(ReportFor::File, parameters));
  }
  return lines.join('\n') + '\n';
}

class RecordedLog : public ToolTest, public testing::WithParamInterface<QString> {};

INSTANTIATE_TEST_SUITE_P(, RecordedLog, testing::ValuesIn(Logs()), [](const auto& log) {
  static const QRegularExpression notAllowed("\\W");  // in a test's name
  return QString(log.param).replace(notAllowed, "_").toStdString();
});

}  // namespace

TEST_P(RecordedLog, IsUnderstood) {
  ReceiveBytes(QByteArray::fromHex(BytesOf(Folder + GetParam() + ".log")));
  Elapse(1000);
  const QByteArray known = WhatIsKnown().toUtf8();
  if (BytesOf(Folder + GetParam() + Understood) == known) return;

  QFile now(QDir::current().filePath(GetParam() + Understood));
  ASSERT_TRUE(now.open(QIODevice::WriteOnly) && now.write(known) == known.size());
  ADD_FAILURE() << "What the tool understands now stands in " << now.fileName().toStdString()
                << "\nCompare it with the file of that name in " << Folder.toStdString();
}
