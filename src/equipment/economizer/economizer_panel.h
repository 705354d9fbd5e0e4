// The Economizer Detail tab: what a rooftop controller's economizer does, and why.
#pragma once

#include "bus/download.h"
#include "equipment/economizer/economizer_screen.h"
#include "ui/device_panel.h"

class EconomizerPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit EconomizerPanel(QWidget* parent = nullptr);

  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override;
  void Enter(const Selection& device, Arrival) override;
  void Leave(Departure, Address) override;
  void Refresh() override;
  void OnNoAnswer() override;
  Commands Offers() const override { return {.print = true, .save = true}; }
  bool PrintReport() override;
  bool SaveReport() override;

 private:
  void OnDetail(Address sender, bool sound);
  void Wait();
  void Complete();
  void GiveUp();
  void Complain();

  Address unit_ = 0;  // 0: the tab is closed
  EconomizerSource source_ = EconomizerSource::Status;
  bool complete_ = false;     // and said so
  int badReplies_ = 0;        // in a row
  bool complaining_ = false;  // of them, in a box that is still open
  Download download_;
  std::optional<Screen> shown_;
};
