#include "status/frames.h"

#include <QGridLayout>

#include "platform/label.h"

QGroupBox* MakeFrame(const FrameTable& table) {
  auto* frame = new QGroupBox;
  frame->setObjectName(table.frame);
  auto* grid = new QGridLayout(frame);
  grid->setContentsMargins(8, 4, 8, 6);
  grid->setHorizontalSpacing(10);
  grid->setVerticalSpacing(3);

  int row = 0;
  for (const auto& names : table.rows) {
    int column = 0;
    for (const char* name : names) {
      if (*name) {
        auto* label = new Label;
        label->setObjectName(name);
        label->setAlignment(Qt::AlignTop | (table.headed && column > 0 ? Qt::AlignHCenter : Qt::AlignLeft));
        grid->addWidget(label, row, column);
      }
      ++column;
    }
    ++row;
  }

  int column = 0;
  for (const char* sample : table.samples)
    grid->setColumnMinimumWidth(column++,
                                frame->fontMetrics().horizontalAdvance(QString::fromUtf8(sample)) + 2);
  grid->setColumnStretch(column - 1, table.headed ? 0 : 1);
  return frame;
}
