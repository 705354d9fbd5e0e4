#include "alarms/alarm_report.h"

#include "alarms/alarm_texts.h"
#include "core/unit_tables.h"
#include "status/header/header_screen.h"
#include "status/report/report_unit.h"

namespace {

constexpr int Indent = 15, RightMargin = 5;  // on paper

QStringList WrappedAtBlanks(QString text, int width) {
  QStringList lines;
  while (text.size() >= width) {
    const qsizetype blank = text.lastIndexOf(' ', width - 1);
    const qsizetype end = blank > 0 ? blank + 1 : width;
    lines.append(text.left(end));
    text = text.mid(end);
  }
  return lines << text;
}

void PrintTexts(PrintDocument& report, const AlarmText& texts) {
  const int width = std::max(20, PrinterLineWidth(report) - RightMargin);
  for (const auto& [heading, text] : {std::pair("Problem:", texts.problem), {"Action: ", texts.action}}) {
    report.Line({Blanks(Indent), heading});
    for (const QString& line : WrappedAtBlanks(text, width)) report.Line({Blanks(Indent), line});
  }
  report.Line();
}

void WriteTexts(PrintDocument& report, const AlarmText& texts) {
  for (const QString& line :
       {QString("Problem:"), texts.problem, QString("Action:"), texts.action, QString()})
    report.Line({line});
}

}  // namespace

PrintDocument AlarmReport(ReportFor reader, Address unit, const std::optional<QList<PastAlarm>>& alarms) {
  const Screen header = Header(unit, 0);
  const QString& kind = header.Caption(HeaderField::Kind);
  ReportWriter head(reader, unit, UnitReportTitle(reader, kind + " ALARMS FOR CONTROL ", unit));
  WriteUnitRows(head, head.OnPaper() ? std::optional(QString()) : std::nullopt);
  WriteModeRow(head);
  head.Blank();
  if (AlarmTextsAreSamples(GetDeviceType(unit))) {
    for (const QString& sentence : SampleTextsWarning.split('\n')) head.Plain(sentence);
    head.Blank();
  }
  if (!alarms) head.Plain("The alarms have not been read.");
  PrintDocument report = head.Document();
  if (!alarms) return report;

  const PrintPiece margin = Blanks(head.OnPaper() ? 10 : 0);
  if (alarms->isEmpty()) report.Line({margin, NoAlarmsText});
  int number = 0;
  for (const PastAlarm& alarm : *alarms) {
    const qsizetype entry = report.Lines().size();
    report.Line({margin, AlarmLine(++number, alarm)});
    const auto texts = FindAlarmText(GetDeviceType(unit), alarm.code);
    if (head.OnPaper()) {
      PrintTexts(report, texts.value_or(AlarmText()));
    } else if (texts) {
      WriteTexts(report, *texts);
    }
    report.KeepTogetherFrom(entry);
  }
  return report;
}
