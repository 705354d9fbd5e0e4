// A comfort sensor, alone in a room or as a zone of a zone link, with its damper, its terminal box and its
// CO2 sensor.
#pragma once

#include "simulator/day.h"
#include "simulator/device.h"
#include "simulator/reported_bytes.h"
#include "simulator/room.h"

class ComfortSensor : public Device {
 public:
  ComfortSensor(Address address, const QString& version, bool runsZoning);

  std::optional<Message> Answer(const Message& message) override;

  const QString version;
  ReportedBytes status{24};
  QByteArray parameters;
  bool dead = false;
  bool tellsStatus = true;

  void CatchUp();
  bool IsForced() const { return testedDamper_ || testedBox_; }
  void SetMode(int mode) { status.Set(GetZoneModeCode, mode); }

 private:
  std::optional<Message> AnswerCO2Sensor() const;
  void Obey(const Message& message);
  int DamperPosition(const Demand& demand) const;

  Room room_;
  PassedTime time_;
  std::optional<int> testedDamper_, testedBox_;  // while a test holds them
  QByteArray co2Question_;
  int elevation_ = 640, spanGas_ = 1000;  // ft, ppm
  int drift_ = 4;                         // ppm, until it is calibrated
  qint64 calibratedAt_ = 0;
};
