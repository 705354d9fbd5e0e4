// The "Air Balancing" tab: the dampers' mode, one zone's damper, and what the unit's VAV board reads.
#pragma once

#include <QPushButton>

#include "platform/controls/control_array.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"
#include "zone_devices/zone_link/air_balancing.h"

class BalancingPage : public QWidget {
  Q_OBJECT

 public:
  explicit BalancingPage(Address unit);

  bool IsAvailable() const { return balancing_.IsPossible(); }
  void Enter();
  void Leave() { tmrZLSetupUpdate_.SetEnabled(false); }  // a change of the mode goes on
  void Close();

 signals:
  void Ready();  // the zone link has told its mode, since the page was entered

 private:
  // The indexes of txtZLAirBalancing.
  enum Box {
    ModeTitle,
    Slider,
    Position,
    UnitNote,
    ModeText,
    Blower,
    Bypass,
    LowRange,
    MiddleRange,
    HighRange,
    SensorNote,
    Output,
    Pressure
  };

  QWidget* MakeModeFrame();
  QWidget* MakeZoneFrame();
  QWidget* MakeBoardFrame();
  Label* MakeBox(Box index, const QString& text = {});

  std::optional<int> ZoneSlot() const;
  std::optional<int> DamperPosition() const;  // nothing until the zone has reported
  bool HasSliderValue() const;
  void OnTick();
  void ChangeMode(int button);
  void OnChangeEnded(bool sent);
  void ShowZone();
  void ShowMode();
  void ShowReadings();

  const Address unit_;
  AirBalancing balancing_;
  QList<int> listedSlots_;
  Timer tmrZLSetupUpdate_;

  ControlArray<Label> txtZLAirBalancing_{"txtZLAirBalancing"};
  ControlArray<QPushButton> cmdAirBalancing_{"cmdAirBalancing"};
  ComboBox* const cboZLAirBalancingZone_;
  ScrollBar* const hscAirBalancing_;
  QPushButton* const cmdSetDamperPosition_;
  QWidget* boardFrame_;
};
