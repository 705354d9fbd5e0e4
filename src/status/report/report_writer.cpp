#include "status/report/report_writer.h"

ReportWriter::ReportWriter(ReportFor reader, Address unit, const QString& title)
    : reader_(reader),
      unit_(unit),
      indent_(reader == ReportFor::Printer ? 10 : 0),
      document_(BeginReport(reader, title, indent_)) {}

void ReportWriter::Heading(const QString& text) {
  Blank();
  BeginSection();
  document_.Bold(true);
  Plain(text);
  document_.Bold(false);
}

void ReportWriter::Plain(const QString& text) { Line({text}); }

void ReportWriter::Line(const QList<PrintPiece>& pieces) {
  document_.Line(QList<PrintPiece>{Blanks(indent_)} + pieces);
  document_.KeepTogetherFrom(section_);
}

void ReportWriter::LabelAt(int column, const QString& label, const QString& value) {
  Line({label, AtColumn(column), value});
}

void ReportWriter::Row(const QString& label, const QString& value) {
  LabelAt(OnPaper() ? 50 : 40, label, value);
}

void ReportWriter::WideRow(const QString& label, const QString& value) { LabelAt(50, label, value); }
