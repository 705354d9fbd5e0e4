#include "platform/controls/grid.h"

#include <QAbstractTableModel>
#include <QHeaderView>
#include <QKeyEvent>

class Grid::Model : public QAbstractTableModel {
 public:
  using QAbstractTableModel::QAbstractTableModel;

  int rowCount(const QModelIndex& parent = {}) const override { return parent.isValid() ? 0 : rows.size(); }
  int columnCount(const QModelIndex& parent = {}) const override {
    return parent.isValid() ? 0 : headings.size();
  }

  QVariant headerData(int section, Qt::Orientation orientation, int role) const override {
    if (orientation != Qt::Horizontal || role != Qt::DisplayRole) return {};
    return headings.value(section);
  }

  QVariant data(const QModelIndex& index, int role) const override {
    const GridCell cell = rows.value(index.row()).value(index.column());
    switch (role) {
      case Qt::DisplayRole:
        return cell.text;
      case Qt::ForegroundRole:
        return ToQColor(cell.foreColor);
      case Qt::BackgroundRole:
        return ToQColor(cell.backColor);
      case Qt::ToolTipRole:
        return ToolTipMarkup(cell.toolTip);
      case Qt::FontRole: {
        QFont font = static_cast<QWidget*>(QObject::parent())->font();
        font.setBold(cell.bold);
        return font;
      }
      default:
        return {};
    }
  }

  void SetColumns(const QStringList& newHeadings) {
    beginResetModel();
    headings = newHeadings;
    endResetModel();
  }

  void SetRows(const QList<GridRow>& newRows) {
    const int common = std::min(rows.size(), newRows.size());
    for (int row = 0; row < common; ++row) SetRow(row, newRows[row]);
    if (newRows.size() > common) {
      beginInsertRows({}, common, newRows.size() - 1);
      rows = newRows;
      endInsertRows();
    } else if (rows.size() > common) {
      beginRemoveRows({}, common, rows.size() - 1);
      rows = newRows;
      endRemoveRows();
    }
  }

  void SetRow(int row, const GridRow& cells) {
    if (rows[row] == cells) return;
    rows[row] = cells;
    emit dataChanged(index(row, 0), index(row, headings.size() - 1));
  }

  QStringList headings;
  QList<GridRow> rows;
};

Grid::Grid(QWidget* parent) : QTableView(parent), model_(new Model(this)) {
  setModel(model_);
  setEditTriggers(NoEditTriggers);
  setSelectionMode(NoSelection);  // the colours of the cells mean something
  setHorizontalScrollMode(ScrollPerPixel);
  setWordWrap(false);
  verticalHeader()->hide();
  verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 6);
  horizontalHeader()->setHighlightSections(false);
  connect(this, &QTableView::clicked, this,
          [this](const QModelIndex& cell) { emit CellClicked(cell.row(), cell.column()); });
}

void Grid::SetColumns(const QList<Column>& columns) {
  QStringList headings;
  for (const Column& column : columns) headings.append(column.heading);
  model_->SetColumns(headings);
  for (int i = 0; i < columns.size(); ++i) setColumnWidth(i, PixelsOfTwips(columns[i].width));
}

void Grid::SetRows(const QList<GridRow>& rows) { model_->SetRows(rows); }

int Grid::RowCount() const { return model_->rowCount(); }

GridCell Grid::Cell(int row, int column) const { return model_->rows.value(row).value(column); }

void Grid::keyPressEvent(QKeyEvent* event) {
  const bool enter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
  if (enter && currentIndex().isValid()) {
    emit CellClicked(currentIndex().row(), currentIndex().column());
  } else {
    QTableView::keyPressEvent(event);
  }
}
