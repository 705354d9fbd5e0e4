// The tab "Events/Setpoints": what each event watches, and the set points that events compare with.
#pragma once

#include "bc_setup/tabs/config_tab.h"

class QGridLayout;

class EventsTab : public ConfigTab {
 public:
  explicit EventsTab(BCConfig& config);

 private:
  void AddEvent(QGridLayout* grid, int number);
  QLayout* MakeDirection(int number);
  void AddSetpoint(QGridLayout* grid, int number);
};
