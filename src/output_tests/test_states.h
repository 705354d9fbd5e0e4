// How the test pages say things: the words of the Status tab, in colours of their own.
#pragma once

#include "output_tests/test_row.h"
#include "status/states.h"

inline constexpr Color OnColour = 0x0040C0, OffColour = 0x004000;

// Without a designator there is no tooltip.
void ShowTested(Screen& screen, std::string_view control, const char* designator, const State& state);

inline void ShowOnOff(Screen& screen, std::string_view control, bool on, const char* designator = nullptr) {
  ShowTested(screen, control, designator, on ? On : Off);
}

inline void ShowOnOff(Screen& screen, const PointRow& row, Address unit) {
  ShowOnOff(screen, row.value, row.IsOn(unit), row.designator);
}

QString OutdoorAirText(Address unit);
QString DischargeAirText(Address unit);
QString ReturnAirText(Address unit);
QString ZoneAirText(Address unit);

// For the controllers that have a test mode.
QString TestModeBanner(bool inTest);
