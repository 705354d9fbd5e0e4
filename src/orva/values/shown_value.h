// A parameter as the user reads it, the same in the list, the editor and the reports.
#pragma once

#include "orva/values/orva_row.h"

struct ShownValue {
  double value = 0;
  QString unit;

  QString ValueText() const;  // "72", "1.5", "-0.25"
};

// The temperature unit is "F" or "C".
ShownValue ShowOrvaValue(const OrvaRow& row, const QString& version, int raw, const QString& temperatureUnit);

// In deg C such a parameter is shown as half its deg F.
bool IsTemperatureDifference(const OrvaRow& row, const QString& version);

// Plain decimals with a point, and no more of them than the number has.
QString OrvaValueText(double value);
