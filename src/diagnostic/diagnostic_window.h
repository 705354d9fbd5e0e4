// The diagnostic window: the device that is selected in its tree, shown in one of its tabs.
#pragma once

#include <QStackedWidget>

#include "diagnostic/controller_tree.h"
#include "diagnostic/tabs.h"
#include "platform/busy_state.h"
#include "platform/controls/control.h"
#include "platform/controls/drop_down_button.h"
#include "platform/controls/label.h"
#include "platform/controls/tab_strip.h"
#include "platform/window.h"
#include "ui/device_panel.h"
#include "ui/reply_wait.h"

class DevicePicker;
class StatusHeader;

class DiagnosticWindow : public Window {
  Q_OBJECT

 public:
  explicit DiagnosticWindow(const Selection& first, std::span<const TabRow> tabs = DiagnosticTabs());

 protected:
  void OnLoad() override;
  bool OnUnload() override;
  void OnDismissed() override;

 private:
  void MakeControls();
  void PlaceControls();
  void MakeMenus();
  DevicePanel* PanelOf(int tab);  // made when it is first needed
  void ConnectPanel(DevicePanel* panel);
  void HideBehind(Window* other, const QString& tabAfterwards);

  // Every way to another device or tab is this one. A tab is left to its end before another is entered, and
  // the last of several clicks counts.
  void Show(const Selection& device, int tab, Arrival how);
  Departure ReasonToLeave() const;
  void LeaveTab();
  void EnterTab(Arrival how);
  void FollowNews();
  void PutDevicesBack();  // before the window goes

  void Say(const QString& text) { lblmsg_->setText(text); }
  void OnListTick();
  void OnActionChosen(const QString& key);
  void ShowSupervisoryItems(bool on);
  bool IsBusy() const { return busy_ || (panel_ && panel_->Busy()); }
  bool PanelIsEntered() const { return panel_ && !noticeShown_ && !leaving_; }
  void UpdateCommands();

  struct {
    Selection device;
    int tab = 0;
    Arrival how = Arrival::ByTab;
  } wanted_;
  bool leaving_ = false;
  bool closing_ = false;
  bool hiddenBehind_ = false;  // a panel's own window; clicks that were on their way still arrive
  Selection shown_;
  int tab_ = 0;                     // 0: none was entered yet
  DevicePanel* panel_ = nullptr;    // of that tab, until it has been left
  bool noticeShown_ = false;        // in its place
  std::optional<Identified> news_;  // the gravest of the shown unit since the tab was entered
  bool hourglassKept_ = false;
  std::span<const TabRow> tabs_;
  QHash<int, DevicePanel*> tabPanels_;

  BusyState busy_{[this] { UpdateCommands(); }};
  ReplyWait replyWait_{[this] { UpdateCommands(); }, [this] { panel_->OnNoAnswer(); }};
  Timer tmrUpdateList_{3500, [this] { OnListTick(); }};

  DevicePicker* picker_;
  StatusHeader* header_;
  TabStrip* UnitInfo_;
  QStackedWidget* panels_;  // at 0 the notice that there is nothing to show
  Label* lblTitle7_;
  Label* lblmsg_;
  DropDownButton* mnuAction_;
  QMenu* mnuFile_ = nullptr;
};
