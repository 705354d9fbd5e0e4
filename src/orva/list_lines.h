// What is said of each parameter of a block, in the list and in the reports. A line is always made from the
// byte, and nothing is ever read back from it.
#pragma once

#include "orva/values/orva_tables.h"
#include "orva/working_set.h"

struct OrvaListLine {
  OrvaNumber place;
  QString number;
  QString value;
  QString unit;
  QString name;

  QString Text() const { return number + '\t' + value + '\t' + unit + '\t' + name; }
};

// A line for each row that the table uses. None while the block is missing.
QList<OrvaListLine> OrvaListLines(const WorkingSet& set, int block, const QString& temperatureUnit);
