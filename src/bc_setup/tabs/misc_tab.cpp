#include "bc_setup/tabs/misc_tab.h"

#include <QGroupBox>
#include <QVBoxLayout>

#include "bc_setup/bc_texts.h"
#include "platform/message_box.h"

namespace {

constexpr int ListWidth = 2895, ListsWidth = 9375, ListsHeight = 5400;  // twips
constexpr int HundredthsInQuarter = 25;
constexpr int LongestTimer = 255, TimerStep = 3;

constexpr struct {
  BC::Action action;
  int left;
  int heading, title, note;  // the indexes of their labels
  const char* firstTitle;
  const char* noteText;
} Columns[] = {
    {BC::Override, 120, 20, 4, 18,
     "When D1, D2, D3, D4 are energized, the following HVAC unit(s) would go to un-timed override:",
     "These selected units will operate on the heating/cooling override setpoints that are programmed in the "
     "QNP when the selected digital input is on."},
    {BC::Standby, 3240, 21, 5, 19, "Units to set to standby:",
     "These selected units will go to standby (off) when the selected digital input is on."},
    {BC::Shift, 6360, 22, 6, 0, "Units to set to setpoint shift:", nullptr},
};

int QuartersOf(int hundredths) { return qRound(static_cast<double>(hundredths) / HundredthsInQuarter); }

}  // namespace

MiscTab::MiscTab(BCConfig& config, Address controller) : ConfigTab(config), controller_(controller) {
  auto* whole = new QHBoxLayout(this);
  whole->addWidget(MakeUnitLists(), 0, Qt::AlignTop);
  whole->addWidget(MakeShifts(), 1, Qt::AlignTop);
}

void MiscTab::Begin(const QList<BCUnit>& units) {
  units_ = units;
  QStringList lines;
  for (const BCUnit& unit : units) lines << unit.text;
  for (const auto& [action, list] : lstUnit_) list->SetLines(lines);
}

QWidget* MiscTab::MakeUnitLists() {
  auto* lists = new QWidget;
  lists->setFixedSize(PixelsOfTwips(ListsWidth), PixelsOfTwips(ListsHeight));
  for (const auto& column : Columns) {
    const auto place = [&](Label* label, int index, int top, int height) {
      Named(Indexed("lblInputTitle", index), label)->setParent(lists);
      label->setAlignment(Qt::AlignTop);
      label->setWordWrap(true);
      Place(label, column.left, top, ListWidth, height);
      return label;
    };
    const BC::Action action = column.action;
    SetBold(place(new Label(InputActionNames[action]), column.heading, 120, 240), true);
    Label* title = place(new Label(column.firstTitle), column.title, 360, 720);
    if (column.noteText) place(NewNote(column.noteText), column.note, 4080, ListsHeight - 4080);

    ListBox* list = lstUnit_[action] = Named(Indexed("lstUnit", action - BC::Override), new ListBox(lists));
    Place(list, column.left, 1080, ListWidth, 2940);
    connect(list, &QListWidget::itemChanged, this, [=, this] { TakeTicks(action); });
    OnShow([=, this] {
      title->setText(ActionTitle(config_, action));
      ShowTicks(action);
    });
  }
  return lists;
}

void MiscTab::ShowTicks(BC::Action action) {
  ListBox* list = lstUnit_[action];
  const QSignalBlocker silent(list);
  for (int row = 0; row < units_.size(); ++row)
    list->item(row)->setCheckState(config_[BC::UnitTakes(action, units_[row].place)] ? Qt::Checked
                                                                                     : Qt::Unchecked);
}

// A unit is bound to an action by one controller only. Units that aren't listed today keep their bits.
void MiscTab::TakeTicks(BC::Action action) {
  for (int row = 0; row < units_.size(); ++row) {
    const int place = units_[row].place;
    const bool ticked = lstUnit_[action]->item(row)->checkState() == Qt::Checked;
    const bool refused = ticked && IsHeldByAnother(controller_, action, place);
    if (refused) {
      ShowMessage("Control conflict: another BC in the network has set this unit for action already.",
                  BCMessageTitle);
      if (!isVisible()) return;  // the window was dismissed meanwhile
    }
    config_.SetUnitTakes(action, place, ticked && !refused);
  }
  ShowTicks(action);
}

QWidget* MiscTab::MakeShifts() {
  auto* frame = new QGroupBox(InputActionNames[BC::Shift]);
  auto* column = new QVBoxLayout(frame);
  auto* lowest = Named("lblMinSetpoint", new Label("Min: -10"));
  auto* highest = Named("lblMaxSetpoint", new Label("Max: 10"));
  OnShow([=] {
    const int limit = TemperatureUnit == "C" ? 5 : 10;
    lowest->setText(QString("Min: %1").arg(-limit));
    highest->setText(QString("Max: %1").arg(limit));
  });

  for (const ShiftKind& kind : ShiftKinds) {
    const QString name = kind.name + QString("SetpointShift");
    auto* label = Named("lbl" + name, new Label(kind.name + QString(" Setpoint Shift: +/- 10 'F")));
    const int limit = BC::LargestShift * HundredthsInQuarter;
    const auto caption = [kind](int value) {
      return ShiftText(kind, QuartersOf(value), TemperatureUnit == "C");
    };
    const Binding stored = Bound(kind.field);
    const Binding inHundredths{[stored] { return stored.read() * HundredthsInQuarter; },
                               [stored](int value) { stored.write(QuartersOf(value)); }};
    column->addWidget(label);
    column->addWidget(
        NewBar("scr" + name, label, {-limit, limit, HundredthsInQuarter, caption}, inHundredths));
  }
  column->addLayout(Ends(lowest, highest));
  column->addSpacing(16);

  auto* timer = Named("lblSetpointAdjustTimer", new Label("Setpoint Shift Timer: 120 mins"));
  column->addWidget(timer);
  column->addWidget(NewBar("scrSetpointAdjustTimer", timer, {0, LongestTimer, TimerStep, &ShiftTimerText},
                           Bound(BC::ShiftTimer)));
  column->addLayout(
      Ends(Named("lblMinTime", new Label("Min: 0")), Named("lblMaxTime", new Label("Max: 9.1"))));
  return frame;
}
