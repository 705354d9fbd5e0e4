// An engineer's look at the bus layer: its last frame, its state, and its controls by hand. Every connection
// has one, which stays hidden.
#pragma once

#include <QPushButton>

#include "platform/controls/control_array.h"
#include "platform/controls/label.h"
#include "platform/window.h"

class PollingWindow : public Window {
  Q_OBJECT

 public:
  PollingWindow();

 protected:
  void OnLoad() override;

 private:
  QWidget* CreateLinePage();
  QWidget* CreateUnitPage();
  QWidget* CreateIndicators();
  void TogglePolling();
  void ShowLine();

  QPushButton *cmdTakeBusControl_, *cmdRelinquishBusControl_, *cmdDATogglePolling_;
  ControlArray<Label> Label1_{"Label1"};
  ControlArray<Label> ImageComm_{"ImageComm"};
  Label *lblMessagesInLowQueue_, *lblCheckSumErrors_;
};
