// The rows of orva_tables/ as they are written; its README explains them.
#pragma once

#include <QList>
#include <QMap>
#include <QStringList>

#include "core/versions.h"

struct Scale {
  QString code;    // for rooftop controllers from 5.00
  QString letter;  // for all other devices
  double factor1 = 0;
  double factor2 = 0;
  double min = 0;
  double max = 0;
  QString units;
};

struct SourceRow {
  QString place;  // file and line, for a complaint
  QString block;  // "5", "A1" or "ZL"
  int number = 0;
  VersionRange versions;
  Scale scale;
  bool scaleAssumed = false;
  double min = 0;
  double standard = 0;  // the default
  double max = 0;
  QString name;
  QString description;
  QStringList options;  // "0: Off"
};

class TableSource {
 public:
  // The scales come first.
  void ReadScales(const QString& fileName, const QString& text);
  void ReadRows(const QString& fileName, const QString& text);

  QMap<QString, Scale> scales;
  QList<SourceRow> rows;
  QStringList complaints;  // about lines that can't be read

 private:
  struct Entry;
  QList<Entry> Entries(const QString& fileName, const QString& text);
  double Number(const Entry& entry, int column);
  void AddRows(const Entry& entry);
};
