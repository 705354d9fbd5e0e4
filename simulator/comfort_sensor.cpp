#include "simulator/comfort_sensor.h"

#include "bus/line/frame.h"
#include "core/byte_tables.h"
#include "platform/clock.h"

namespace {

constexpr quint8 DefaultParameters[] = {20, 98, 16, 0, 0,   0, 0, 0, 0, 51, 255, 153, 128, 201,
                                        3,  2,  4,  8, 120, 4, 3, 2, 4, 8,  120, 4,   40};
enum Parameter { MinimumDamper = 9, MaximumDamper = 10, VentilationDamper = 11 };
enum ZoneMode { Normal = 1, Purge = 17, AirBalance = 18 };
enum ZoneState { Satisfied = 0, Heating = 1, Cooling = 4 };

// Tests of the terminal box and the damper.
enum SensorCommand { TestBox = 0x31, EndBoxTest = 0x32, TestDamper = 0x41, EndDamperTest = 0x42 };

enum CO2Command { ReadRegister = 2, WriteRegister = 3, CalibrateZero = 151, CalibrateSpan = 154 };
constexpr char Calibrating = 0x04;
constexpr int TimeToCalibrate = 30'000;  // made up: long enough to be seen
enum CO2Register { Reading = 3, Version = 13, Elevation = 15, SpanGas = 16 };

QByteArray Word(int value) {
  return QByteArray(1, static_cast<char>(value >> 8)) + static_cast<char>(value & 0xFF);
}

}  // namespace

ComfortSensor::ComfortSensor(Address address, const QString& itsVersion, bool runsZoning)
    : version(itsVersion),
      parameters(reinterpret_cast<const char*>(DefaultParameters), sizeof(DefaultParameters)),
      room_(address) {
  status.Set(GetZoneStatusByte0, runsZoning ? 0x81 : 0x80);  // with a CO2 sensor that can be calibrated
  status.Set(GetZoneModeCode, Normal);
}

void ComfortSensor::CatchUp() {
  constexpr double HeatSetpoint = 70, CoolSetpoint = 74;
  Demand demand = room_.Ask(HeatSetpoint, CoolSetpoint);
  time_.CatchUp([&](double seconds, double hour) {
    room_.Pass(seconds, hour, demand.heat - demand.cool);
    demand = room_.Ask(HeatSetpoint, CoolSetpoint);
  });
  const double hour = HourOfDay();
  const int box = testedBox_.value_or(demand.heat ? 3 : 0);
  status.Set(GetZoneStateCode, demand.heat ? Heating : demand.cool ? Cooling : Satisfied);
  status.Set(GetZoneStatusByte3, IsOccupiedHour(hour) ? 0x40 : 0);
  status.Set(GetZoneHeatSetpoint, HeatSetpoint);
  status.Set(GetZoneCoolSetpoint, CoolSetpoint);
  status.Set(IsZoneVAVBoxFanOn, box & 1);
  status.Set(IsZoneVAVBoxHeatOn, box & 2);
  status.Set(GetZoneRH, room_.Humidity(hour));
  status.Set(GetZoneCO2, room_.CO2(hour) / 10);
  status.Put(GetZoneDamperPosition.byte, DamperPosition(demand));
  status.Set(GetZoneTemperature, room_.Temperature());
}

int ComfortSensor::DamperPosition(const Demand& demand) const {
  if (testedDamper_) return *testedDamper_;
  const int mode = status.At(GetZoneModeCode.byte);
  if (mode == Purge || (mode == Normal && demand.heat + demand.cool > 1))
    return ByteAt(parameters, MaximumDamper);
  if (mode == AirBalance) return ByteAt(parameters, MinimumDamper);
  return ByteAt(parameters, demand.heat + demand.cool ? VentilationDamper : MinimumDamper);
}

std::optional<Message> ComfortSensor::Answer(const Message& message) {
  if (dead) return {};
  CatchUp();
  if (message.group == GroupStatusRequest && message.command == StatusRequest::AskVersion)
    return Message{GroupStatusRequest, StatusRequest::Version, version.toLatin1()};
  if (message.group == GroupSystemMode) SetMode(message.command);
  if (message.group != GroupZoneDevice) return {};
  if (message.command == ZoneDevice::AskStatus)
    return tellsStatus ? std::optional(Message{GroupZoneDevice, ZoneDevice::Status, status.Bytes()})
                       : std::nullopt;
  if (message.command == ZoneDevice::AskParameters)
    return Message{GroupZoneDevice, ZoneDevice::Parameters, parameters};
  if (message.command == ZoneDevice::AskRegister) return AnswerCO2Sensor();
  Obey(message);
  return {};
}

void ComfortSensor::Obey(const Message& message) {
  const QByteArray& data = message.data;
  const int value = ByteAt(data, 0);
  switch (message.command) {
    case ZoneDevice::WriteParameters:
      if (ParametersAreSound(data)) Overwrite(parameters, data.chopped(1));
      break;
    case ZoneDevice::WriteParameter:
      if (value < parameters.size()) parameters[value] = static_cast<char>(ByteAt(data, 1));
      break;
    case TestBox:
      testedBox_ = value;
      break;
    case EndBoxTest:
      testedBox_.reset();
      break;
    case TestDamper:
      testedDamper_ = value;
      break;
    case EndDamperTest:
      testedDamper_.reset();
      break;
    case ZoneDevice::ChooseRegister:
      co2Question_ = data;
      if (value == CalibrateZero || value == CalibrateSpan) {
        calibratedAt_ = Clock::Milliseconds() + TimeToCalibrate;
        drift_ = 0;
      }
      if (value != WriteRegister) break;
      (ByteAt(data, 1) == Elevation ? elevation_ : spanGas_) = ByteAt(data, 2) + 256 * ByteAt(data, 3);
      break;
  }
}

std::optional<Message> ComfortSensor::AnswerCO2Sensor() const {
  const int question = ByteAt(co2Question_, 0);
  QByteArray answer(1, Clock::Milliseconds() < calibratedAt_ ? Calibrating : '\0');  // the status
  if (question == ReadRegister) {
    switch (ByteAt(co2Question_, 1)) {
      case Reading:
        answer = Word(status.At(GetZoneCO2.byte) * 10 + drift_);
        break;
      case Elevation:
        answer = Word(elevation_);
        break;
      case SpanGas:
        answer = Word(spanGas_);
        break;
      case Version:
        answer = "30/210201V";
        break;  // the last character comes first
    }
  }
  return Message{GroupZoneDevice, ZoneDevice::AskRegister, answer};
}
