#include "orva/values/shown_value.h"

#include <QLocale>
#include <QMap>
#include <algorithm>

#include "core/temperature.h"
#include "orva/values/counts.h"
#include "orva/values/orva_value.h"

namespace {

constexpr OrvaNumber FinePressure{0, 21};
constexpr OrvaNumber ShownAsByte[] = {{0, 26}, {5, 24}};

// Differences in whole degrees, whatever their code. Those held in hundredths are differences as well.
bool IsWholeDifference(OrvaNumber number) {
  static const QMap<int, QList<int>> indexesOfBlock = {{7, {1, 7, 9, 12, 15, 18, 21}},
                                                       {8, {1, 3, 4, 6, 7, 8, 10, 11, 13, 14}},
                                                       {BlockA4, {9, 12, 14, 17}},
                                                       {ZoneLinkBlock, {53, 54, 55, 56}}};
  return number == FreshAirDeadband || indexesOfBlock.value(number.block).contains(number.index);
}

bool IsTemperature(const QString& unit) { return unit.startsWith("deg"); }
bool CountsQuarters(const OrvaRow& row) { return row.TypeCode == "W" || row.TypeCode == "S"; }

// The VAV block and the blocks of gas and electric heat are always listed in deg F.
bool FollowsTemperatureUnit(int block) { return block != 0 && block != 2 && block != 3; }

// The letters' values are floats: of 2.0376 as one, only seven digits are true.
double SevenDigits(double value) { return QString::number(value, 'g', 7).toDouble(); }

double InTableUnits(const OrvaRow& row, const QString& version, double value) {
  const int block = row.place.block;
  if (UsesConversionCodes(block, version)) {
    const bool fine = row.place == FinePressure || (CountsQuarters(row) && (block == 1 || block == 6));
    return RoundHalfEven(value, fine ? 2 : 0);
  }
  const bool ofZoneLink = block == ZoneLinkBlock || block == TimeClockBlock;
  const bool whole = ofZoneLink || (block == BlockA4 && IsWholeDifference(row.place));
  return whole ? RoundHalfEven(value) : SevenDigits(value);
}

double Halved(const OrvaRow& row, const QString& version, double value) {
  if (!UsesConversionCodes(row.place.block, version)) return RoundHalfEven(SevenDigits(value) / 2, 2);
  if (row.place == FreshAirDeadband && !CountsQuarters(row)) return RoundHalfEven(value / 2);
  return RoundHalfEven(InTableUnits(row, version, value) / 2, 2);
}

}  // namespace

QString OrvaValueText(double value) {
  return value == 0 ? "0" : QString::number(value, 'f', QLocale::FloatingPointShortest);
}

QString ShownValue::ValueText() const { return OrvaValueText(value); }

bool IsTemperatureDifference(const OrvaRow& row, const QString& version) {
  const int block = row.place.block;
  if (!IsTemperature(OrvaUnitText(row, version))) return false;
  if (block == SensorBlock) return true;  // none of its parameters is a temperature itself
  if (IsHeldInHundredths(row.place, version) || IsWholeDifference(row.place)) return true;
  if (UsesConversionCodes(block, version))
    return CountsQuarters(row) || row.TypeCode == "V" || row.TypeCode == "O";
  return row.TypeCode == "d" && (block == 6 || (IsThermostatBlock(block) && block != BlockA3));
}

ShownValue ShowOrvaValue(const OrvaRow& row, const QString& version, int raw,
                         const QString& temperatureUnit) {
  const int block = row.place.block;
  const QString unit = OrvaUnitText(row, version);
  if (UsesConversionCodes(block, version) && std::ranges::count(ShownAsByte, row.place))
    return {double(raw), unit};

  const double value = OrvaValue(row, version, raw);
  if (temperatureUnit != "C" || !IsTemperature(unit) || !FollowsTemperatureUnit(block)) {
    return {InTableUnits(row, version, value), unit};
  }
  if (IsTemperatureDifference(row, version)) return {Halved(row, version, value), "deg.C"};
  return {double(FahrenheitToCelsius(NearestCount(value).value_or(0))), "deg.C"};
}
