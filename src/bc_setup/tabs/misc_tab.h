// The tab "Miscellaneous": the units that each action of the inputs moves, and the shift of their set points.
#pragma once

#include "bc_setup/tabs/config_tab.h"

class MiscTab : public ConfigTab {
 public:
  MiscTab(BCConfig& config, Address controller);

  void Begin(const QList<BCUnit>& units) override;

 private:
  QWidget* MakeUnitLists();
  void ShowTicks(BC::Action action);
  void TakeTicks(BC::Action action);
  QWidget* MakeShifts();

  const Address controller_;
  QList<BCUnit> units_;  // the lines of each list
  std::map<BC::Action, ListBox*> lstUnit_;
};
