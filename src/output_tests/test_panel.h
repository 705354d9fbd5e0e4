// The Test tab: it holds the page of the device that is tested, and gives the device back.
#pragma once

#include <memory>

#include "ui/device_panel.h"

class TestPage;

class TestPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit TestPanel(QWidget* parent = nullptr);
  ~TestPanel() override;

  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival how) const override;
  void Enter(const Selection& device, Arrival how) override;
  void Leave(Departure why, Address) override;
  bool StaysAfter(Identified news) override;
  void Refresh() override;
  Commands Offers() const override { return {.reset = false}; }

 private:
  std::unique_ptr<TestPage> PageFor(const Selection& device);

  std::unique_ptr<TestPage> page_;
};
