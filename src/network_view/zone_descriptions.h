// What the user calls the units and zones of the connected network, and the file that keeps it: a line for
// each, such as  5,1,"Kitchen". A device shares its description with its zone 1.
#pragma once

#include <QList>
#include <QString>

#include "core/address.h"

// Reads them into ZoneDescriptions. A damaged line costs only itself; without a file all are empty.
void LoadZoneDescriptions();

// Writes what the user has changed in ZoneDescriptions. For the rest the file counts, also for devices and
// zones that are absent now. False when the user has been told why it wasn't written; the file is as it was.
bool StoreZoneDescriptions();

// The network has got another name, and perhaps with it a file: that and what was typed so far come together.
void JoinZoneDescriptions();

// One place in ZoneDescriptions that the user can fill.
struct DescribedZone {
  int slot = 0;
  QString name;  // "CSZ 07", "ZON 01"; empty for a device that has no zones
};
QList<DescribedZone> DescribedZonesOf(Address unit);

bool HasZonesToDescribe(Address unit);  // numbered ones, and not only the unit itself

// What a line of the file can hold: a quote becomes an apostrophe, a control character a blank.
QString FitForDescription(QString text);
