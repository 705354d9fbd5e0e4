// The window of a connected network: every device that was found, what it does, and who has a new alarm.
#pragma once

#include "diagnostic/diagnostic_window.h"
#include "network_view/alarm_watch.h"
#include "network_view/description_editor.h"
#include "network_view/device_rows.h"
#include "network_view/first_fill.h"
#include "phone_book/network_dialog.h"
#include "platform/controls/label.h"
#include "platform/timer.h"
#include "platform/window.h"

class QGroupBox;
class QMenuBar;

class NetworkView : public Window {
  Q_OBJECT

 public:
  NetworkView();

 protected:
  void OnLoad() override;
  bool OnUnload() override;  // ends the program
  void resizeEvent(QResizeEvent* event) override;

 private:
  void MakeMenus();
  void FillWithStatusColumn();
  void ShowNetworkName();
  void ShowRows(GridFill fill);
  void OnFirstFillTick();
  void OnRefreshTick();
  void EndPolling();
  void OpenDevice(int row);
  void ComeBack();
  void RenameNetwork();
  void OnRenamed();
  QList<QStringList> GridTexts() const;

  bool PollingFinished_ = false;
  FirstFill firstFill_;
  AlarmWatch alarmWatch_;
  QList<DeviceRow> rows_;
  Timer tmrRefresh1_{500, [this] { OnFirstFillTick(); }};
  Timer tmrRefresh2_{5000, [this] { OnRefreshTick(); }};

  QMenuBar* menuBar_;
  Grid* GridCtl_;
  QGroupBox* frmMsg_;
  Label* lblmsg_;
  Label* imgLogo_;
  WindowSlot<NetworkDialog> renameDialog_;
  WindowSlot<DescriptionEditor> descriptions_;
  WindowSlot<DiagnosticWindow> diagnostic_;
};
