#include "orva/values/orva_value.h"

#include <algorithm>

#include "core/versions.h"
#include "orva/values/code_codec.h"
#include "orva/values/counts.h"
#include "orva/values/letter_codec.h"
#include "orva/values/zone_codecs.h"

namespace {

constexpr struct {
  int block, first, last;
  const char* fromVersion = "";
} Hundredths[] = {{0, 13, 13},          {0, 21, 21},           {1, 18, 19, FirstWith::RevisedBlocks},
                  {6, 7, 15},           {6, 18, 18},           {6, 24, 25},
                  {BlockA1, 2, 4},      {BlockA2, 2, 5},       {BlockA4, 2, 3},
                  {SensorBlock, 3, 5},  {SensorBlock, 16, 18}, {SensorBlock, 22, 24},
                  {SensorBlock, 27, 27}};

std::optional<int> CountOf(const OrvaRow& row, const QString& version, double value) {
  const int block = row.place.block;
  if (block == SensorBlock) return ConvertCSOrvaValueToRaw(row, value);
  if (IsZoneDeviceBlock(block)) return ConvertZLOrvaValueToRaw(row, value);
  if (UsesConversionCodes(block, version)) return ConvertOrvaValueToRaw(row.TypeCode, value, version);
  return OrvaValueToRaw(row, value);
}

}  // namespace

bool UsesConversionCodes(int block, const QString& version) {
  if (IsThermostatBlock(block) || IsZoneDeviceBlock(block)) return false;
  return block == 0 || block >= 7 || IsFrom(version, FirstWith::ConversionCodes);
}

double OrvaValue(const OrvaRow& row, const QString& version, int raw) {
  const int block = row.place.block;
  if (block == SensorBlock) return ConvertCSOrvaRawToValue(row, raw);
  if (IsZoneDeviceBlock(block)) return ConvertZLOrvaRawToValue(row, raw);
  if (UsesConversionCodes(block, version)) return ConvertOrvaRawToValue(row.TypeCode, raw, version);
  return OrvaRawToValue(row, raw);
}

QString OrvaUnitText(const OrvaRow& row, const QString& version) {
  return UsesConversionCodes(row.place.block, version) ? GetOrvaUnitText(row.TypeCode, version) : row.Units;
}

std::optional<quint8> OrvaRaw(const OrvaRow& row, const QString& version, double value) {
  // Below zero only exact quarters have a count.
  const bool sensorQuarters = row.place.block == SensorBlock && IsHeldInHundredths(row.place, version);
  if (IsQuarterOffset(row.place) || sensorQuarters)
    value = RoundHalfEven(value / QuarterDegree) * QuarterDegree;
  const std::optional<int> count = CountOf(row, version, value);
  if (!count || *count < 0 || *count > 255) return std::nullopt;
  return static_cast<quint8>(*count);
}

bool IsHeldInHundredths(OrvaNumber number, const QString& version) {
  return std::ranges::any_of(Hundredths, [&](const auto& run) {
    return number.block == run.block && number.index >= run.first && number.index <= run.last &&
           IsFrom(version, run.fromVersion);
  });
}

std::optional<quint8> DisplayCount(const OrvaRow& row, const QString& version, int position) {
  return OrvaRaw(row, version, IsHeldInHundredths(row.place, version) ? position / 100.0 : position);
}
