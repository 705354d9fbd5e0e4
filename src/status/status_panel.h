// The Status tab: the live state of one device.
#pragma once

#include <optional>

#include "bus/download.h"
#include "ui/device_panel.h"
#include "ui/screen.h"

class StatusPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit StatusPanel(QWidget* parent = nullptr);

  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override;
  void Enter(const Selection& device, Arrival) override;
  void Leave(Departure, Address) override;
  void Refresh() override;
  Commands Offers() const override { return {.print = true, .save = true}; }
  bool PrintReport() override;
  bool SaveReport() override;

 signals:
  void BCSetupAsked(Address controller);

 private:
  QList<Frame> Missing() const;
  void AskForMissing();
  void OnAllAnswered();
  void GoOnWithout();
  void SetWaiting(bool waiting);

  Address unit_ = 0;  // 0: the tab is closed
  int zone_ = 0;
  bool waiting_ = false;
  bool complete_ = false;     // as the message line says
  int equipmentAnswers_ = 0;  // since the tab was opened on the unit; one that tells something is enough
  qint64 askAgainAt_ = 0;
  QList<Frame> refused_;  // each brought a box, which mustn't come again and again
  Download download_;

  struct Layout {
    QWidget* frames;
    std::optional<Screen> shown = {};
  };
  Layout unitLayout_;  // rooftop and thermostat controls
  Layout bcLayout_;
};
