// The controls of a rooftop controller's page that send a value. Code places them silently, and a bar is off
// until it stands at the unit's own value. Only those of the discharge air don't wait for ever.
#pragma once

#include "output_tests/expected_state.h"
#include "output_tests/rooftop/fitted_parts.h"
#include "output_tests/rooftop/rooftop_screen.h"
#include "output_tests/test_page.h"

class OptionButton;

class RooftopBars {
 public:
  RooftopBars(TestPage& page, const ExpectedState& state);

  // Places the bars whose value the unit has told by now, and sends the unit that value, once.
  void TakeOwnValues();
  void AskAirSetpoints();
  void OnAirSetpoints();

  // The RH set point and the gas valve are the unit's again.
  void GiveBackThermostatSettings();

  QByteArray DriveData(int command) const;  // what an output's command carries
  BarSettings Settings() const;

 private:
  struct Air {
    ScrollBar* bar = nullptr;
    bool isOn = false;
    bool isPlaced = false;  // at the unit's own value, or by the user
    Receipt ownValue = {};
    bool answeredSince = false;  // that frame left
  };

  Receipt SetDrive(ScrollBar& bar, const StatusBit& output, int command);
  Receipt SetAirSetpoint(const AirSetpoint& row, int raw);
  Receipt SetGasValve(int percent);
  void TakeMinimumDamper();
  void TakeRHSetpoint();
  void TakeAirSetpoint(const AirSetpoint& row, Air& air);
  void TakeGasValveRange();
  void TakeGasValveByHand();
  std::optional<int> Degrees(const AirSetpoint& row, int raw) const;

  TestPage& page_;
  const ExpectedState& state_;
  const Address unit_;
  ScrollBar &blowerDrive_, &exhaustDrive_, &minimumDamper_, &rhSetpoint_, &gasValve_;
  OptionButton &automatic_, &byHand_;
  std::array<Air, std::size(AirSetpoints)> air_;
  bool minimumDamperPlaced_ = false;
  std::optional<int> ownRHPercent_;
  Receipt airQuestion_;
  int timesAirAsked_ = 0;
  bool airAnswered_ = false;  // since this entry
};
