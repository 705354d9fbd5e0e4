#include "bc_setup/tabs/events_tab.h"

#include <QGridLayout>
#include <QGroupBox>

#include "bc_setup/bc_texts.h"

namespace {

constexpr int LinesOfRow = 3;  // two with controls, and a gap

// Gives the first line of the row.
int BeginRow(QGridLayout* grid, int number, const QString& name) {
  const int line = LinesOfRow * number;
  if (number > 0) {
    grid->setRowMinimumHeight(line - 1, 6);
    grid->setRowStretch(line - 1, 1);
  }
  auto* label = new Label(name);
  SetBold(label, true);
  grid->addWidget(label, line, 0);
  return line;
}

QGridLayout* AddFrame(QBoxLayout* row, const QString& title) {
  auto* frame = new QGroupBox(title);
  row->addWidget(frame, 1);
  auto* grid = new QGridLayout(frame);
  grid->setHorizontalSpacing(10);
  grid->setVerticalSpacing(2);
  return grid;
}

}  // namespace

EventsTab::EventsTab(BCConfig& config) : ConfigTab(config) {
  auto* whole = new QHBoxLayout(this);
  QGridLayout* events = AddFrame(whole, "Events");
  for (int number = 0; number < BC::Events; ++number) AddEvent(events, number);
  events->setColumnStretch(2, 1);
  QGridLayout* setpoints = AddFrame(whole, "Setpoints");
  for (int number = 0; number < BC::Setpoints; ++number) AddSetpoint(setpoints, number);
  setpoints->setColumnStretch(1, 1);
}

void EventsTab::AddEvent(QGridLayout* grid, int number) {
  const int line = BeginRow(grid, number, QString("E%1").arg(number + 1));
  QStringList setpoints;
  for (int setpoint = 1; setpoint <= BC::Setpoints; ++setpoint) setpoints << QString::number(setpoint);
  const Binding source{Bound(BC::EventSource(number)).read,
                       [=, this](int chosen) { config_.SetEventSource(number, chosen); }};
  const Binding alarm{[=, this] { return config_.EventAlarm(number); },
                      [=, this](int chosen) {
                        config_.SetEventAlarm(number, chosen);
                        Show();  // it may have been refused
                      }};

  grid->addWidget(new Label("Source:"), line, 1);
  grid->addWidget(NewPicker(Indexed("cboEventSource", number), EventSourceNames, source), line, 2);
  grid->addWidget(new Label("Setpoint:"), line, 3);
  grid->addWidget(
      NewPicker(Indexed("cboThresholdSource", number), setpoints, Bound(BC::EventSetpoint(number))), line, 4);
  grid->addLayout(MakeDirection(number), line, 5);
  grid->addWidget(new Label("Trigger Alarm:"), line + 1, 1);
  grid->addWidget(NewPicker(Indexed("cboEventAlarm", number), EventAlarmNames(), alarm), line + 1, 2);
}

// Two boxes for one bit: to untick one is to choose the other.
QLayout* EventsTab::MakeDirection(int number) {
  const Binding isOver = Bound(BC::EventIsOver(number));
  const Binding isUnder{[isOver] { return !isOver.read(); }, [isOver](int ticked) { isOver.write(!ticked); }};
  QCheckBox* over = NewCheckBox(Indexed("chkEventOver", number), "Over", isOver);
  QCheckBox* under = NewCheckBox(Indexed("chkEventUnder", number), "Under", isUnder);
  auto* row = new QHBoxLayout;
  row->setSpacing(10);
  for (const auto& [box, opposite] : {std::pair(over, under), std::pair(under, over)}) {
    connect(box, &QCheckBox::toggled, this, [other = opposite](bool ticked) {
      if (ticked) Silently(other)->setChecked(false);
    });
    row->addWidget(box);
  }
  return row;
}

void EventsTab::AddSetpoint(QGridLayout* grid, int number) {
  const int line = BeginRow(grid, number, QString::number(number + 1));
  auto* label = Named(Indexed("lblEventThreshold", number), new Label("0 degrees"));
  const BarForm form{BC::LowestSetpoint, BC::HighestSetpoint, 1,
                     [](int setpoint) { return SetpointText(setpoint, Celsius::Whole); }};
  grid->addWidget(label, line, 1);
  grid->addWidget(NewBar(Indexed("scrThreshold", number), label, form, Bound(BC::Setpoint(number))), line + 1,
                  1);
}
