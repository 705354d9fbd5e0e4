// Bytes and values of comfort sensors and zone links. What can't be converted reads as 0 and gives no count;
// a count need not fit a byte.
#pragma once

#include <optional>

#include "orva/values/orva_row.h"

float ConvertCSOrvaRawToValue(const OrvaRow& row, int raw);
std::optional<int> ConvertCSOrvaValueToRaw(const OrvaRow& row, float value);

// The row's place tells whether it is a general parameter or a set point of the time clock.
float ConvertZLOrvaRawToValue(const OrvaRow& row, int raw);
std::optional<int> ConvertZLOrvaValueToRaw(const OrvaRow& row, float value);
