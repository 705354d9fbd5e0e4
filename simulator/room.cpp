#include "simulator/room.h"

#include <cmath>

namespace {

constexpr double Pi = 3.14159265358979;

bool InUse(double hour) { return hour >= 7 && hour < 19; }

// From -1 to 1 and back in the period, highest at the given hour.
double Swing(double hour, double highest, double period) {
  return std::cos((hour - highest) * 2 * Pi / period);
}

// A stage goes on beyond one border and off again behind the other.
int Stages(int now, double error) {
  constexpr double On[] = {0.5, 1.5}, Off[] = {-0.5, 0.5};
  if (now < 2 && error > On[now]) return now + 1;
  if (now > 0 && error < Off[now - 1]) return now - 1;
  return now;
}

}  // namespace

double OutdoorTemperature(double hour) { return 62 + 20 * Swing(hour, 15, 24); }

Setpoints RoomSetpoints(int character, bool occupied) {
  const double heat = 68 + character % 4;
  return occupied ? Setpoints{heat, heat + 4} : Setpoints{heat - 8, heat + 10};
}

Room::Room(int character) : gain_(character * 8 % 27) {}

void Room::Pass(double seconds, double hour, double stages) {
  constexpr double MinutesToFollow = 45, DegreesInMinute = 0.45;
  const double target = OutdoorTemperature(hour) + (InUse(hour) ? gain_ : gain_ / 3);
  const double minutes = seconds / 60;
  temperature_ += minutes * ((target - temperature_) / MinutesToFollow + stages * DegreesInMinute);
}

Demand Room::Ask(double heatSetpoint, double coolSetpoint) {
  demand_.heat = Stages(demand_.heat, heatSetpoint - temperature_);
  demand_.cool = Stages(demand_.cool, temperature_ - coolSetpoint);
  return demand_;
}

int Room::CO2(double hour) const {
  return static_cast<int>((InUse(hour) ? 720 : 430) + 6 * gain_ + 40 * Swing(hour, 11, 3));
}

int Room::Humidity(double hour) const { return static_cast<int>(44 + gain_ / 4 + 5 * Swing(hour, 6, 24)); }
