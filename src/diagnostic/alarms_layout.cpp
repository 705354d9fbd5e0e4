// The places of the controls on the Errors tab.
#include <QGroupBox>
#include <QHBoxLayout>
#include <QPainter>
#include <QStyledItemDelegate>
#include <QVBoxLayout>

#include "diagnostic/alarms_panel.h"

namespace {

const QString Heading = " No.         Code            Date / Time";

// Draws the fields of a line below the words of the heading.
class HistoryColumns : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  void paint(QPainter* painter, const QStyleOptionViewItem& given, const QModelIndex& line) const override {
    QStyleOptionViewItem option = given;
    initStyleOption(&option, line);
    const QStringList fields = std::exchange(option.text, QString()).split('\t');
    option.widget->style()->drawControl(QStyle::CE_ItemViewItem, &option, painter, option.widget);

    const bool selected = option.state & QStyle::State_Selected;
    painter->setPen(option.palette.color(selected ? QPalette::HighlightedText : QPalette::Text));
    for (int i = 0; i < fields.size(); ++i) {
      const qsizetype start = Heading.indexOf(i == 0 ? "No." : i == 1 ? "Code" : "Date");
      const int left = option.fontMetrics.horizontalAdvance(Heading.left(start));
      painter->drawText(option.rect.adjusted(left, 0, 0, 0), Qt::AlignVCenter, fields[i]);
    }
  }
};

QGroupBox* MakeFrame(int index, const QString& title, QLayout* inside) {
  auto* frame = new QGroupBox(title);
  frame->setObjectName(QString("fraustatus(%1)").arg(index));
  frame->setLayout(inside);
  return frame;
}

// What a technician reads at arm's length.
void Enlarge(Label* text) {
  QFont font = text->font();
  font.setPointSizeF(font.pointSizeF() * 1.4);
  text->setFont(font);
}

QLayout* Row(const QList<QWidget*>& widgets) {
  auto* row = new QHBoxLayout;
  for (QWidget* widget : widgets) row->addWidget(widget);
  row->addStretch(1);
  return row;
}

}  // namespace

void AlarmsPanel::MakeControls() {
  lstErrors_->setObjectName("lstErrors");
  const struct {
    int index;
    const char* caption;
  } labels[] = {
      {0, "Oldest"},
      {1, " *"},
      {3, ""},
      {4, " "},
      {5, ""},
      {6, "Newest"},
      {7,
       " Only errors that occur while ZV software is communicating with controller will include date and "
       "time."},
      {8, "Click on error code above to display description and action suggested"},
  };
  for (const auto& [index, caption] : labels) lblError_.Add(index, new Label(caption));
  lblError_.Add(2, new Label(Heading));
  lstErrors_->setItemDelegate(new HistoryColumns(lstErrors_));
  for (const int text : {3, 5, 7, 8}) lblError_[text].setWordWrap(true);
  for (const int text : {3, 5}) {
    lblError_[text].setAlignment(Qt::AlignTop | Qt::AlignLeft);
    lblError_[text].setMargin(8);
    Enlarge(&lblError_[text]);
    SetBackColor(&lblError_[text], 0xFFFFFF);
  }
  Label& code = lblError_[4];
  code.setAlignment(Qt::AlignCenter);
  code.setFrameShape(QFrame::StyledPanel);
  code.setMinimumWidth(90);
  Enlarge(&code);
  code.setMargin(4);
  code.setCursor(Qt::PointingHandCursor);
  SetBold(&code, true);
  SetTextsAreCurrent(false);

  int index = 0;
  for (const char* caption : {"Save To File", "ClearError Buffer", "Refresh Errors"}) {
    cmdAlarms_.Add(index++, new QPushButton(caption));
  }

  auto* ends = new QVBoxLayout;  // which end of the list is which
  ends->addWidget(&lblError_[6]);
  ends->addStretch(1);
  ends->addWidget(&lblError_[0]);
  auto* list = new QHBoxLayout;
  list->addWidget(lstErrors_, 1);
  list->addLayout(ends);
  auto* note = new QHBoxLayout;
  note->addWidget(&lblError_[1], 0, Qt::AlignTop);
  note->addWidget(&lblError_[7], 1);
  auto* history = new QVBoxLayout;
  history->addWidget(&lblError_[2]);
  history->addLayout(list, 1);
  history->addLayout(note);

  auto* current = new QVBoxLayout;
  current->addWidget(&code, 0, Qt::AlignLeft);
  current->addWidget(&lblError_[8]);
  auto* problem = new QVBoxLayout;
  problem->addWidget(&lblError_[3]);
  auto* action = new QVBoxLayout;
  action->addWidget(&lblError_[5]);

  auto* texts = new QVBoxLayout;
  texts->addWidget(MakeFrame(10, "Current Error", current));
  texts->addWidget(MakeFrame(7, "Error Description", problem), 1);
  texts->addWidget(MakeFrame(8, "Action :", action), 1);

  auto* columns = new QHBoxLayout;
  columns->addWidget(MakeFrame(9, " Error History", history), 2);
  columns->addLayout(texts, 3);
  auto* whole = new QVBoxLayout(this);
  whole->setContentsMargins(0, 0, 0, 0);
  whole->addLayout(columns, 1);
  whole->addLayout(Row({&cmdAlarms_[0], &cmdAlarms_[1], &cmdAlarms_[2]}));
}
