// The one unit that a diagram is about: its kind, its stages, and its parameters as it last sent them.
#pragma once

#include <QList>
#include <optional>

#include "core/address.h"
#include "orva/values/orva_row.h"

// Where the diagrams differ in reading a row that has a type letter.
enum class LetterReading {
  Plain,
  WholeDecimals,    // "d" is rounded as "i" is
  PulledOntoLimits  // what lies less than 2 beyond a limit of the row counts as the limit
};

// Only the letter "d" keeps a fraction, whatever the block: the list of parameters rounds otherwise. What
// can't be converted counts as 0.
float StagingRawToValue(const OrvaRow& row, int raw, LetterReading reading = LetterReading::Plain);

class StagedUnit {
 public:
  explicit StagedUnit(Address address);

  const Address address;
  const int type;
  const QString code;  // "TGx", "HP1" ...

  bool IsThermostat() const;
  bool IsHeatPump() const;

  int Compressors() const;           // of a thermostat control, its cooling stages
  int ThermostatHeatStages() const;  // 0 to 2

  bool HasSent(const QList<int>& blocks) const;

  // Temperatures in deg F. Nothing while the block is missing, or where no table describes the parameter.
  std::optional<double> Value(OrvaNumber number, LetterReading reading = LetterReading::Plain) const;
};
