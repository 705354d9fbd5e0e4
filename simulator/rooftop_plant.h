// The machine that a rooftop controller runs. It keeps its room between two set points with compressors that
// have their delays, heat stages, a blower and an economizer, and all of it shows in the status.
#pragma once

#include <array>

#include "core/device_types.h"
#include "simulator/alarm_signs.h"
#include "simulator/network_file.h"
#include "simulator/reported_bytes.h"
#include "simulator/room.h"

int RHSetpointOf(const DeviceDescription& unit);  // percent

class RooftopPlant {
 public:
  RooftopPlant(const DeviceDescription& description, int type, ReportedBytes& status);

  void Pass(double seconds, double hour);
  void Switch(const StatusBit& output, bool on);  // by hand
  void SwitchAllOff();
  void ClearDelays() { sinceSwitched_.fill(LongAgo); }
  void HoldInputs(bool hold) { inputsHeld_ = hold; }  // the PC plays the thermostat
  int CompressorCount() const { return compressors_; }
  int FanCount() const { return std::max(1, compressors_); }

 private:
  static constexpr double LongAgo = 3600;

  Demand AskThermostat(double hour);
  void Run(const Demand& demand, double hour);
  void RunCompressors(int wanted);
  void RunEconomizer(bool freeCooling, double hour);
  int RunningCompressors() const;
  double StagesInEffect() const;
  void Measure(double seconds, double hour);

  const int type_;
  const int compressors_;
  const bool driesAir_;  // with a Siccavel board
  const Address address_;
  ReportedBytes& status_;
  Room room_;
  bool inputsHeld_ = false;
  AlarmSigns alarmSigns_;
  double dischargeTemperature_ = 70;
  std::array<double, 4> sinceSwitched_{LongAgo, LongAgo, LongAgo, LongAgo};  // seconds, for each compressor
};
