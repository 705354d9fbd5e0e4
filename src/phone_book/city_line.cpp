#include "phone_book/city_line.h"

namespace {
constexpr int LongestCity = 30;
constexpr int LastPlaceOfZip = 60;  // it begins there at the latest
constexpr int LongestZip = 10;
}  // namespace

CityLine SplitCityLine(const QString& line) {
  qsizetype comma = line.left(LongestCity).indexOf(',');
  if (comma < 0) comma = LongestCity;
  const qsizetype stateBegin = comma + 2;
  qsizetype blank = line.left(LastPlaceOfZip).indexOf(' ', stateBegin);
  if (blank < 0) blank = LastPlaceOfZip;
  return {line.left(comma), line.mid(stateBegin, blank - stateBegin), line.mid(blank + 1, LongestZip)};
}

QString JoinCityLine(const CityLine& cityLine) {
  const QString stateAndZip = cityLine.state + ' ' + cityLine.zip;
  return cityLine.city.isEmpty() ? stateAndZip : cityLine.city + ", " + stateAndZip;
}
