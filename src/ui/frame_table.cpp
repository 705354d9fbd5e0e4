#include "ui/frame_table.h"

#include <QGridLayout>
#include <QGroupBox>
#include <QHBoxLayout>
#include <QScreen>

#include "platform/controls/control.h"
#include "platform/controls/label.h"

namespace {

// A tab is read from a step away. On a narrow screen it matters more that nothing is out of sight.
// It is measured in twips, of which a screen has fewer when the user has the letters larger.
double LargestLetterSize(const QScreen& screen) {
  const int width = TwipsOfPixels(screen.availableSize().width());
  return width < 15'000 ? 8.25 : width < 18'000 ? 9.75 : 12;
}

QGroupBox* MakeFrame(const FrameTable& table, const QFont& font) {
  auto* frame = new QGroupBox;
  frame->setObjectName(table.title.control);
  frame->setFont(font);
  SetBold(frame, true);
  QFont plain = font;
  plain.setBold(false);  // said, so that the labels don't take after their frame
  auto* grid = new QGridLayout(frame);
  grid->setContentsMargins(8, 4, 0, 6);
  grid->setHorizontalSpacing(0);  // between columns without a label of their own there would be none
  const int gap = table.headed ? 5 : 10;
  grid->setVerticalSpacing(3);

  int row = 0;
  for (const QList<StartCell>& cells : table.rows) {
    for (int column = 0; column < cells.size(); ++column) {
      auto* label = Named(cells[column].control, new Label);
      label->setFont(plain);
      label->setAlignment(Qt::AlignTop | (table.headed && column > 0 ? Qt::AlignHCenter : Qt::AlignLeft));
      if (!table.headed) label->setContentsMargins(0, 0, gap, 0);
      const int first = column;
      while (column + 1 < cells.size() && !IsLabel(cells[column + 1])) ++column;
      const bool last = !table.headed && column + 1 == cells.size();
      grid->addWidget(label, row, first, 1, last ? -1 : column - first + 1);
    }
    ++row;
  }

  const QFontMetrics metrics(table.headed ? frame->font() : plain);  // trouble is said in bold
  int column = 0;
  for (const char* sample : table.samples)
    grid->setColumnMinimumWidth(column++, metrics.horizontalAdvance(QString::fromUtf8(sample)) + gap + 2);
  grid->setColumnStretch(column - 1, table.headed ? 0 : 1);
  return frame;
}

}  // namespace

QList<StartCell> CellsOf(const FrameColumns& columns) {
  QList<StartCell> cells;
  for (const QList<FrameTable>& column : columns) {
    for (const FrameTable& frame : column) {
      cells += frame.title;
      for (const QList<StartCell>& row : frame.rows)
        std::copy_if(row.begin(), row.end(), std::back_inserter(cells), &IsLabel);
    }
  }
  return cells;
}

QWidget* MakeColumns(const QString& name, const FrameColumns& columns, double letterSize) {
  auto* all = Named(name, new QWidget);
  QFont font = all->font();
  font.setPointSizeF(std::max(font.pointSizeF(), std::min(letterSize, LargestLetterSize(*all->screen()))));
  all->setFont(font);
  // A greyed row says that the unit doesn't have the part. It must still be readable in the sun.
  QPalette palette = all->palette();
  palette.setColor(QPalette::Disabled, QPalette::WindowText, QColor(0x60, 0x60, 0x60));
  all->setPalette(palette);

  auto* row = new QHBoxLayout(all);
  row->setContentsMargins(8, 6, 8, 6);
  row->setSpacing(12);
  for (const auto& frames : columns) {
    auto* column = new QVBoxLayout;
    for (const FrameTable& frame : frames) column->addWidget(MakeFrame(frame, font));
    column->addStretch();
    row->addLayout(column);
  }
  row->addStretch(1);
  return all;
}
