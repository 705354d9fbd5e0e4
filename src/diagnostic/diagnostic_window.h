// The diagnostic window: the device that is selected in its tree, shown in one of its tabs.
#pragma once

#include <QStackedWidget>

#include "diagnostic/controller_tree.h"
#include "diagnostic/tabs.h"
#include "platform/control.h"
#include "platform/drop_down_button.h"
#include "platform/label.h"
#include "platform/tab_strip.h"
#include "platform/window.h"
#include "ui/busy_state.h"
#include "ui/device_panel.h"
#include "ui/reply_wait.h"

class DevicePicker;
class StatusHeader;

// Opens on SelectedAddress and SelectedZone.
class DiagnosticWindow : public Window {
  Q_OBJECT

 public:
  explicit DiagnosticWindow(std::span<const TabRow> tabs = DiagnosticTabs());

 protected:
  void OnLoad() override;
  bool OnUnload() override;

 private:
  void MakeControls();
  void PlaceControls();
  void MakeMenus();
  void MakePanels(std::span<const TabRow> tabs);
  void ConnectPanel(DevicePanel* panel);

  // Every way to another device or tab is this one. A tab is left to its end before another is entered, and
  // the last of several clicks counts.
  void Show(const Selection& device, int tab);
  void LeaveTab();
  void EnterTab();

  void Say(const QString& text) { lblmsg_->setText(text); }
  void OnListTick();
  void OnActionChosen(const QString& key);
  void ShowSupervisoryItems(bool on);
  void UpdateCommands();

  struct {
    Selection device;
    int tab = 0;
  } wanted_;
  bool leaving_ = false;
  bool closeNext_ = false;
  Selection shown_;
  int tab_ = 0;                    // 0: none is entered
  DevicePanel* panel_ = nullptr;   // nothing while the notice stands in its place
  QList<DevicePanel*> tabPanels_;  // one for each tab; nothing for one without a panel
  bool lineLost_ = false;

  BusyState busy_{[this] { UpdateCommands(); }};
  ReplyWait replyWait_{[this] { UpdateCommands(); }, [this] { lblmsg_->clear(); }};
  Timer tmrUpdateList_{3500, [this] { OnListTick(); }};

  DevicePicker* picker_;
  StatusHeader* header_;
  TabStrip* UnitInfo_;
  QStackedWidget* panels_;  // by tab; at 0 the notice that there is nothing to show
  Label* lblTitle7_;
  Label* lblmsg_;
  DropDownButton* mnuAction_;
  QMenu* mnuFile_ = nullptr;
};
