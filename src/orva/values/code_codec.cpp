#include "orva/values/code_codec.h"

#include <algorithm>
#include <cmath>

#include "core/text_helpers.h"
#include "core/versions.h"

namespace {

// value = offset + count * times / per
struct Scale {
  char code;
  const char* unit;
  double times = 1;
  double per = 1;
  double offset = 0;
};

constexpr char Percent = 'P';
constexpr char SignedQuarters = 'S';

constexpr Scale Hours = {'E', "hrs", 128, 3600};
constexpr Scale Scales[] = {
    {'0', "counts"},
    {'1', "counts"},
    {'2', "option"},
    {'@', "special"},
    {'A', "secs", 2},
    {'B', "secs", 4},
    {'C', "mins", 8, 60},
    {'D', "mins", 32, 60},
    {'E', "mins", 128, 60},
    {'F', "mins", 16, 60},
    {'G', "mins", 5},
    {'H', "scaled%", 1.25, 1, -25},
    {'I', "ppm", 7.843},
    {'J', "mA", 1, 12.75},
    {'L', "InWC", 1, 255},
    {'M', "InWC", 1, 255, -0.5},
    {'N', "InWC", 1, 51},
    {'O', "deg.F", 0.636},  // a difference of Y
    {Percent, "%"},
    {'Q', "volt", 1, 51},
    {'R', "volt", 1, 25.5},
    {SignedQuarters, "deg.F", 0.25},
    {'T', "deg.F"},
    {'U', "deg.F", 1, 1, -50},
    {'V', "deg.F", 0.6792},              // a difference of X
    {'W', "deg.F", 0.25},                // a difference of Z
    {'X', "deg.F", -0.6792, 1, 164.45},  // return and discharge air
    {'Y', "deg.F", -0.636, 1, 131.56},   // outdoor air
    {'Z', "deg.F", -0.25, 1, 100},       // set points
};

const Scale* ScaleOf(const QString& code, const QString& version) {
  if (code.size() != 1) return nullptr;
  if (code[0] == Hours.code && IsFrom(version, FirstWith::CodeEInHours)) return &Hours;
  for (const Scale& scale : Scales)
    if (code[0] == scale.code) return &scale;
  return nullptr;
}

int CountIn(const Scale& scale, int raw) {
  if (scale.code == Percent) return std::min(raw, 100);
  if (scale.code == SignedQuarters) return raw >= 0 && raw <= 255 ? static_cast<qint8>(raw) : 0;
  return raw;
}

}  // namespace

double ConvertOrvaRawToValue(const QString& code, int raw, const QString& version) {
  const Scale* scale = ScaleOf(code, version);
  return scale ? scale->offset + CountIn(*scale, raw) * scale->times / scale->per : 0;
}

std::optional<quint8> ConvertOrvaValueToRaw(const QString& code, double value, const QString& version) {
  const Scale* scale = ScaleOf(code, version);
  if (!scale || !std::isfinite(value)) return std::nullopt;
  const double count = RoundHalfEven((value - scale->offset) * scale->per / scale->times);
  // A signed value stops at its own ends; beyond them it would change its sign.
  const double lowest = scale->code == SignedQuarters ? -128 : 0;
  return static_cast<quint8>(static_cast<int>(std::clamp(count, lowest, lowest + 255)));
}

QString GetOrvaUnitText(const QString& code, const QString& version) {
  const Scale* scale = ScaleOf(code, version);
  return scale ? scale->unit : "";
}
