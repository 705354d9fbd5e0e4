#include "phone_book/place.h"

namespace {
constexpr int LongestCity = 30;
constexpr int LastPlaceOfZip = 60;  // it begins there at the latest
constexpr int LongestZip = 10;
}  // namespace

Place SplitPlace(const QString& line) {
  qsizetype comma = line.left(LongestCity).indexOf(',');
  if (comma < 0) comma = LongestCity;
  const qsizetype stateBegin = comma + 2;
  qsizetype blank = line.left(LastPlaceOfZip).indexOf(' ', stateBegin);
  if (blank < 0) blank = LastPlaceOfZip;
  return {line.left(comma), line.mid(stateBegin, blank - stateBegin), line.mid(blank + 1, LongestZip)};
}

QString JoinPlace(const Place& place) {
  const QString stateAndZip = place.state + ' ' + place.zip;
  return place.city.isEmpty() ? stateAndZip : place.city + ", " + stateAndZip;
}
