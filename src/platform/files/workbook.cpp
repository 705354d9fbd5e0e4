#include "platform/files/workbook.h"

#include <fcntl.h>
#include <xlsxwriter.h>

#include <QFile>
#include <QFileInfo>
#include <clocale>
#include <cstdio>
#include <utility>
#include <vector>

namespace {

constexpr double PixelsOfPoint = 96.0 / 72;
constexpr double UsualChartWidth = 480, UsualChartHeight = 288;  // pixels
constexpr int MostSeries = 255;
constexpr qsizetype WidestColumn = 60, ColumnMargin = 2, WidthOfNumber = 8, WidthOfTime = 20;  // characters
constexpr qint64 RoomBesideRows = 1 << 20;  // bytes: charts, styles and what else is packed with them

// The library writes numbers as the region does, and a decimal comma would spoil the file.
#ifdef Q_OS_WIN
struct DecimalPoint {};  // there the C library never learns of the region
#else
class DecimalPoint {
 public:
  DecimalPoint() = default;
  ~DecimalPoint() { freelocale(uselocale(before_)); }
  Q_DISABLE_COPY_MOVE(DecimalPoint)

 private:
  locale_t before_ = uselocale(newlocale(LC_ALL_MASK, "C", nullptr));
};
#endif

double DaysSince1900(const SheetTime& moment) {
  return QDate(1899, 12, 30).daysTo(moment.date) + moment.time.msecsSinceStartOfDay() / 86'400'000.0;
}

// The library itself lets control characters through, and then no program opens the file.
bool IsSheetName(lxw_workbook* book, const QString& name) {
  return !name.isEmpty() && std::ranges::none_of(name, [](QChar character) { return character < u' '; }) &&
         workbook_validate_sheet_name(book, name.toUtf8()) == LXW_NO_ERROR;
}

QString FreeName(const QString& stem) {
  QString path = stem + ".xlsx";
  for (int number = 2; QFile::exists(path); ++number) path = stem + QString(" (%1).xlsx").arg(number);
  return path;
}

// Takes the room for a moment: the free space that a disk tells knows of no quota and no largest file.
bool HasRoom(QFile& file, qint64 bytes) {
  if (!file.open(QIODevice::WriteOnly)) return false;
#ifdef Q_OS_LINUX
  const bool taken = posix_fallocate(file.handle(), 0, bytes) == 0;
#else
  const bool taken = file.resize(bytes);
#endif
  file.resize(0);
  file.close();
  return taken;
}

}  // namespace

struct Workbook::State {
  void Check(lxw_error result) {
    if (result != LXW_NO_ERROR && failure.isEmpty()) failure = lxw_strerror(result);
  }
  lxw_format* Format(const char* pattern) const {
    lxw_format* format = workbook_add_format(book);
    format_set_num_format(format, pattern);
    return format;
  }
  qsizetype Write(lxw_col_t column, const SheetCell& cell);  // gives the width that the cell needs
  void FitColumns();
  void EndSheet();
  void FailForRoom() {
    if (failure.isEmpty()) failure = FreeName(stem) + ": There is not enough room on the disk.";
  }

  DecimalPoint decimalPoint;
  QString stem, failure;
  QFile draft;
  lxw_workbook* book = nullptr;
  lxw_format* heading = nullptr;
  qint64 largestSheet = 0;  // bytes

  lxw_worksheet* sheet = nullptr;
  lxw_format *time = nullptr, *number = nullptr;
  int row = 0;
  std::vector<qsizetype> widths;
};

qsizetype Workbook::State::Write(lxw_col_t column, const SheetCell& cell) {
  if (const auto* value = std::get_if<double>(&cell)) {
    Check(worksheet_write_number(sheet, row, column, *value, number));
    return WidthOfNumber;
  }
  if (const auto* moment = std::get_if<SheetTime>(&cell)) {
    Check(worksheet_write_number(sheet, row, column, DaysSince1900(*moment), time));
    return WidthOfTime;
  }
  const auto* text = std::get_if<QString>(&cell);
  if (text) Check(worksheet_write_string(sheet, row, column, qUtf8Printable(*text), heading));
  return text ? text->size() : 0;
}

void Workbook::State::FitColumns() {
  for (size_t column = 0; column < widths.size(); ++column) {
    const qsizetype width = std::clamp(widths[column], WidthOfNumber, WidestColumn) + ColumnMargin;
    Check(worksheet_set_column(sheet, column, column, width, nullptr));
  }
  widths.clear();
}

// The library keeps the rows of each sheet in a scratch file, and never asks whether they got there.
void Workbook::State::EndSheet() {
  if (!sheet) return;
  FitColumns();
  std::FILE* rows = sheet->optimize_tmpfile;
  if (std::fflush(rows) != 0 || std::ferror(rows)) FailForRoom();
  largestSheet = std::max<qint64>(largestSheet, std::ftell(rows));
}

Workbook::Workbook(const QString& stem) : state_(std::make_unique<State>()) {
  State& s = *state_;
  s.stem = stem;
  s.draft.setFileName(DraftOf(stem));
  if (!s.draft.open(QIODevice::WriteOnly)) {
    s.failure = FreeName(stem) + ": " + s.draft.errorString();
    return;
  }
  s.draft.close();
  lxw_workbook_options options{};
  options.constant_memory = LXW_TRUE;
  QByteArray folder = QFile::encodeName(QFileInfo(stem + ".xlsx").absolutePath());
  options.tmpdir = folder.data();  // so there is only one disk to run out of room
  s.book = workbook_new_opt(QFile::encodeName(s.draft.fileName()).constData(), &options);
  Q_CHECK_PTR(s.book);
  s.heading = workbook_add_format(s.book);
  // On the right as the numbers are, or it seems to belong to their neighbours.
  format_set_align(s.heading, LXW_ALIGN_RIGHT);
}

Workbook::~Workbook() {
  if (!state_->book) return;
  // The library closes a scratch file only when it gets as far as packing it.
  lxw_worksheet* sheet = nullptr;
  LXW_FOREACH_WORKSHEET(sheet, state_->book) { std::fclose(std::exchange(sheet->optimize_tmpfile, nullptr)); }
  lxw_workbook_free(state_->book);
  state_->draft.remove();
}

void Workbook::AddSheet(const QString& name, const char* timeFormat, const char* numberFormat) {
  State& s = *state_;
  if (!s.failure.isEmpty()) return;
  s.EndSheet();
  s.sheet = workbook_add_worksheet(s.book, IsSheetName(s.book, name) ? name.toUtf8().constData() : nullptr);
  if (!s.sheet) return s.Check(LXW_ERROR_CREATING_TMPFILE);
  s.time = s.Format(timeFormat);
  s.number = s.Format(numberFormat);
  s.row = 0;
}

void Workbook::AddRow(std::span<const SheetCell> cells) {
  State& s = *state_;
  if (!s.failure.isEmpty()) return;
  if (s.row >= MostRows || cells.size() > MostColumns) {
    s.failure = "There are more rows or columns than a sheet holds.";
    return;
  }
  s.widths.resize(std::max(s.widths.size(), cells.size()));
  for (size_t column = 0; column < cells.size(); ++column)
    s.widths[column] = std::max(s.widths[column], s.Write(column, cells[column]));
  ++s.row;
}

void Workbook::AddChart(const ScatterChart& wanted) {
  State& s = *state_;
  if (!s.failure.isEmpty()) return;
  lxw_chart* chart = workbook_add_chart(s.book, LXW_CHART_SCATTER_SMOOTH);
  const int first = wanted.firstRow + 1, last = wanted.firstRow + wanted.rows - 1;
  for (int column = 1; column < wanted.columns && column <= MostSeries; ++column) {
    lxw_chart_series* series = chart_add_series(chart, nullptr, nullptr);
    chart_series_set_name_range(series, s.sheet->name, wanted.firstRow, column);
    chart_series_set_categories(series, s.sheet->name, first, 0, last, 0);
    chart_series_set_values(series, s.sheet->name, first, column, last, column);
  }
  lxw_chart_font slanted{};
  slanted.rotation = -45;
  chart_axis_set_num_font(chart->x_axis, &slanted);
  chart_axis_set_num_format(chart->x_axis, s.time->num_format);
  chart_axis_set_label_position(chart->x_axis, LXW_CHART_AXIS_LABEL_POSITION_LOW);  // also below a frost

  lxw_chart_options place{};
  place.x_offset = qRound(wanted.place.left() * PixelsOfPoint);
  place.y_offset = qRound(wanted.place.top() * PixelsOfPoint);
  place.x_scale = wanted.place.width() * PixelsOfPoint / UsualChartWidth;
  place.y_scale = wanted.place.height() * PixelsOfPoint / UsualChartHeight;
  s.Check(worksheet_insert_chart_opt(s.sheet, 0, 0, chart, &place));
}

QString Workbook::Save() {
  State& s = *state_;
  if (!s.failure.isEmpty()) return {};
  s.EndSheet();
  // To pack a sheet the library copies it once more, as unchecked, and gives up both copies before the next.
  if (!HasRoom(s.draft, s.largestSheet + RoomBesideRows)) s.FailForRoom();
  if (!s.failure.isEmpty()) return {};
  s.Check(workbook_close(std::exchange(s.book, nullptr)));
  const QString path = FreeName(s.stem);
  if (s.failure.isEmpty() && s.draft.rename(path)) return path;
  s.failure = path + ": " + (s.failure.isEmpty() ? s.draft.errorString() : s.failure);
  s.draft.remove();
  return {};
}

QString Workbook::Failure() const { return state_->failure; }
