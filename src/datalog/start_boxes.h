// The frame of the set-up window that says when a run starts.
#pragma once

#include <QCalendarWidget>
#include <QCheckBox>
#include <QGroupBox>

#include "datalog/log_plan.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"

class StartBoxes : public QGroupBox {
 public:
  StartBoxes();

  std::optional<Moment> Start() const;  // nothing: at once
  void Refresh();                       // follows the clock, or the user's choice

 private:
  QTime ChosenTime() const;

  ComboBox *cboHour_, *cboMinute_, *cboAMPM_;
  QCheckBox* chkPCTime_;
  QCalendarWidget* Cal_;
  Label *lblStartTime_, *LblStartDate_;
};
