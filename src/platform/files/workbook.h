// A workbook for the user's spreadsheet program (.xlsx). It is written row by row and holds only one in
// memory.
#pragma once

#include <QDateTime>
#include <QRect>
#include <memory>
#include <span>
#include <variant>

// As a clock on the wall shows it: a sheet knows no time zone.
struct SheetTime {
  QDate date;
  QTime time;
};
using SheetCell = std::variant<std::monostate, QString, double, SheetTime>;

// Smoothed lines without markers. The first column of the source is the x axis; each further one is a series,
// named by its first cell.
struct ScatterChart {
  int firstRow, rows, columns;  // the source; rows count from 0
  QRect place;                  // points
};

// Belongs to the thread that made it. After the first failure nothing more is written, and Save tells it.
class Workbook {
 public:
  static constexpr int MostRows = 1'048'576, MostColumns = 16'384;

  // The file is the stem with ".xlsx", or with " (2).xlsx" and so on: it replaces nothing.
  explicit Workbook(const QString& stem);
  ~Workbook();  // one that wasn't saved leaves no file

  // The file that is written, and gets its name only when it is whole.
  static QString DraftOf(const QString& stem) { return stem + ".xlsx.part"; }

  // The sheet that is written from now on. A name that no sheet can have gives way to a usual one.
  void AddSheet(const QString& name, const char* timeFormat, const char* numberFormat);
  void AddRow(std::span<const SheetCell> cells);
  void AddChart(const ScatterChart& chart);

  // Packs the file, which takes about as long as all before it. Gives its path; the empty text when it fails.
  QString Save();
  QString Failure() const;  // the empty text while there is none

 private:
  struct State;
  std::unique_ptr<State> state_;
};

// The generation of spreadsheet programs that the files are made for. A test may set another.
inline QString SpreadsheetVersion = "11.0";
