// The Equipment Configuration tab: how one controller is set up. It only reads.
#pragma once

#include <optional>

#include "bus/download.h"
#include "equipment/equipment_screen.h"
#include "staging/staging_window.h"
#include "ui/device_panel.h"

class EquipmentPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit EquipmentPanel(QWidget* parent = nullptr);

  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override;
  void Enter(const Selection& device, Arrival) override;
  void Leave(Departure, Address) override;
  void Refresh() override;
  void OnNoAnswer() override;
  Commands Offers() const override { return {.print = true, .save = true}; }
  bool PrintReport() override;
  bool SaveReport() override;

 private:
  void OnAllAnswered();
  void GoOnWithout(const Frame& question);
  void GiveUp();
  void EndWait(const QString& message);

  Address unit_ = 0;  // 0: the tab is closed
  Reading reading_ = Reading::Unfinished;
  bool isIncomplete_ = false;  // something didn't come
  Download download_;
  std::optional<Screen> shown_;
  WindowSlot<StagingWindow> staging_;
};
