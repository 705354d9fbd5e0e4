// The files of ORVADatabase/: which there are, and what the source puts into each.
#pragma once

#include "core/versions.h"
#include "table_source.h"

enum class DeviceKind { Rooftop, Thermostat, ComfortSensor, ZoneLink };

struct TableFile {
  QString name;  // "ORVA_Block5_v4_1.dat"
  DeviceKind kind;
  QString block;    // as the source calls it
  QString version;  // the first of its group

  bool OfController() const { return kind == DeviceKind::Rooftop || kind == DeviceKind::Thermostat; }
  bool GoesByCode() const {
    return kind == DeviceKind::Rooftop && IsFrom(version, FirstWith::ConversionCodes);
  }
  QString CodeOf(const Scale& scale) const { return GoesByCode() ? scale.code : scale.letter; }
  bool Takes(const SourceRow& row) const { return row.block == block && row.versions.Holds(version); }
};

inline constexpr int ParametersInBlock = 27;

const QList<TableFile>& TableFiles();

// A record for each byte, without gaps.
QString TableText(const TableFile& file, const TableSource& source);
