#include "status/frames.h"

#include <QGridLayout>

#include "platform/control.h"
#include "platform/label.h"

QGroupBox* MakeFrame(const FrameTable& table, const QFont& font) {
  auto* frame = new QGroupBox;
  frame->setObjectName(table.frame);
  frame->setFont(font);
  SetBold(frame, true);
  const QFontMetrics metrics(font);
  QFont plain = font;
  plain.setBold(false);  // said, so that the labels don't take after their frame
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
        label->setFont(plain);
        label->setAlignment(Qt::AlignTop | (table.headed && column > 0 ? Qt::AlignHCenter : Qt::AlignLeft));
        const bool wide = !table.headed && column + 1 == int(names.size());
        grid->addWidget(label, row, column, 1, wide ? -1 : 1);
      }
      ++column;
    }
    ++row;
  }

  int column = 0;
  for (const char* sample : table.samples)
    grid->setColumnMinimumWidth(column++, metrics.horizontalAdvance(QString::fromUtf8(sample)) + 2);
  grid->setColumnStretch(column - 1, table.headed ? 0 : 1);
  return frame;
}
