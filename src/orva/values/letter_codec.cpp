#include "orva/values/letter_codec.h"

#include <algorithm>

#include "orva/values/counts.h"

namespace {

constexpr OrvaNumber HeatingDeadband{6, 7}, CoolingDeadband{6, 8};

// Two temperatures whose counts end sooner than their rows say.
constexpr OrvaNumber CappedTemperature{6, 19}, FreshAirSetpoint{6, 20};
constexpr int CappedTemperatureMost = 161, FreshAirSetpointLeast = 138;

bool HasLetters(int block) { return (block >= 1 && block <= 6) || IsThermostatBlock(block); }
char LetterOf(const OrvaRow& row) { return row.TypeCode.size() == 1 ? row.TypeCode[0].toLatin1() : 0; }

// The timers count Factor1 x Factor2 seconds.
int SecondsInUnit(char letter) { return letter == 'h' ? 3600 : letter == 's' ? 1 : 60; }

double Whole(double value) { return NearestCount(value).value_or(0); }

bool KeepsFraction(OrvaNumber number, char letter) {
  if (number.block == BlockA1 || number.block == BlockA2) return true;
  return letter == 'd' && number != FreshAirDeadband &&
         (number.block == 1 || number.block == 6 || number.block == BlockA4);
}

double WholeTemperature(int block, double degrees) {
  if (block == 5) return std::floor(degrees + 0.25);
  return block == BlockA2 && degrees >= 0 ? std::floor(degrees) : Whole(degrees);
}

double ValueOf(const OrvaRow& row, int raw) {
  switch (const char letter = LetterOf(row)) {
    case 'c':
      return raw;
    case 'd':
      if (IsQuarterOffset(row.place) && raw >= FirstNegativeCount) return NegativeValue(raw, QuarterDegree);
      [[fallthrough]];
    case 'i':
      return KeepsFraction(row.place, letter) ? raw * row.Factor1 : Whole(raw * row.Factor1);
    case 'h':
    case 'm':
    case 's':
    case 'z':
      return Whole(raw * row.Factor1 * row.Factor2 / SecondsInUnit(letter));
    case 't':
      return WholeTemperature(row.place.block, raw * row.Factor2 + row.Factor1);
    default:
      return 0;
  }
}

std::optional<int> DecimalCount(const OrvaRow& row, double value) {
  if (IsQuarterOffset(row.place)) {
    if (const std::optional<int> count = NegativeCount(value, QuarterDegree)) return count;
  }
  if ((row.place == HeatingDeadband || row.place == CoolingDeadband) && value <= 0) value = 1;
  return NearestCount(value / row.Factor1);
}

std::optional<int> TemperatureCount(const OrvaRow& row, double degrees) {
  double exact = (degrees - row.Factor1) / row.Factor2;
  if (row.place.block == 4 || row.place.block == 5) exact = std::floor(exact + 0.25);
  if (row.place.block == BlockA2 && degrees >= 0) exact = std::floor(exact);
  const std::optional<int> count = NearestCount(exact);
  if (count && row.place == CappedTemperature) return std::min(*count, CappedTemperatureMost);
  if (count && row.place == FreshAirSetpoint) return std::max(*count, FreshAirSetpointLeast);
  return count;
}

std::optional<int> CountOf(const OrvaRow& row, float value) {
  switch (const char letter = LetterOf(row)) {
    case 'c':
      return NearestCount(value);
    case 'd':
      return DecimalCount(row, value);
    case 'i':
      return NearestCount(value / row.Factor1);
    case 'h':
    case 'm':
    case 's':
    case 'z':
      return NearestCount(value * SecondsInUnit(letter) / (row.Factor1 * row.Factor2));
    case 't':
      return TemperatureCount(row, value);
    default:
      return std::nullopt;
  }
}

}  // namespace

bool IsQuarterOffset(OrvaNumber number) {
  return number == OrvaNumber{6, 18} || number == OrvaNumber{BlockA4, 2};
}

float OrvaRawToValue(const OrvaRow& row, int raw) {
  if (!HasLetters(row.place.block)) return 0;
  const double reach = row.place.block == 5 ? INFINITY : 2;
  float value = ValueOf(row, raw);
  if (value > row.MaxValue && value < row.MaxValue + reach) value = row.MaxValue;
  if (value < row.MinValue && value > row.MinValue - reach) value = row.MinValue;
  return value;
}

std::optional<int> OrvaValueToRaw(const OrvaRow& row, float value) {
  std::optional<int> count = HasLetters(row.place.block) ? CountOf(row, value) : std::nullopt;
  if (count && *count > row.MaxCount) count = NearestCount(row.MaxCount);
  if (count && *count < row.MinCount && !IsQuarterOffset(row.place)) count = NearestCount(row.MinCount);
  return count;
}
