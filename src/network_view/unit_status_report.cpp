#include "network_view/unit_status_report.h"

namespace {

constexpr int ColumnStarts[] = {1, 15, 45, 75, 85, 95, 105, 115, 125, 135, 150, 160, 170};

struct Form {
  const char* title;
  const char* heading;
  int indent;
  int ruleLength;
};
constexpr Form Printed{"REPORT FOR CONTROLLER STATUS", "CONTROLLER STATUS", 5, 221};
constexpr Form Saved{"REPORT FOR STATUS", "STATUS", 0, 201};

}  // namespace

PrintDocument UnitStatusReport(const QList<QStringList>& rows, ReportFor reader) {
  const Form& form = reader == ReportFor::Printer ? Printed : Saved;
  PrintDocument report = BeginReport(reader, ReportTitle(form.title), form.indent);
  const QList<PrintPiece> rule = {Blanks(form.indent), QString(form.ruleLength, '-')};
  report.Bold(true);
  report.Line({Blanks(form.indent), form.heading});
  report.Bold(false);
  report.Line(rule);
  for (int row = 0; row < rows.size(); ++row) {
    QList<PrintPiece> pieces = {Blanks(form.indent)};
    for (int column = 0; column < rows[row].size() && column < int(std::size(ColumnStarts)); ++column) {
      if (column > 0) pieces.append(AtColumn(ColumnStarts[column]));
      pieces.append(rows[row][column]);
    }
    report.Line(pieces);
    if (row == 0) report.Line(rule);
  }
  if (reader == ReportFor::Printer) report.Line();
  return report;
}
