// The files that are kept for a network under its name. The names are for FileToRead and FileToWrite.
#pragma once

#include <QString>

QString PollListFile(const QString& network);         // the addresses to poll; no network: the common list
QString ZoneDescriptionFile(const QString& network);  // what the user calls its units and zones
