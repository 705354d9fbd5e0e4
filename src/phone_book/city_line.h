// The last line of an address: city, state and zip, in one text or in three.
#pragma once

#include <QString>

struct CityLine {
  QString city, state, zip;
  bool operator==(const CityLine&) const = default;
};

CityLine SplitCityLine(const QString& line);
QString JoinCityLine(const CityLine& cityLine);
