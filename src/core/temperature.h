// Whole degrees between Fahrenheit, which devices use, and Celsius, which the user may choose.
#pragma once

// Each gives the nearest whole degree, so a whole deg C comes back unchanged.
int FahrenheitToCelsius(int fahrenheit);
int CelsiusToFahrenheit(int celsius);
