// A parameter's value from its byte and back, by whichever codec its block and the device's version call for.
// Values are in the row's units, temperatures in deg F.
#pragma once

#include <optional>

#include "orva/values/orva_row.h"

// Whether the row's TypeCode is a conversion code (code_codec.h) and not a letter.
bool UsesConversionCodes(int block, const QString& version);

double OrvaValue(const OrvaRow& row, const QString& version, int raw);  // not rounded
QString OrvaUnitText(const OrvaRow& row, const QString& version);

// The byte to store. Nothing when the row can't convert the value, or the count doesn't fit a byte.
std::optional<quint8> OrvaRaw(const OrvaRow& row, const QString& version, double value);

// The editor's bar counts whole values, but hundredths for the parameters that are set finer.
bool IsHeldInHundredths(OrvaNumber number, const QString& version);

// The byte that a position of the bar stands for.
std::optional<quint8> DisplayCount(const OrvaRow& row, const QString& version, int position);
