// A table of cells that is rewritten as a whole. Only what changed is drawn anew; the scroll position and the
// current cell stay.
#pragma once

#include <QTableView>

#include "platform/controls/control.h"

struct GridCell {
  QString text;
  Color foreColor = Black;
  Color backColor = White;
  QString toolTip = {};
  bool bold = false;
  bool operator==(const GridCell&) const = default;
};
using GridRow = QList<GridCell>;

class Grid : public QTableView {
  Q_OBJECT

 public:
  struct Column {
    QString heading;
    int width;  // in twips
  };

  explicit Grid(QWidget* parent = nullptr);

  void SetColumns(const QList<Column>& columns);
  void SetRows(const QList<GridRow>& rows);

  // Rows and columns are numbered from 0, the headings apart. A cell that isn't there is empty.
  int RowCount() const;
  GridCell Cell(int row, int column) const;
  QString Text(int row, int column) const { return Cell(row, column).text; }

 signals:
  void CellClicked(int row, int column);  // by a click, or by Enter on the selected cell

 protected:
  void keyPressEvent(QKeyEvent* event) override;

 private:
  class Model;
  Model* model_;
};
