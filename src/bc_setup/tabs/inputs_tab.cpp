#include "bc_setup/tabs/inputs_tab.h"

#include <QGridLayout>
#include <QGroupBox>

#include "bc_setup/bc_texts.h"

namespace {

constexpr int LinesOfRow = 4;  // three with controls, and a gap
const QString SwitchName = "chkFastResponseTimer";

Label* NewRowTitle(const QString& text) {
  auto* title = new Label(text);
  SetBold(title, true);
  return title;
}

}  // namespace

InputsTab::InputsTab(BCConfig& config) : ConfigTab(config) {
  auto* frame = new QGroupBox("Inputs");
  auto* grid = new QGridLayout(frame);
  for (int input = 0; input < BC::Inputs; ++input) AddInput(grid, input);
  const int line = LinesOfRow * BC::Inputs;
  grid->addWidget(NewRowTitle("Light Sensor:"), line, 0);
  grid->addWidget(
      NewCheckBox(Indexed(SwitchName, BC::Inputs), "Disable 2 minute delay", Bound(BC::NoLightSensorDelay)),
      line, 1, 1, -1, Qt::AlignLeft);
  grid->setRowStretch(line + 1, 1);

  auto* whole = new QHBoxLayout(this);
  whole->addWidget(frame);
  auto* delays = new QVBoxLayout;
  whole->addLayout(delays, 1);
  for (int input = 0; input < BC::InputsWithDelays; ++input) delays->addWidget(MakeDelays(input));
  delays->addStretch();
}

void InputsTab::AddInput(QGridLayout* grid, int input) {
  const int line = LinesOfRow * input;
  grid->addWidget(NewRowTitle(InputName(input) + ':'), line, 0);
  grid->addWidget(new Label("Unit action"), line, 1);
  grid->addWidget(
      NewPicker(Indexed("cboInputAction", input), InputActionNames, Bound(BC::InputAction(input))), line, 2);
  if (input >= BC::InputsWithDelays) {
    const QString name = Indexed("cboAlarmInput", input - BC::InputsWithDelays);
    grid->addWidget(new Label("Alarm"), line, 3);
    grid->addWidget(NewPicker(name, InputAlarmNames(input), Bound(BC::InputAlarm(input))), line, 4);
  }
  grid->addWidget(NewNote("Select units under the Miscellaneous tab."), line + 1, 1, 1, -1);
  grid->addWidget(
      NewCheckBox(Indexed(SwitchName, input), "Disable 3 second debounce", Bound(BC::NoDebounce(input))),
      line + 2, 1, 1, -1, Qt::AlignLeft);
  grid->setRowMinimumHeight(line + 3, 16);
}

QWidget* InputsTab::MakeDelays(int input) {
  auto* frame =
      new QGroupBox("Time before an output is changed to on/off based on " + InputName(input) + ':');
  auto* grid = new QGridLayout(frame);
  grid->addLayout(Ends(new Label("Min: 0"), new Label(QString("Max: %1").arg(LongestDelayMinutes))), 0, 1);
  for (const BC::State state : BC::States) {
    const QString word = state == BC::On ? "On" : "Off";
    const QString name = InputName(input) + word + "Delay";
    const auto caption = [word](int minutes) { return word + QString(" Delay Time: %1 mins").arg(minutes); };
    const Binding stored = Bound(BC::Delay(input, state));
    const Binding inMinutes{[stored] { return MinutesOfDelay(stored.read()); },
                            [stored](int minutes) { stored.write(DelayOfMinutes(minutes)); }};
    auto* label = Named("lbl" + name, new Label(caption(60)));
    // Else the bar would move under the mouse as its caption grows.
    label->setMinimumWidth(fontMetrics().horizontalAdvance(caption(LongestDelayMinutes) + "  "));
    grid->addWidget(label, 1 + state, 0);
    grid->addWidget(NewBar("scr" + name, label, {0, LongestDelayMinutes, 1, caption}, inMinutes), 1 + state,
                    1);
  }
  grid->setColumnStretch(1, 1);
  return frame;
}
