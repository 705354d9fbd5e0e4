// What one unit has said of its equipment and its parameters, and how this tab writes such a value.
#pragma once

#include <optional>

#include "core/address.h"
#include "core/orva_number.h"
#include "core/text_helpers.h"

class UnitSetup {
 public:
  explicit UnitSetup(Address address);

  const Address unit;
  const int type;

  bool IsThermostat() const;
  bool HasEconomizer() const;

  int Raw(OrvaNumber number) const;     // 0 while its block is missing
  int Option(OrvaNumber number) const;  // the byte itself where the unit's tables don't describe it

  // These say NoValue where the tables don't: a number without its scale would be a guess.
  QString Text(OrvaNumber number, const char* suffix) const;  // "300 sec"
  QString Degrees(OrvaNumber number) const;                   // "21", in the user's unit
  QString Temperature(OrvaNumber number) const;               // "21 °C"
  QString TemperatureDifference(OrvaNumber number) const;
  QString TextWithFraction(OrvaNumber number, const char* suffix) const;  // whatever the version
  bool IsAt(OrvaNumber number, int fahrenheit) const;                     // whatever the user's unit

  // Some parameters mean one thing or another, by a mode: then the mode knows the conversion code.
  QString TextByCode(OrvaNumber number, const char* code, int decimals, const char* suffix) const;

 private:
  std::optional<double> Value(OrvaNumber number) const;
};

QString Reference(OrvaNumber number);  // "ORVA 6.20"
