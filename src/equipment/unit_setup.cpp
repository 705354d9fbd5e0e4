#include "equipment/unit_setup.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "orva/values/code_codec.h"
#include "orva/values/shown_value.h"
#include "orva/values/stored_parameters.h"
#include "status/states.h"

UnitSetup::UnitSetup(Address address) : unit(address), type(GetDeviceType(address)) {}

bool UnitSetup::IsThermostat() const { return type == NTCType; }

// No heat pump has the second compressor board: of such a type nothing is known.
bool UnitSetup::HasEconomizer() const {
  return HasBoard(type, EconomizerBoard) && !(IsTHxType(type) && HasBoard(type, CompressorBoard2));
}

int UnitSetup::Raw(OrvaNumber number) const { return StoredOrvaRaw(unit, number).value_or(0); }

int UnitSetup::Option(OrvaNumber number) const {
  return static_cast<int>(RoundHalfEven(Value(number).value_or(Raw(number))));
}

// Only the older rooftop controllers' values keep their fractions.
std::optional<double> UnitSetup::Value(OrvaNumber number) const {
  const std::optional<double> value = StoredOrvaValue(unit, number);
  if (!value) return std::nullopt;
  return RoundHalfEven(*value, IsThermostat() || IsFrom(unit, FirstWith::ConversionCodes) ? 0 : 2);
}

QString UnitSetup::Text(OrvaNumber number, const char* suffix) const {
  const std::optional<double> value = Value(number);
  return value ? OrvaValueText(*value) + suffix : NoValue;
}

QString UnitSetup::TextWithFraction(OrvaNumber number, const char* suffix) const {
  const std::optional<double> value = StoredOrvaValue(unit, number);
  return value ? OrvaValueText(RoundHalfEven(*value, 2)) + suffix : NoValue;
}

QString UnitSetup::Degrees(OrvaNumber number) const {
  const std::optional<double> value = Value(number);
  if (!value) return NoValue;
  return OrvaValueText(TemperatureUnit == "C" ? DisplayDegrees(*value) : *value);
}

QString UnitSetup::Temperature(OrvaNumber number) const {
  const QString degrees = Degrees(number);
  return degrees == NoValue ? NoValue : degrees + TemperatureUnitText();
}

// Halved for deg C, as in the list of parameters.
QString UnitSetup::TemperatureDifference(OrvaNumber number) const {
  const std::optional<double> value = Value(number);
  if (!value) return NoValue;
  return OrvaValueText(TemperatureUnit == "C" ? RoundHalfEven(*value / 2, 2) : *value) +
         TemperatureUnitText();
}

bool UnitSetup::IsAt(OrvaNumber number, int fahrenheit) const { return Value(number) == fahrenheit; }

QString UnitSetup::TextByCode(OrvaNumber number, const char* code, int decimals, const char* suffix) const {
  return OrvaValueText(RoundHalfEven(ConvertOrvaRawToValue(code, Raw(number)), decimals)) + suffix;
}

QString Reference(OrvaNumber number) { return "ORVA " + OrvaNumberText(number); }
