// The last line of an address: city, state and zip, in one text or in three.
#pragma once

#include <QString>

struct Place {
  QString city, state, zip;
  bool operator==(const Place&) const = default;
};

Place SplitPlace(const QString& line);
QString JoinPlace(const Place& place);
