// The short words in which status cells speak, each with its meaning for the tooltip, and numbers as these
// cells write them.
#pragma once

#include "core/status_accessors.h"
#include "ui/screen.h"

struct State {
  const char* word;
  const char* meaning = word;
  enum Kind { Normal, Busy, Trouble } kind = Normal;  // Busy is blue, Trouble is bold
};

inline constexpr State On{"ON"};
inline constexpr State Off{"OFF"};
inline constexpr State Yes{"YES"};
inline constexpr State No{"NO"};
inline constexpr State Ok{"OK"};
inline constexpr State Open{"OPN", "OPEN", State::Trouble};
inline constexpr State MinimumRunTime{"MRT", "MINIMUM RUN TIME DELAY"};
inline constexpr State Delay{"DLY", "DELAY", State::Busy};
inline constexpr State Lockout{"LKO", "LOCKOUT", State::Trouble};
inline constexpr State Defrost{"DEF", "DEFROST", State::Busy};
inline constexpr State LoadShedding{"LS", "Load Shedding", State::Trouble};
inline constexpr State LowAmbient{"LAL", "Low Ambient Lockout", State::Trouble};

// The tooltip reads "K1 - DELAY": the part's mark on the unit's wiring diagram, and the meaning. Without a
// designator there is none.
void ShowState(Screen& screen, std::string_view control, const char* designator, const State& state);

// A cell that follows one bit.
struct SwitchCell {
  const char* control;
  const char* designator;
  StatusBit bit;
  const State& whenTrue;
  const State& whenFalse;
};
void ShowSwitch(Screen& screen, const SwitchCell& row, Address unit);
template <size_t Count>
void ShowSwitches(Screen& screen, const SwitchCell (&rows)[Count], Address unit) {
  for (const SwitchCell& row : rows) ShowSwitch(screen, row, unit);
}

QString WholeText(double value);                 // the nearest whole number
QString TemperatureText(double fahrenheit);      // "72 °F", or in the user's unit
int DisplayDegrees(double fahrenheit);           // the same without the unit
QString TemperatureUnitText();                   // " °F"
QString SensorText(int raw, double fahrenheit);  // NoValue when the raw byte says that the sensor is missing
QString HumidityText(Address unit);              // "20 %"; "Error"; nothing without a sensor
