#include "diagnostic/diagnostic_window.h"

#include <QApplication>
#include <QMenu>

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/polling/identity.h"
#include "bus/polling/polling.h"
#include "bus/router/follow_up.h"
#include "bus/zone_commands.h"
#include "core/shared_state.h"
#include "diagnostic/action_commands.h"
#include "diagnostic/device_picker.h"
#include "output_tests/giving_back.h"
#include "output_tests/own_settings.h"
#include "platform/controls/resting.h"
#include "platform/message_box.h"
#include "status/header/status_header.h"
#include "ui/ticket.h"

DiagnosticWindow::DiagnosticWindow(const Selection& first, std::span<const TabRow> tabs)
    : Window("frmZVDiagnostic"), shown_(first), tabs_(tabs) {
  MakeControls();
  MakeMenus();
  PlaceControls();

  connect(picker_, &DevicePicker::Picked, this, [this](const Selection& device) {
    Show(device, UnitInfo_->SelectedIndex(), Arrival::BySelection);
  });
  connect(UnitInfo_, &TabStrip::Chosen, this,
          [this](int tab) { Show(picker_->Selected(), tab, Arrival::ByTab); });
  connect(&OnBus(), &BusEvents::UnitIdentified, this, [this](Address unit, Identified news) {
    if (unit == shown_.unit) news_ = std::max(news_, std::optional(news));
  });
  // The notice may stand only because it wasn't known yet that the unit has the boards of the tab.
  connect(&OnBus(), &BusEvents::BoardListArrived, this, [this](Address unit) {
    if (unit != shown_.unit || !noticeShown_ || !panel_ || news_) return;
    if (!panel_->WhyNotAvailable(shown_, Arrival::BySelection)) news_ = Identified::FirstTime;
  });
  const auto say = std::bind_front(&DiagnosticWindow::Say, this);
  connect(picker_, &DevicePicker::ResetAllAsked, this,
          [this, say] { ResetAll(picker_->ListedUnits(), busy_, say); });
  connect(picker_, &DevicePicker::ClearAllDelaysAsked, this,
          [this, say] { ClearAllDelays(picker_->ListedUnits(), busy_, say); });
}

void DiagnosticWindow::OnLoad() {
  PollSlowly(true);
  setWindowTitle("Zelvo - " + (SingleControllerMode ? "Single Controller" : NetworkName));
  picker_->Fill(SingleControllerMode ? "Single Controller" : "Network Controllers");
  picker_->Select(shown_);
  header_->Show(shown_.unit, shown_.zone);
  tmrUpdateList_.SetEnabled(true);
  UpdateCommands();
  // The window comes up first: the tab may have to wait for its device.
  ExpireTickets();
  Clock::After(0, [this, window = QPointer(this), opening = Ticket()] {
    if (window && opening.Current()) Show(shown_, 1, Arrival::ByTab);
  });
}

void DiagnosticWindow::Show(const Selection& device, int tab, Arrival how) {
  if (!IsLoaded() || MustClose()) return;
  if (hiddenBehind_ || (PanelIsEntered() && !panel_->MayLeave())) {
    picker_->Select(shown_);
    Silently(UnitInfo_)->Select(tab_);
    return;
  }
  wanted_ = {device, tab, how};
  ExpireTickets();       // nothing more begins for the device that is left
  if (leaving_) return;  // the call that is still putting something back goes on with this choice

  LeaveTab();
  if (closing_) Unload();
  if (!IsLoaded()) return;
  const Arrival arrival = wanted_.tab == tab_ ? wanted_.how : Arrival::ByTab;
  // On a large site, an exchange of some minutes goes unnoticed by the polls.
  if (!tab_ || wanted_.device.unit != shown_.unit) AskAnewWhoItIs(wanted_.device.unit);
  shown_ = wanted_.device;
  tab_ = wanted_.tab;
  WatchUnit(shown_.unit);
  ExpireTickets();
  header_->Show(shown_.unit, shown_.zone);
  AskZoneVersions(shown_.unit);
  EnterTab(arrival);
}

Departure DiagnosticWindow::ReasonToLeave() const {
  if (MustClose()) return LineIsOpen() ? Departure::ProgramEnd : Departure::LinkLost;
  if (closing_) return Departure::Closing;
  if (wanted_.tab != tab_) return Departure::AnotherTab;
  return wanted_.device == shown_ ? Departure::SameAgain : Departure::AnotherDevice;
}

void DiagnosticWindow::LeaveTab() {
  if (!panel_ || leaving_) return;
  leaving_ = true;
  UpdateCommands();  // what is shown and what is selected differ until the next tab is entered
  Departure told;
  do {
    told = ReasonToLeave();
    panel_->Leave(told, shown_.unit);
  } while (!MustClose() && ReasonToLeave() > told);
  hourglassKept_ = false;
  replyWait_.End(panel_);
  panel_ = nullptr;
  leaving_ = false;
}

void DiagnosticWindow::EnterTab(Arrival how) {
  news_.reset();
  panel_ = PanelOf(tab_);
  const std::optional<Notice> notice = panel_->WhyNotAvailable(shown_, how);
  noticeShown_ = notice.has_value();
  lblTitle7_->setText(notice ? notice->text : QString());
  Say(notice ? notice->messageLine : QString());
  for (int page = 0; page < panels_->count(); ++page) {
    if (notice ? page == 0 : panels_->widget(page)->isAncestorOf(panel_)) panels_->setCurrentIndex(page);
  }
  UpdateCommands();
  if (!notice) panel_->Enter(shown_, how);
}

// Not while the user looks at a box or a window that speaks of the unit as it was.
void DiagnosticWindow::FollowNews() {
  if (!news_ || !panel_ || leaving_ || hiddenBehind_ || IsBusy()) return;
  if (QApplication::activeModalWidget()) return;
  const Identified news = *std::exchange(news_, {});
  if (noticeShown_ || !panel_->StaysAfter(news)) Show(shown_, tab_, Arrival::BySelection);
}

void DiagnosticWindow::HideBehind(Window* other, const QString& tabAfterwards) {
  if (hiddenBehind_) return DeleteWhenIdle(other);
  other->Load();
  if (!other->IsLoaded()) return;  // it has given up while it loaded, and would never bring this one back
  connect(other, &Window::Unloaded, this, [this, tab = UnitInfo_->IndexOf(tabAfterwards)] {
    hiddenBehind_ = false;
    Present();
    if (!tab) return;
    Silently(UnitInfo_)->Select(tab);
    Show(shown_, tab, Arrival::ByTab);
  });
  hiddenBehind_ = true;
  other->Present();
  hide();
}

void DiagnosticWindow::OnListTick() {
  ResetForgottenTests();
  picker_->ShowStates();
  header_->Show(shown_.unit, shown_.zone);
  FollowNews();
  if (PanelIsEntered()) panel_->Refresh();
  if (IsUnitAddress(shown_.unit)) PollNow(shown_.unit);
}

void DiagnosticWindow::UpdateCommands() {
  const bool free = !IsBusy();
  // While a tab is left, the tree points at the next device already: no command goes to either.
  const bool isShown = tab_ && !leaving_;
  SetResting(UnitInfo_, !free);
  picker_->SetListResting(!free);
  mnuFile_->menuAction()->setEnabled(free);
  const DevicePanel::Commands offered = panel_ ? panel_->Offers() : DevicePanel::Commands();
  SetResting(panels_, busy_ && !offered.inputDuringReset);
  mnuAction_->Item("reset").setEnabled(free && isShown && offered.reset &&
                                       (shown_.IsController() || IsComfortSensor(shown_)));
  mnuAction_->Item("delays").setEnabled(free && isShown && shown_.IsController());
  for (const char* command : {"hibernate", "dehibernate"})
    mnuAction_->Item(command).setEnabled(isShown && shown_.unit);
  findChild<QAction*>("mnuSaveScreenData")->setEnabled(PanelIsEntered() && offered.save);
  findChild<QAction*>("mnuPrintScreen")->setEnabled(PanelIsEntered() && offered.print);
  if (!free || replyWait_ || hourglassKept_) {
    setCursor(Qt::WaitCursor);
  } else {
    unsetCursor();
  }
}

void DiagnosticWindow::PutDevicesBack() {
  tmrUpdateList_.SetEnabled(false);
  ExpireTickets();
  LeaveTab();
  EndAllTests();
}

// A Leave or an OnUnload that waits may never go on, since the program ends inside its wait.
void DiagnosticWindow::OnDismissed() {
  ExpireTickets();
  if (leaving_) panel_->Leave(ReasonToLeave(), shown_.unit);
  if (!IsLoaded()) PutDevicesBack();
}

bool DiagnosticWindow::OnUnload() {
  if (IsBusy() && !MustClose()) {
    ShowMessage("Can't Quit Yet!", "ZV", MessageIcon::Error);
    if (!MustClose()) return false;  // the line can be lost while the box is open
  }
  closing_ = true;
  if (leaving_ && !MustClose()) return false;  // it closes once the device that is left has been put back
  setEnabled(false);
  PutDevicesBack();
  PollSlowly(false);
  if (MustClose()) return true;
  // The next window may begin with the same device, so it is put back first.
  setCursor(Qt::WaitCursor);
  WaitForCommands();
  SetPolling(LineIsOpen());
  return true;
}
