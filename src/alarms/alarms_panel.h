// The Errors tab: the current alarm of a controller and the 84 that it keeps, each with what is wrong and
// what to do about it.
#pragma once

#include <QPushButton>
#include <QSet>
#include <optional>

#include "alarms/alarm_download.h"
#include "core/alarm_history.h"
#include "platform/controls/control.h"
#include "platform/controls/control_array.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "ui/device_panel.h"

class AlarmsPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit AlarmsPanel(QWidget* parent = nullptr);

  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override;
  void Enter(const Selection& device, Arrival) override;
  void Leave(Departure, Address) override;
  void Refresh() override;
  void OnNoAnswer() override;
  Commands Offers() const override { return {.print = true, .save = true}; }
  bool PrintReport() override;
  bool SaveReport() override;

 private:
  enum ErrorLabel {
    OldestEnd,
    TimeMark,
    HistoryHeading,
    ProblemText,
    CurrentCode,
    ActionText,
    NewestEnd,
    TimeNote,
    CodeHint,
    SampleNote,
  };
  void MakeControls();
  void PlaceControls();
  void Download();
  void ShowHistory(const QList<PastAlarm>& alarms);
  void ShowLines(const QStringList& lines);
  void ShowTexts(int code);
  void ShowCurrentTexts();
  void SetTextsAreCurrent(bool current);

  void SaveHistory();
  void ClearBuffer();
  void OnCleared(Address unit);

  Address unit_ = 0;        // 0: the tab is closed
  QSet<Address> clearing_;  // they haven't confirmed it yet
  int currentCode_ = 0;
  bool textsAreCurrent_ = false;  // they follow the current alarm, not one of the history
  std::optional<QList<PastAlarm>> history_;
  AlarmDownload download_;

  ControlArray<Label> lblError_{"lblError"};
  ControlArray<QPushButton> cmdAlarms_{"cmdAlarms"};
  ListBox* lstErrors_;
};
