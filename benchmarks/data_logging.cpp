// A sample of 93 controllers with all columns must cost less than 5 ms. A day's log must become a workbook in
// at most 1.5 times what the library needs for the same cells.
#include <benchmark/benchmark.h>
#include <xlsxwriter.h>

#include <QElapsedTimer>
#include <QFile>
#include <QTemporaryDir>

#include "bus/line/line.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "datalog/log_file.h"
#include "datalog/log_run.h"
#include "datalog/log_workbook.h"
#include "platform/files/text_file.h"
#include "simulator/simulated_link.h"

static void StoreUnitWithEverything(Address unit) {
  StoreStatusReply(unit, "\x3F");
  StoreStatusReply(unit, "6.01");
  StoreStatusReply(unit, QByteArray(StatusKnown, 0x67));
  StoreExpansionBoardReply(unit, QByteArray(60, 20));
  SiccavelBoardPresent[unit] = GPBoardPresent[unit] = VAVBoardPresent[unit] = MGVBoardPresent[unit] = true;
}

static void SampleOfAllControllers(benchmark::State& state) {
  SimulatedNetwork network("1 TGx 6.01");
  UseLinkForTests([&](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(network); });
  OpenLine({}, {[] {}, [](int, const QString&) {}});  // without a line all fields are empty
  const QTemporaryDir folder;
  LogPlan plan{{}, AllDataItems(), {1, TimeUnit::Seconds}, {1, TimeUnit::Weeks}, {}, folder.path(), "run"};
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    StoreUnitWithEverything(unit);
    plan.units.append(unit);
  }
  LogRun run(plan);
  Moment now = Now() - 7 * 24 * 3600;  // so that no reply grows old, however fast the run's seconds pass
  run.Begin(now);
  for (auto _ : state) run.GoOn(++now);
  const QString lastRow = ReadTextFile(plan.FileOf(LastUnit)).value_or("").section('\n', -2);
  if (run.RowsLost() || lastRow.contains(",,")) state.SkipWithError("Not every value was written");
  state.counters["columns"] = lastRow.count(',') + 1;
  CloseLine();
}
BENCHMARK(SampleOfAllControllers)->Unit(benchmark::kMillisecond)->UseRealTime();

static constexpr int RowsOfDay = 2880, Columns = 57;

// Switches, and readings with two decimals.
static double ValueAt(int row, int column) {
  return column % 2 ? row / 40 % 2 : (row * 7 + column * 131) % 9000 / 100.0;
}

static QByteArray LogOfDay() {
  QByteArray log = LogHeader(1, QList<LogColumn>(Columns - 1, {"A column", {}}), RowsOfDay);
  const Moment midnight = QDate(2026, 7, 1).startOfDay().toSecsSinceEpoch();
  for (int row = 0; row < RowsOfDay; ++row) {
    QByteArrayList fields;
    for (int column = 1; column < Columns; ++column) fields.append(QByteArray::number(ValueAt(row, column)));
    log += LogRow(StampOf(midnight + 30 * row), fields);
  }
  return log;
}

// In the same mode of the library, row by row, but without a log to read and without a chart.
static void WriteBare(const QString& path) {
  lxw_workbook_options options{};
  options.constant_memory = LXW_TRUE;
  lxw_workbook* book = workbook_new_opt(QFile::encodeName(path), &options);
  lxw_worksheet* sheet = workbook_add_worksheet(book, nullptr);
  lxw_format *time = workbook_add_format(book), *number = workbook_add_format(book);
  format_set_num_format(time, "m/d/yy h:mm:ss AM/PM");
  format_set_num_format(number, "###0.00");
  for (int row = 0; row < RowsOfDay; ++row) {
    worksheet_write_number(sheet, row + 2, 0, 46204 + row / double{RowsOfDay}, time);
    for (int column = 1; column < Columns; ++column)
      worksheet_write_number(sheet, row + 2, column, ValueAt(row, column), number);
  }
  workbook_close(book);
}

static void WorkbookOfADay(benchmark::State& state) {
  const QTemporaryDir folder;
  const WorkbookOrder order{{folder.filePath("day.txt")}, folder.filePath("day")};
  WriteFile(order.logs[0], LogOfDay());
  std::atomic<int> percent;
  double ours = 0, bare = 0;
  for (auto _ : state) {
    QElapsedTimer watch;
    watch.start();
    if (WriteLogWorkbook(order, percent).path.isEmpty()) state.SkipWithError("There is no workbook");
    const qint64 between = watch.nsecsElapsed();
    WriteBare(folder.filePath("bare.xlsx"));
    ours += between;
    bare += watch.nsecsElapsed() - between;
    state.SetIterationTime(between / 1e9);
  }
  state.counters["times_bare"] = ours / bare;
}
BENCHMARK(WorkbookOfADay)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(8);
