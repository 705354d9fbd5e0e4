// The tab "Inputs": what the digital inputs do to units, their alarms, and their delays.
#pragma once

#include "bc_setup/tabs/config_tab.h"

class QGridLayout;

class InputsTab : public ConfigTab {
 public:
  explicit InputsTab(BCConfig& config);

 private:
  void AddInput(QGridLayout* grid, int input);
  QWidget* MakeDelays(int input);
};
