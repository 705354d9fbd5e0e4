#include "orva/values/zone_codecs.h"

#include "core/temperature.h"
#include "orva/values/counts.h"

namespace {

constexpr double OutdoorAtZero = 131.56, OutdoorStep = 0.636;
constexpr double SetpointAtZero = 100;

float Finite(double value) { return std::isfinite(value) ? value : 0; }

// The codes that both kinds of device have.
double PlainValue(const OrvaRow& row, int raw) {
  if (row.TypeCode == "a") return raw / row.Factor1;
  if (row.TypeCode == "b") return raw * row.Factor1;
  return row.TypeCode == "c" ? raw : 0;
}

std::optional<int> CountByScale(const OrvaRow& row, double value) {
  return row.Factor1 != 0 ? NearestCount(value * row.Factor1) : std::nullopt;
}

std::optional<int> PlainCount(const OrvaRow& row, double value) {
  if (row.TypeCode == "a") return CountByScale(row, value);
  if (row.TypeCode == "b") return NearestCount(value / row.Factor1);
  return row.TypeCode == "c" ? NearestCount(value) : std::nullopt;
}

// The bytes 3 to 6 of a sensor are the offsets of its readings, each with its own step below zero.
std::optional<double> OffsetStep(const OrvaRow& row) {
  constexpr int firstOffset = 3;
  constexpr double steps[] = {QuarterDegree, QuarterDegree, 0.5, 10};
  const int offset = row.place.Byte() - firstOffset;
  if (row.TypeCode != "d" || offset < 0 || offset >= std::ssize(steps)) return std::nullopt;
  return steps[offset];
}

bool IsSetpoint(const OrvaRow& row) { return row.place.block == TimeClockBlock || row.TypeCode == "z"; }
bool IsInCelsius(const OrvaRow& row) { return row.TypeCode == "a" && row.Units == "deg.C"; }

}  // namespace

float ConvertCSOrvaRawToValue(const OrvaRow& row, int raw) {
  if (const std::optional<double> step = OffsetStep(row)) {
    return Finite(raw >= FirstNegativeCount ? NegativeValue(raw, *step) : raw / row.Factor1 * row.Factor2);
  }
  return Finite(row.TypeCode == "e" ? RoundHalfEven(raw / row.Factor1) : PlainValue(row, raw));
}

std::optional<int> ConvertCSOrvaValueToRaw(const OrvaRow& row, float value) {
  if (const std::optional<double> step = OffsetStep(row)) {
    if (value == 0) return 0;
    const std::optional<int> negative = NegativeCount(value, *step);
    return negative ? negative : CountByScale(row, value / row.Factor2);
  }
  return row.TypeCode == "e" ? CountByScale(row, value) : PlainCount(row, value);
}

float ConvertZLOrvaRawToValue(const OrvaRow& row, int raw) {
  if (IsSetpoint(row)) return RoundHalfEven(SetpointAtZero - QuarterDegree * raw);
  if (row.TypeCode == "y") return RoundHalfEven(OutdoorAtZero - OutdoorStep * raw);
  if (!IsInCelsius(row)) return Finite(PlainValue(row, raw));
  const std::optional<int> fahrenheit = NearestCount(PlainValue(row, raw));
  return fahrenheit ? FahrenheitToCelsius(*fahrenheit) : 0;
}

std::optional<int> ConvertZLOrvaValueToRaw(const OrvaRow& row, float value) {
  if (IsSetpoint(row)) return NearestCount((SetpointAtZero - value) / QuarterDegree);
  if (row.TypeCode == "y") return NearestCount((OutdoorAtZero - value) / OutdoorStep);
  if (!IsInCelsius(row)) return PlainCount(row, value);
  const std::optional<int> celsius = NearestCount(value);
  return celsius ? PlainCount(row, CelsiusToFahrenheit(*celsius)) : std::nullopt;
}
