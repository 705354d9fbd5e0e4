// The tabs "Output On" and "Output Off": the conditions that turn one output on, or off.
#pragma once

#include "bc_setup/tabs/config_tab.h"

class OutputTab : public ConfigTab {
 public:
  OutputTab(BCConfig& config, Address controller, BC::State turns);

  void Begin(const QList<BCUnit>& units) override;

 private:
  BC::Rule Rule() const { return {turns_, cboOutput_->currentIndex()}; }
  QString NameOf(const QString& pattern) const { return pattern.arg(turns_ == BC::On ? "On" : "Off"); }
  QString WillTurn() const;

  QLayout* MakeOutputRow();
  QWidget* MakeInputs();
  QCheckBox* NewConditionBox(int input, BC::State state);
  QCheckBox* NewDelayBox(int input, BC::State state);
  QLayout* MakeUnitRow();
  void ShowUnit();
  QWidget* MakeEvents();

  const Address controller_;
  const BC::State turns_;
  ComboBox* cboOutput_ = new ComboBox;
  ComboBox* cboUnit_ = new ComboBox;  // each line holds its unit's place
  int unitLines_ = 0;                 // "None" and the units that are there today
};
