// Bytes and values by a row's type letter and factors: thermostat controls, and the blocks 1 to 6 of rooftop
// controllers before software 5.00. Each block rounds in its own way. Values are in the row's units.
#pragma once

#include <optional>

#include "orva/values/orva_row.h"

// A value just beyond a limit of the row is pulled onto it. What can't be converted counts as 0.
float OrvaRawToValue(const OrvaRow& row, int raw);

// Within the row's counts, which need not be those of a byte. Nothing for an unknown letter or a factor of 0.
std::optional<int> OrvaValueToRaw(const OrvaRow& row, float value);

// 6.18 and A4.02, which go below zero in quarter degrees.
bool IsQuarterOffset(OrvaNumber number);
