#include "status/frames.h"

#include <QGridLayout>

#include "platform/control.h"
#include "platform/label.h"

QGroupBox* MakeFrame(const FrameTable& table, const QFont& font) {
  auto* frame = new QGroupBox;
  frame->setObjectName(table.frame);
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
  for (const auto& names : table.rows) {
    for (int column = 0; column < names.size(); ++column) {
      const QString name = names[column];
      if (name.isEmpty()) continue;
      auto* label = new Label;
      label->setObjectName(name);
      label->setFont(plain);
      label->setAlignment(Qt::AlignTop | (table.headed && column > 0 ? Qt::AlignHCenter : Qt::AlignLeft));
      if (!table.headed) label->setContentsMargins(0, 0, gap, 0);
      const int first = column;
      while (names.value(column + 1) == QByteArray("<")) ++column;
      const bool last = !table.headed && column + 1 == names.size();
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
