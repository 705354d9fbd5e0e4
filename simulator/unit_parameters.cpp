// The parameters of rooftop controllers and thermostat controls. They say what the plant and its room do: the
// same set points, differentials and damper limits.
#include <cmath>

#include "core/device_types.h"
#include "core/versions.h"
#include "simulator/parameter_defaults.h"
#include "simulator/rooftop_plant.h"

namespace {

using Blocks = QMap<int, QByteArray>;

// The bytes for values in deg F and other units.
int Count(double counts) { return static_cast<int>(std::lround(counts)); }
int Air(double degrees) { return Count((164.45 - degrees) / 0.6792); }
int AirSpan(double degrees) { return Count(degrees / 0.6792); }
int Outdoor(double degrees) { return Count((131.56 - degrees) / 0.636); }
int Setpoint(double degrees) { return Count((100 - degrees) * 4); }
int Quarters(double degrees) { return Count(degrees * 4); }
int Seconds(double seconds) { return Count(seconds / 2); }
int Minutes(double minutes) { return Count(minutes * 60 / 16); }
int LongMinutes(double minutes) { return Count(minutes * 60 / 32); }
int CO2(double ppm) { return Count(ppm / 7.843); }
int Pressure(double inches) { return Count(inches * 51); }

constexpr int FreshAirHeatingOff = 138, FreshAirCoolingOff = 108;

// Parameters of unknown meaning differ from each other, so that a byte in the wrong place is seen.
Blocks UnknownBlocks(const QList<int>& numbers) {
  Blocks blocks;
  for (const int number : numbers) {
    for (int parameter = 1; parameter <= 27; ++parameter)
      blocks[number] += static_cast<char>(10 * number + 2 * parameter);
    blocks[number] += '\1';  // the block is there
  }
  return blocks;
}

// Sets the parameters from this one on, counted from 1.
void Set(QByteArray& block, int parameter, std::initializer_list<int> bytes) {
  for (const int byte : bytes) block[parameter++ - 1] = static_cast<char>(byte);
}

// Fan delay, two set points, and the lockouts of the compressors: before 3.03 one for all.
void SetLowAmbient(QByteArray& block, const DeviceDescription& unit, int lockouts) {
  if (!IsFrom(unit.version, "3.03")) return Set(block, 6, {Seconds(6), Outdoor(40), Outdoor(55), Outdoor(0)});
  Set(block, 5, {Seconds(6), Outdoor(40), Outdoor(55)});
  for (int compressor = 0; compressor < lockouts; ++compressor)
    Set(block, 8 + compressor, {Outdoor(5 * compressor)});
}

// Source, set point and deadband of a board's or the unit's digital output.
void SetUnusedOutput(QByteArray& block, int parameter) { Set(block, parameter, {0, 127, 13}); }

void SetHeating(QByteArray& block, int number, const DeviceDescription& unit) {
  if (number == 1) {
    SetLowAmbient(block, unit, 2);
    Set(block, 18, {Quarters(1.5), Quarters(2), 0, 1, Minutes(12), Minutes(16), Minutes(4)});
    return;
  }
  Set(block, number == 2 ? 6 : 10, {0, Minutes(12), Minutes(4)});
  if (number == 2) return;
  Set(block, 13, {unit.Has("mgv") ? 2 : 0});
  Set(block, 16, {20});
  SetUnusedOutput(block, 21);
}

void SetCooling(QByteArray& block, const DeviceDescription& unit) {
  constexpr int NoReheat = 0, SiccavelReheat = 3;
  SetLowAmbient(block, unit, 4);
  Set(block, 17, {0, 0, 1, Minutes(12), Minutes(12), Minutes(16), Minutes(4)});
  Set(block, 24, {unit.Has("siccavel") ? SiccavelReheat : NoReheat, RHSetpointOf(unit), 3});
}

void SetMiscellaneous(QByteArray& block, const DeviceDescription& unit) {
  constexpr int PositivePressure = 1, Staged = 2, DischargeCooling = 4, DischargeHeating = 1;
  const bool fromSoftware5 = IsFrom(unit.version, "5.00"), byDischargeAir = fromSoftware5 && unit.Has("vav");
  Set(block, 1, {PositivePressure});
  Set(block, 4, {byDischargeAir ? DischargeCooling : Staged, 1, Air(85), Air(65)});
  // How it heats; in older software, where the exhaust fan starts.
  Set(block, 9, {!fromSoftware5 ? 50 : byDischargeAir ? DischargeHeating : Staged});
  Set(block, 16, {100, CO2(1000), CO2(1500), Outdoor(10), Outdoor(40), Outdoor(75), Outdoor(105), 0});
  Set(block, 26, {0, 0});  // a CO2 sensor, and no signals from the network
}

// Who asks for heat and cold. Older software knows only the thermostat and the zone sensor.
int ControlMode(const DeviceDescription& unit, int mode) {
  constexpr int Thermostat = 0, FirstZoneSensor = 1, FirstRemoteDemand = 4, FourStageThermostat = 12;
  const bool fromSoftware5 = IsFrom(unit.version, "5.00");
  if (mode == LocalThermostat)
    return fromSoftware5 && unit.Has("four-stage") ? FourStageThermostat : Thermostat;
  if (mode >= RemoteDemand && fromSoftware5) return FirstRemoteDemand + mode % 4;
  return FirstZoneSensor + mode % 16 % 3;
}

// A VAV unit tempers its fresh air too.
void SetSystem1(QByteArray& block, const DeviceDescription& unit, int mode) {
  const Setpoints occupied = RoomSetpoints(unit.address, true), empty = RoomSetpoints(unit.address, false);
  Set(block, 1, {ControlMode(unit, mode)});
  Set(block, 2,
      {Setpoint(occupied.heat), Setpoint(empty.heat), Setpoint(occupied.cool), Setpoint(empty.cool)});
  Set(block, 7, {Quarters(1), Quarters(1)});                                    // deadbands
  Set(block, 9, {Quarters(0.5), Quarters(0.5), Quarters(1.5), Quarters(1.5)});  // stages 1 and 2
  Set(block, 13, {Quarters(2), Quarters(2.5), Quarters(3)});
  Set(block, 18, {256 + Quarters(-0.5)});
  Set(block, 20, {unit.Has("vav") ? Air(60) : FreshAirHeatingOff, AirSpan(10), Minutes(8)});
  Set(block, 24, {Quarters(2), Quarters(2.5)});
}

void SetSystem2(QByteArray& block, const DeviceDescription& unit) {
  Set(block, 1, {AirSpan(2), Outdoor(45)});
  Set(block, 4, {unit.Has("siccavel") ? Air(60) : FreshAirHeatingOff, LongMinutes(32)});
  Set(block, 6, {unit.Has("vav") ? Air(80) : FreshAirCoolingOff, AirSpan(10), Minutes(8), AirSpan(2)});
  Set(block, 10, {Air(110), Air(95), AirSpan(5), Seconds(180), Seconds(120), AirSpan(2)});
  Set(block, 16, {Air(55), Air(65), AirSpan(5), Seconds(180), Seconds(120), AirSpan(2)});
  SetUnusedOutput(block, 22);
  Set(block, 25, {unit.Has("gp") ? 4 : 0});  // load is shed by the GP board's first input
}

void SetSystem3(QByteArray& block, const DeviceDescription& unit) {
  constexpr int OneStageByDamper = 0, TwoStagesByDamper = 8;
  const bool vav = unit.Has("vav");
  for (const int byReturnAir : {4, 11}) Set(block, byReturnAir, {vav ? AirSpan(10) : 0});
  for (const int byOutdoorAir : {7, 14}) Set(block, byOutdoorAir, {0});
  Set(block, 16, {vav ? TwoStagesByDamper : OneStageByDamper});
  Set(block, 20, {50, 10, Seconds(100), 90, 10});
}

void SetAirDelivery(QByteArray& block, const DeviceDescription& unit) {
  constexpr int ConstantVolume = 0, AllUnderPID = 63;
  Set(block, 1, {unit.Has("vav") ? AllUnderPID : ConstantVolume});
  Set(block, 2, {Pressure(1), Pressure(0.8), Pressure(1.2), Pressure(1.6)});
  Set(block, 13, {Pressure(1), 60, 75, 90});
  SetUnusedOutput(block, 23);
}

Blocks RooftopBlocks(const DeviceDescription& unit, int heatingBlock, int mode) {
  Blocks blocks = UnknownBlocks({heatingBlock, 4, 5, 6});
  SetHeating(blocks[heatingBlock], heatingBlock, unit);
  SetCooling(blocks[4], unit);
  SetMiscellaneous(blocks[5], unit);
  SetSystem1(blocks[6], unit, mode);
  if (!IsFrom(unit.version, "5.00")) return blocks;
  blocks.insert(UnknownBlocks({0, 7, 8, 9}));
  SetAirDelivery(blocks[0], unit);
  SetSystem2(blocks[7], unit);
  SetSystem3(blocks[8], unit);
  SetUnusedOutput(blocks[9], 23);
  return blocks;
}

Blocks ThermostatBlocks(const DeviceDescription& unit, int mode) {
  enum { A1 = 3, A2, A3, A4 };
  enum { LocalSensor, RemoteSensor, RemoteThermostat };
  const Setpoints setpoints = RoomSetpoints(unit.address, true);
  Blocks blocks = UnknownBlocks({A1, A2, A3, A4});
  Set(blocks[A1], 1, {Setpoint(setpoints.heat), Quarters(0.5), Quarters(1.5), Quarters(1)});
  Set(blocks[A1], 5, {0, Minutes(12), Minutes(4), LongMinutes(32), 1, Air(85)});
  Set(blocks[A1], 14, {Outdoor(10)});
  Set(blocks[A2], 1, {Setpoint(setpoints.cool), Quarters(0.5), Quarters(1.5), Quarters(2), Quarters(1)});
  Set(blocks[A2], 6, {0, Minutes(12), Minutes(4), LongMinutes(16), 1, Air(65)});
  Set(blocks[A2], 15, {Outdoor(35)});
  Set(blocks[A3], 2, {0, 0, 0});  // the optional inputs have no special function
  Set(blocks[A4], 2, {256 + Quarters(-0.5), Quarters(3)});
  Set(blocks[A4], 7,
      {mode == LocalThermostat ? RemoteThermostat
       : mode >= RemoteDemand  ? RemoteSensor
                               : LocalSensor});
  Set(blocks[A4], 8, {Air(110), AirSpan(5), Seconds(180), Seconds(120), AirSpan(2)});
  Set(blocks[A4], 13, {Air(55), AirSpan(5), Seconds(180), Seconds(120), AirSpan(2)});
  return blocks;
}

}  // namespace

QMap<int, QByteArray> DefaultBlocks(const DeviceDescription& unit, int heatingBlock, int mode) {
  return unit.kind == "NTC" ? ThermostatBlocks(unit, mode) : RooftopBlocks(unit, heatingBlock, mode);
}
