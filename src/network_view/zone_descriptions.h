// What the user calls the units and zones of the connected network, and the file that keeps it: a line for
// each, such as  5,1,"Kitchen". A device shares its description with its zone 1.
#pragma once

#include <QList>
#include <QString>

#include "core/address.h"

// Reads them into ZoneDescriptions. A damaged line costs only itself; without a file all are empty.
void LoadZoneDescriptions();

// Writes ZoneDescriptions, and keeps what the file says of devices and zones that are absent now. False when
// that fails; the file is as it was then.
bool StoreZoneDescriptions();

// One place in ZoneDescriptions that the user can fill.
struct DescribedZone {
  int slot = 0;
  QString name;  // "CSZ 07", "ZON 01"; empty for a device that has no zones
};
QList<DescribedZone> DescribedZonesOf(Address unit);

bool HasNumberedZones(Address unit);

// What a line of the file can hold: a quote becomes an apostrophe, a control character a blank.
QString FitForDescription(QString text);
