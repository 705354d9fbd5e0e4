#include "boards/board_frames.h"

#include <QGridLayout>

#include "boards/boards_screen.h"
#include "boards/conversion_box.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "ui/frame_table.h"

namespace {

constexpr double LetterSize = 11;  // points: nineteen lines on a notebook's screen
constexpr int Indent = 12;

bool IsInput(int row) { return row >= FirstInputRow && row < FirstInputRow + Channels; }

// An empty row below each analog input is the place of its boxes.
FrameTable TableOf(int board) {
  FrameTable table{{FrameOf(board)}, {"Analog Ch1 PID Enabled ", "-1000.25 inWC"}, {}};
  for (const int row : RowsFromTop) {
    table.rows.append({{TitleOf(board, row)}, {ValueOf(board, row)}});
    if (IsInput(row)) table.rows.emplace_back();
  }
  return table;
}

QString BoxName(int board, int channel, ConversionField field) {
  if (field == UnitText) return QString("txtGP%1ConvUnit(%2)").arg(board + 1).arg(channel);
  return QString("txtGP%1Conv(%2)").arg(board + 1).arg(3 * channel + field);
}

//       0 V = [low]
//  [span] V = [high] [unit]
QWidget* MakeConversion(int board, int channel, QFont font, QList<PlacedBox>& boxes) {
  auto* lines = new QWidget;
  font.setBold(false);  // said, so that the boxes don't take after their frame
  lines->setFont(font);
  auto* grid = new QGridLayout(lines);
  grid->setContentsMargins(Indent, 0, 0, 2);
  grid->setSpacing(2);
  const auto addLabel = [&](int line, const char* text) {
    const QString name = QString("lblGP%1Conv(%2)").arg(board + 1).arg(2 * channel + line);
    grid->addWidget(Named(name, new Label(text)), line, line, 1, 2 - line, Qt::AlignRight);
  };
  const auto addBox = [&](ConversionField field, int line, int column) {
    auto* box = Named(BoxName(board, channel, field), new ConversionBox(font));
    grid->addWidget(box, line, column);
    boxes.append({board, channel, field, box});
  };
  addLabel(0, "0 V = ");
  addBox(LowValue, 0, 2);
  addBox(SpanVolts, 1, 0);
  addLabel(1, " V = ");
  addBox(HighValue, 1, 2);
  addBox(UnitText, 1, 3);
  grid->setColumnStretch(4, 1);
  return lines;
}

}  // namespace

BoardControls MakeBoardControls() {
  FrameColumns columns;
  for (int board = 0; board < BoardFrames; ++board) columns.append({TableOf(board)});
  BoardControls controls{MakeColumns("fragpboard(0)", columns, LetterSize), {}};
  for (int board = 0; board < BoardFrames; ++board) {
    auto* grid = static_cast<QGridLayout*>(controls.frames->findChild<QWidget*>(FrameOf(board))->layout());
    int channel = 0;
    for (int row = 0; row < columns[board][0].rows.size(); ++row) {
      if (!columns[board][0].rows[row].isEmpty()) continue;
      grid->addWidget(MakeConversion(board, channel++, controls.frames->font(), controls.boxes), row, 0, 1,
                      -1);
    }
  }
  return controls;
}
