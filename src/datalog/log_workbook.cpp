#include "datalog/log_workbook.h"

#include "datalog/log_file.h"
#include "platform/files/workbook.h"

namespace {

constexpr int MostChartCells = 256'000;
constexpr QRect ChartPlace(100, 80, 600, 400);
constexpr int NamesRow = 1;
constexpr int MostColumnsWithOneDecimal = 4;
// A bare slash would stand for the date separator of the reader's region.
constexpr const char* TimeFormat = R"(m\/d\/yy h:mm:ss AM/PM)";

void AddLogSheet(Workbook& book, LogReader& log, bool withChart, const std::function<void()>& onRow) {
  std::vector<SheetCell> cells;
  log.ReadRow(cells);
  const int columns = static_cast<int>(cells.size());
  book.AddSheet(log.Title(), TimeFormat, columns <= MostColumnsWithOneDecimal ? "###0.0" : "###0.00");
  book.AddRow(std::array{SheetCell(log.Title())});
  int rows = 0;  // with the names
  do {
    book.AddRow(cells);
    ++rows;
    onRow();
  } while (log.ReadRow(cells));

  if (!withChart || columns < 2 || rows < 2) return;
  book.AddChart({NamesRow, std::min(rows, MostChartCells / columns), columns, ChartPlace});
}

QString FaultOf(const LogReader& log, const WorkbookOrder& order) {
  if (!log.Failure().isEmpty()) return log.Failure();
  return order.needsPlannedLines && !log.AnnouncesLines() ? "The first line holds no row count." : "";
}

}  // namespace

WorkbookOutcome WriteLogWorkbook(const WorkbookOrder& order, std::atomic<int>& percent) {
  Workbook book(order.stem);
  for (qsizetype done = 0; done < order.logs.size() && book.Failure().isEmpty(); ++done) {
    LogReader log(order.logs[done]);
    if (const QString fault = FaultOf(log, order); !fault.isEmpty()) {
      if (order.skipsBadLogs) continue;
      return {{}, fault};
    }
    AddLogSheet(book, log, order.charts,
                [&] { percent = static_cast<int>(100 * (done + log.ShareRead()) / order.logs.size()); });
  }
  percent = 100;
  const QString path = book.Save();
  return {path, book.Failure()};
}
