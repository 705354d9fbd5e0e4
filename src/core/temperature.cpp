#include "core/temperature.h"

#include <cmath>

int FahrenheitToCelsius(int fahrenheit) { return static_cast<int>(std::lround((fahrenheit - 32) / 1.8)); }
int CelsiusToFahrenheit(int celsius) { return static_cast<int>(std::lround(celsius * 1.8 + 32)); }
