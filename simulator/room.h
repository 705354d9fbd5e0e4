// A room and its weather: the temperature drifts to what sun and people make of it, unless it is heated or
// cooled. Mornings are cold and afternoons hot, so that a day shows a unit everything that it can do.
#pragma once

double OutdoorTemperature(double hour);  // deg F

// What a two-stage thermostat wants.
struct Demand {
  int heat = 0;
  int cool = 0;
};

// deg F
struct Setpoints {
  double heat;
  double cool;
};
Setpoints RoomSetpoints(int character, bool occupied);

class Room {
 public:
  explicit Room(int character);  // rooms differ: the address makes some warm and some cold

  // Stages above 0 heat, stages below 0 cool.
  void Pass(double seconds, double hour, double stages);
  Demand Ask(double heatSetpoint, double coolSetpoint);

  double Temperature() const { return temperature_; }
  int CO2(double hour) const;       // ppm
  int Humidity(double hour) const;  // percent

 private:
  double gain_;  // what sun, people and machines add in the daytime, deg F
  double temperature_ = 71;
  Demand demand_;
};
