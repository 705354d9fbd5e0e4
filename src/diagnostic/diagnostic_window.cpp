#include "diagnostic/diagnostic_window.h"

#include <QMenu>

#include "bus/bus_events.h"
#include "bus/polling.h"
#include "bus/send.h"
#include "bus/zone_commands.h"
#include "core/shared_state.h"
#include "diagnostic/device_picker.h"
#include "diagnostic/unit_commands.h"
#include "output_tests/remote_test.h"
#include "platform/message_box.h"
#include "status/status_header.h"
#include "ui/ticket.h"

constexpr int TimeForCommands = 10'000;

DiagnosticWindow::DiagnosticWindow(std::span<const TabRow> tabs) : Window("frmZVDiagnostic") {
  MakeControls();
  MakeMenus();
  MakePanels(tabs);
  PlaceControls();

  connect(picker_, &DevicePicker::Picked, this, [this](const Selection& device) {
    if (device.unit) {
      Show(device, UnitInfo_->SelectedIndex());
    } else {
      UpdateCommands();  // the network has no screen of its own
    }
  });
  connect(UnitInfo_, &TabStrip::Chosen, this,
          [this](int tab) { Show(picker_->Selected().value_or(shown_), tab); });
  const auto say = std::bind_front(&DiagnosticWindow::Say, this);
  connect(picker_, &DevicePicker::ResetAllAsked, this,
          [this, say] { ResetAll(picker_->ListedUnits(), busy_, say); });
  connect(picker_, &DevicePicker::ClearAllDelaysAsked, this,
          [this, say] { ClearAllDelays(picker_->ListedUnits(), busy_, say); });
  connect(&OnBus(), &BusEvents::LinkLost, this, [this] {
    lineLost_ = true;
    Unload();
  });
}

void DiagnosticWindow::OnLoad() {
  NetworkViewActive = false;
  PollSlowly(true);
  setWindowTitle("Zelvo - " + (SingleControllerMode ? "Single Controller" : NetworkName));
  picker_->Fill(SingleControllerMode ? "Single Controller" : "Network Controllers");
  shown_ = {SelectedAddress, SelectedZone};
  picker_->Select(shown_);
  header_->Show(shown_.unit, shown_.zone);
  tmrUpdateList_.SetEnabled(true);
  UpdateCommands();
  // The window comes up first: the tab may have to wait for its device.
  ExpireTickets();
  Clock::After(0, [this, window = QPointer(this), opening = Ticket()] {
    if (window && opening.Current()) Show(shown_, 1);
  });
}

void DiagnosticWindow::Show(const Selection& device, int tab) {
  if (!IsLoaded()) return;
  wanted_ = {device, tab};
  ExpireTickets();       // nothing more begins for the device that is left
  if (leaving_) return;  // the call that is still putting something back goes on with this choice

  leaving_ = true;
  LeaveTab();
  leaving_ = false;
  if (std::exchange(closeNext_, false)) Unload();
  if (!IsLoaded()) return;
  shown_ = wanted_.device;
  tab_ = wanted_.tab;
  if (shown_.unit) {
    SelectedAddress = shown_.unit;
    SelectedZone = std::max(0, shown_.zone);
  }
  ExpireTickets();
  header_->Show(shown_.unit, shown_.zone);
  AskZoneVersions(shown_.unit);
  EnterTab();
}

void DiagnosticWindow::LeaveTab() {
  DevicePanel* left = std::exchange(panel_, nullptr);
  tab_ = 0;
  UpdateCommands();  // what is shown and what is selected differ until the next tab is entered
  if (left) left->Leave();
  replyWait_.End(left);
}

void DiagnosticWindow::EnterTab() {
  DevicePanel* panel = tabPanels_.value(tab_ - 1);
  const QString notice = panel ? panel->WhyNotAvailable(shown_.unit, shown_.zone) : QString();
  lblTitle7_->setText(notice);
  Say(notice);
  if (panel && notice.isEmpty()) panel_ = panel;
  panels_->setCurrentIndex(panel_ ? tab_ : 0);
  UpdateCommands();
  if (panel_) panel_->Enter(shown_.unit, shown_.zone);
}

void DiagnosticWindow::OnListTick() {
  ResetForgottenTests();
  picker_->ShowStates();
  header_->Show(shown_.unit, shown_.zone);
  if (panel_) panel_->Refresh();
  // The selected unit is asked as fast as the line carries the questions, and no faster.
  if (IsUnitAddress(shown_.unit) && WaitingFrames(Low) == 0) PollNow(shown_.unit);
}

void DiagnosticWindow::UpdateCommands() {
  const bool free = !busy_;
  // A command goes to the device that the tree points at and the window shows, or to none.
  const bool isShown = tab_ && picker_->Selected().value_or(shown_) == shown_;
  UnitInfo_->setEnabled(free);
  picker_->SetListEnabled(free);
  mnuFile_->menuAction()->setEnabled(free);
  const bool testing = UnitInfo_->KeyOf(tab_) == "test";
  mnuAction_->Item("reset").setEnabled(free && isShown && !testing &&
                                       (shown_.IsController() || IsComfortSensor(shown_)));
  mnuAction_->Item("delays").setEnabled(free && isShown && shown_.IsController());
  for (const char* command : {"hibernate", "dehibernate"})
    mnuAction_->Item(command).setEnabled(isShown && shown_.unit);
  for (const char* report : {"mnuSaveScreenData", "mnuPrintScreen"}) {
    findChild<QAction*>(report)->setEnabled(panel_);
  }
  if (busy_ || replyWait_) {
    setCursor(Qt::WaitCursor);
  } else {
    unsetCursor();
  }
}

bool DiagnosticWindow::OnUnload() {
  const auto mustClose = [this] { return ShutdownInProgress || lineLost_; };
  if (busy_ && !mustClose()) {
    ShowMessage("Can't Quit Yet!", "ZV", MessageIcon::Error);
    if (!mustClose()) return false;  // the line can be lost while the box is open
  }
  if (leaving_ && !mustClose()) {
    closeNext_ = true;  // once the device that is left has been put back
    return false;
  }
  setEnabled(false);
  tmrUpdateList_.SetEnabled(false);
  ExpireTickets();
  LeaveTab();
  EndAllTests();
  // The user may end the program next, and with it whatever still waits to be put back.
  setCursor(Qt::WaitCursor);
  WaitUntil([&] { return mustClose() || !CommandsAreWaiting(); }, TimeForCommands);
  ErrorsTabShown = ZLTestActive = EconomizerDetailActive = false;
  NetworkViewActive = true;
  PollSlowly(false);
  if (mustClose()) return true;
  BusBusy = false;
  SetPolling(true);
  return true;
}
