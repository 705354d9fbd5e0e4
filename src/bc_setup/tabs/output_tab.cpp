#include "bc_setup/tabs/output_tab.h"

#include <QGridLayout>
#include <QGroupBox>

#include "bc_setup/bc_texts.h"

OutputTab::OutputTab(BCConfig& config, Address controller, BC::State turns)
    : ConfigTab(config), controller_(controller), turns_(turns) {
  auto* whole = new QVBoxLayout(this);
  whole->setSpacing(12);
  whole->addLayout(MakeOutputRow());
  whole->addWidget(MakeInputs());
  whole->addLayout(MakeUnitRow());
  whole->addWidget(MakeEvents());
  whole->addStretch();
}

void OutputTab::Begin(const QList<BCUnit>& units) {
  const QSignalBlocker silentOutput(cboOutput_), silentUnit(cboUnit_);
  cboOutput_->setCurrentIndex(0);
  cboUnit_->clear();
  cboUnit_->addItem("None", 0);
  for (const BCUnit& unit : units) cboUnit_->addItem(unit.text, unit.place);
  unitLines_ = cboUnit_->count();
}

QString OutputTab::WillTurn() const {
  return "that will turn " + StateWord(turns_) + " the output selected above";
}

QLayout* OutputTab::MakeOutputRow() {
  cboOutput_->setObjectName(NameOf("cboOutput%1"));
  for (int output = 0; output < BC::Outputs; ++output) cboOutput_->addItem(OutputName(output));
  connect(cboOutput_, &ComboBox::Chosen, this, &ConfigTab::Show);
  auto* title = new Label("Conditions to override ");
  SetBold(title, true);
  auto* row = new QHBoxLayout;
  row->addWidget(title);
  row->addWidget(cboOutput_);
  row->addStretch();
  return row;
}

QWidget* OutputTab::MakeInputs() {
  auto* frame = new QGroupBox("Digital inputs " + WillTurn() + ':');
  auto* grid = new QGridLayout(frame);
  grid->setHorizontalSpacing(32);
  for (int input = 0; input < BC::Inputs; ++input) {
    for (const BC::State state : BC::States) grid->addWidget(NewConditionBox(input, state), input, state);
    if (input >= BC::InputsWithDelays) continue;
    for (const BC::State state : BC::States) grid->addWidget(NewDelayBox(input, state), input, 2 + state);
  }
  grid->addWidget(NewNote("Adjust D1, D2 on/off delay under the Inputs tab."), BC::InputsWithDelays, 2, 1, 3);
  grid->setColumnStretch(4, 1);
  return frame;
}

QCheckBox* OutputTab::NewConditionBox(int input, BC::State state) {
  return NewCheckBox(Indexed(NameOf("chkOutput%1"), input + BC::Inputs * state), ConditionName(input, state),
                     {[=, this] { return config_.InputCondition(Rule(), input) == state; },
                      [=, this](int ticked) {
                        config_.SetInputCondition(Rule(), input,
                                                  ticked ? std::optional(state) : std::nullopt);
                        Show();
                      }});
}

QCheckBox* OutputTab::NewDelayBox(int input, BC::State state) {
  QCheckBox* box =
      NewCheckBox(Indexed(NameOf("chkOutput%1EnableDelay"), 2 * input + state),
                  "Enable " + ConditionName(input, state) + " delay",
                  {[=, this] { return config_.UsesDelay(Rule(), input, state); },
                   [=, this](int ticked) { config_.SetUsesDelay(Rule(), input, state, ticked); }});
  OnShow([=, this] { box->setEnabled(config_.InputCondition(Rule(), input).has_value()); });
  return box;
}

QLayout* OutputTab::MakeUnitRow() {
  cboUnit_->setObjectName(NameOf("cboOutput%1UnitOcc"));
  cboUnit_->setMinimumContentsLength(12);
  OnShow([this] { ShowUnit(); });
  connect(cboUnit_, &ComboBox::Chosen, this,
          [this] { config_.Set(Rule().OccupiedUnit(), cboUnit_->currentData().toInt()); });
  auto* row = new QHBoxLayout;
  row->addWidget(new Label("Occupied status of unit"));
  row->addWidget(cboUnit_);
  row->addWidget(new Label(WillTurn() + '.'), 1);
  return row;
}

// A unit that isn't there today has a line for as long as its output is shown.
void OutputTab::ShowUnit() {
  const QSignalBlocker silent(cboUnit_);
  const int place = config_[Rule().OccupiedUnit()];
  cboUnit_->removeItem(unitLines_);
  if (cboUnit_->findData(place) < 0)
    cboUnit_->addItem(AddressText(AddressOfPlace(controller_, place)) + " (not listed)", place);
  cboUnit_->setCurrentIndex(cboUnit_->findData(place));
}

QWidget* OutputTab::MakeEvents() {
  auto* frame = new QGroupBox("Events " + WillTurn() + ':');
  auto* column = new QVBoxLayout(frame);
  for (int number = 0; number < BC::Events; ++number) {
    QCheckBox* box = NewCheckBox(Indexed(NameOf("chkOutput%1Events"), number), QString("E%1").arg(number + 1),
                                 {[=, this] { return config_[Rule().UsesEvent(number)]; },
                                  [=, this](int ticked) { config_.Set(Rule().UsesEvent(number), ticked); }});
    OnShow([=, this] {
      box->setText(EventText(config_, number));
      box->setEnabled(config_.HasSource(number));
    });
    column->addWidget(box, 0, Qt::AlignLeft);
  }
  column->addWidget(NewNote("Setup events under the Events/Setpoints tab."));
  return frame;
}
