// The places of the controls on the Errors tab.
#include <QGroupBox>
#include <QHBoxLayout>
#include <QStyle>
#include <QVBoxLayout>

#include "alarms/alarm_texts.h"
#include "alarms/alarms_panel.h"
#include "ui/scaled_font.h"
#include "ui/tab_stops.h"

namespace {

const QString Heading = " No.         Code            Date / Time";
constexpr Color PaleYellow = 0xC0F4FF;

TabStop Below(const char* word) { return {Heading.left(Heading.indexOf(word))}; }

// The texts in a frame say their own font, so that they don't take after its title.
QGroupBox* MakeFrame(int index, const QString& title, QLayout* inside, const QFont& font) {
  auto* frame = new QGroupBox(title);
  frame->setObjectName(QString("fraustatus(%1)").arg(index));
  frame->setFont(font);
  frame->setLayout(inside);
  return frame;
}

template <class Layout>
Layout* Line(const QList<QWidget*>& widgets, int growing = -1) {
  auto* line = new Layout;
  for (QWidget* widget : widgets) line->addWidget(widget, growing-- == 0 ? 1 : 0);
  return line;
}

}  // namespace

void AlarmsPanel::MakeControls() {
  const QFont plain = Scaled(font(), 1.15, false);  // as on the Status tab
  const QFont large = Scaled(font(), 1.4, false);   // to be read at arm's length
  const struct {
    int index;
    QString caption;
  } labels[] = {
      {OldestEnd, "Oldest"},
      {TimeMark, " *"},
      {HistoryHeading, Heading},
      {ProblemText, ""},
      {CurrentCode, " "},
      {ActionText, ""},
      {NewestEnd, "Newest"},
      {TimeNote,
       " Only errors that occur while ZV software is communicating with controller will include date and "
       "time."},
      {CodeHint, "Click on error code above to display description and action suggested"},
      {SampleNote, SampleTextsWarning},
  };
  for (const auto& [index, caption] : labels) lblError_.Add(index, new Label(caption))->setFont(plain);
  for (const int index : {ProblemText, ActionText, TimeNote, CodeHint, SampleNote})
    lblError_[index].setWordWrap(true);
  for (const int index : {ProblemText, ActionText}) {
    Label& text = lblError_[index];
    text.setAlignment(Qt::AlignTop | Qt::AlignLeft);
    text.setMargin(8);
    text.setFont(large);
    SetBackColor(&text, White);
  }
  Label& note = lblError_[SampleNote];
  note.setFrameShape(QFrame::StyledPanel);
  note.setMargin(8);
  SetBackColor(&note, PaleYellow);
  SetForeColor(&note, Black);
  Label& code = lblError_[CurrentCode];
  code.setAlignment(Qt::AlignCenter);
  code.setFrameShape(QFrame::StyledPanel);
  code.setMinimumWidth(90);
  code.setMargin(4);
  code.setFont(Scaled(font(), 1.4, true));
  code.setCursor(Qt::PointingHandCursor);
  SetTextsAreCurrent(false);

  lstErrors_->setObjectName("lstErrors");
  lstErrors_->setFont(plain);
  SetTabStops(lstErrors_, {Below("No."), Below("Code"), Below("Date")});
  const QString longestLine = Below("Date").behind + "00/00/0000 00:00:00 AM";
  lstErrors_->setMinimumWidth(QFontMetrics(plain).horizontalAdvance(longestLine) +
                              2 * style()->pixelMetric(QStyle::PM_ScrollBarExtent));
  int index = 0;
  for (const char* caption : {"Save To File", "ClearError Buffer", "Refresh Errors"}) {
    cmdAlarms_.Add(index++, new QPushButton(caption));
  }
  PlaceControls();
}

void AlarmsPanel::PlaceControls() {
  const QFont title = Scaled(font(), 1.15, true);
  auto* ends = new QVBoxLayout;
  ends->addWidget(&lblError_[NewestEnd]);
  ends->addStretch(1);
  ends->addWidget(&lblError_[OldestEnd]);
  auto* list = Line<QHBoxLayout>({lstErrors_}, 0);
  list->addLayout(ends);
  auto* history = Line<QVBoxLayout>({&lblError_[HistoryHeading]});
  history->addLayout(list, 1);
  history->addLayout(Line<QHBoxLayout>({&lblError_[TimeMark], &lblError_[TimeNote]}, 1));
  lblError_[TimeMark].setAlignment(Qt::AlignTop);

  auto* current = new QVBoxLayout;
  current->addWidget(&lblError_[CurrentCode], 0, Qt::AlignLeft);
  current->addWidget(&lblError_[CodeHint]);
  auto* texts = new QVBoxLayout;
  texts->addWidget(MakeFrame(10, "Current Error", current, title));
  texts->addWidget(&lblError_[SampleNote]);
  texts->addWidget(MakeFrame(7, "Error Description", Line<QVBoxLayout>({&lblError_[ProblemText]}), title), 1);
  texts->addWidget(MakeFrame(8, "Action :", Line<QVBoxLayout>({&lblError_[ActionText]}), title), 1);

  auto* columns = new QHBoxLayout;
  columns->addWidget(MakeFrame(9, " Error History", history, title), 2);
  columns->addLayout(texts, 3);
  auto* buttons = Line<QHBoxLayout>({&cmdAlarms_[0], &cmdAlarms_[1], &cmdAlarms_[2]});
  buttons->addStretch(1);
  auto* whole = new QVBoxLayout(this);
  whole->setContentsMargins(8, 6, 8, 0);
  whole->addLayout(columns, 1);
  whole->addLayout(buttons);
}
