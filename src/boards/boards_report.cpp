#include "boards/boards_report.h"

#include "boards/boards_screen.h"
#include "status/report/report_unit.h"

PrintDocument BoardsReport(ReportFor reader, Address unit, const Screen& screen) {
  const bool onPaper = reader == ReportFor::Printer;
  const char* title = onPaper ? "GP BOARDS DATA FOR UNIT " : "VRX GP BOARDS DATA FOR CONTROL ";
  ReportWriter report(reader, unit, UnitReportTitle(reader, title, unit));
  WriteUnitRows(report);
  if (!onPaper) WriteModeRow(report);
  report.Blank();

  const QString rule(10, '-');
  for (int board = 0; board < BoardFrames; ++board) {
    if (!screen[FrameOf(board)].visible) continue;
    for (const QString& line : {rule, screen.Caption(FrameOf(board)), rule}) report.Plain(line);
    for (const int row : RowsFromTop)
      report.Row(screen.Caption(TitleOf(board, row)), screen.Caption(ValueOf(board, row)));
    if (!onPaper) report.Blank();
  }
  return report.Document();
}
