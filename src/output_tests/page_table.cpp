#include "output_tests/page_table.h"

#include <QGridLayout>
#include <QGroupBox>

#include "platform/controls/drop_down_button.h"
#include "platform/controls/label.h"
#include "platform/controls/option_button.h"
#include "platform/controls/scroll_bar.h"

namespace {

constexpr double LetterSize = 10;  // points, or larger if the user has it so
constexpr int BarLength = 120;
constexpr int BarGap = 16;  // or one bar above another reads as a single long one

QWidget* MakeControl(const StartCell& cell) {
  const QString name = cell.control;
  if (name.startsWith("mnu")) return new DropDownButton(name, cell.caption);
  if (name.startsWith("cmd")) return Named(name, new QPushButton);
  if (name.startsWith("opt")) return Named(name, new OptionButton);
  if (name.startsWith("hsc") || name.startsWith("vsc")) {
    const bool upright = name.startsWith("vsc");
    auto* bar = Named(name, new ScrollBar(upright ? Qt::Vertical : Qt::Horizontal));
    upright ? bar->setFixedHeight(BarLength) : bar->setMinimumWidth(BarLength);
    return bar;
  }
  auto* label = Named(name, new Label);
  label->setWordWrap(QString(cell.caption).startsWith("Note:"));
  return label;
}

// Its title is bold, its controls are not.
QGroupBox* MakeBox(const StartCell& title) {
  auto* box = Named(title.control, new QGroupBox);
  SetBold(box, true);
  return box;
}

QWidget* MakeFrame(const FrameTable& table, const QFont& font) {
  QGroupBox* frame = MakeBox(table.title);
  auto* grid = new QGridLayout(frame);
  grid->setContentsMargins(6, 3, 6, 4);
  grid->setHorizontalSpacing(8);
  grid->setVerticalSpacing(5);
  for (int row = 0; row < table.rows.size(); ++row) {
    const QList<StartCell>& cells = table.rows[row];
    for (int column = 0; column < cells.size(); ++column) {
      if (!IsLabel(cells[column])) continue;
      int span = 1;
      while (column + span < cells.size() && !IsLabel(cells[column + span])) ++span;
      QWidget* control = MakeControl(cells[column]);
      control->setFont(font);
      if (control->maximumHeight() == BarLength) grid->setRowMinimumHeight(row, BarLength + BarGap);
      grid->addWidget(control, row, column, 1, span,
                      qobject_cast<OptionButton*>(control) ? Qt::AlignLeft : Qt::Alignment());
    }
  }
  for (int column = 0; column < table.samples.size(); ++column) {
    const QString sample = QString::fromUtf8(table.samples[column]);
    grid->setColumnMinimumWidth(column, QFontMetrics(font).horizontalAdvance(sample) + 4);
  }
  grid->setColumnStretch(0, 1);
  return frame;
}

QWidget* MakeSection(const PageTable::Section& section, const QFont& font) {
  QWidget* whole = IsLabel(section.frame) ? MakeBox(section.frame) : new QWidget;
  auto* row = new QHBoxLayout(whole);
  row->setContentsMargins(4, 2, 4, 2);
  for (const QList<FrameTable>& frames : section.columns) {
    auto* column = new QVBoxLayout;
    column->setSpacing(3);
    for (const FrameTable& frame : frames) column->addWidget(MakeFrame(frame, font));
    column->addStretch();
    row->addLayout(column);
  }
  row->addStretch(1);
  return whole;
}

void StandOut(QWidget* banner) {
  SetBold(banner, true);
  SetBackColor(banner, 0x80E0FF);  // amber
  banner->setContentsMargins(8, 4, 8, 4);
}

}  // namespace

QWidget* MakePage(const PageTable& table) {
  auto* page = Named(table.name, new QWidget);
  QFont font = page->font();
  font.setPointSizeF(std::max(font.pointSizeF(), LetterSize));
  font.setBold(false);
  page->setFont(font);
  QPalette palette = page->palette();
  palette.setColor(QPalette::Disabled, QPalette::WindowText, Qt::darkGray);  // still readable in the sun
  page->setPalette(palette);

  auto* whole = new QVBoxLayout(page);
  whole->setContentsMargins(0, 0, 0, 0);
  whole->setSpacing(3);
  auto* head = new QHBoxLayout;
  whole->addLayout(head);
  for (const StartCell& cell : table.head) head->addWidget(MakeControl(cell), head->isEmpty() ? 1 : 0);
  StandOut(page->findChild<QWidget*>(Banner));
  for (const PageTable::Section& section : table.sections) whole->addWidget(MakeSection(section, font), 1);
  for (const StartCell& note : table.notes) whole->addWidget(MakeControl(note));
  return page;
}

Screen StartOf(const PageTable& table) {
  QList<StartCell> cells = table.head + table.notes;
  for (const PageTable::Section& section : table.sections) {
    if (IsLabel(section.frame)) cells += section.frame;
    cells += CellsOf(section.columns);
  }
  return Screen(cells);
}

// They stand behind the title of their row.
void ClearStates(Screen& screen, const PageTable& table) {
  for (const PageTable::Section& section : table.sections)
    for (const QList<FrameTable>& frames : section.columns)
      for (const FrameTable& frame : frames)
        for (const QList<StartCell>& row : frame.rows)
          for (const StartCell& cell : row.mid(1))
            if (QByteArrayView(cell.control).startsWith("lbl")) screen.Say(cell.control, cell.caption);
}
