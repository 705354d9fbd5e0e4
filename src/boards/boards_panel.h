// The GP Boards Detail tab: what a unit's expansion boards read, and how their inputs are converted.
#pragma once

#include "boards/board_frames.h"
#include "boards/unit_conversions.h"
#include "bus/line/receipt.h"
#include "orva/values/orva_device.h"
#include "platform/timer.h"
#include "ui/device_panel.h"
#include "ui/screen.h"

class BoardsPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit BoardsPanel(QWidget* parent = nullptr);

  void PlacedIn(Window& window) override;
  std::optional<Notice> WhyNotAvailable(const Selection& device, Arrival) const override;
  void Enter(const Selection& device, Arrival) override;
  bool MayLeave() override;
  void Leave(Departure why, Address) override;
  bool StaysAfter(Identified news) override;
  void Refresh() override { UpdateGPBoards(); }
  Commands Offers() const override { return {.print = true, .save = true}; }
  bool PrintReport() override;
  bool SaveReport() override;

 private:
  void Ask();
  void WatchForAnswer();
  void OnBoardData(Address sender);
  void SetupGPBoards();
  void UpdateGPBoards();
  QList<PlacedBox> BoxesInUse() const;
  BoxTexts Texts() const;
  bool Accepts(const PlacedBox& box);
  bool SendGPConversions(const QByteArray& changed);

  Address unit_ = 0;  // 0: the tab is closed
  OrvaDevice owner_;  // of the conversions
  Receipt question_;
  qint64 askedAt_ = 0;
  int tries_ = 0;
  Timer answerWatch_{250, [this] { WatchForAnswer(); }};
  std::optional<UnitConversions> conversions_;  // from the unit's answer until they have been sent
  BoardControls controls_;
  std::optional<Screen> shown_;
};
