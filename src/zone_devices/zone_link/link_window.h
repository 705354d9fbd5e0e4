// The window of a zone link: its parameters, those of its time clock, and the air balancing of its zones.
#pragma once

#include "zone_devices/form/setup_window.h"

class BalancingPage;

class LinkWindow : public SetupWindow {
 public:
  explicit LinkWindow(const WorkingSet& set);

 protected:
  PrintDocument Report(ReportFor reader) const override;
  void EnterService() override;
  void LeaveService() override;
  void OnClosing() override;

 private:
  static Look LinkLook();
  QWidget* MakeZoneBox();
  QLayout* MakeFrames();

  BalancingPage* const balancing_;
};
