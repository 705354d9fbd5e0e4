// The text of a parameter file: when it was saved, of what kind of device, and a line for each byte.
#pragma once

#include <QDateTime>

#include "orva/working_set.h"

// Of a complete set.
QString OrvaFileText(const WorkingSet& set, const QDateTime& savedAt);
// Of a complete set of an R5-7 controller (software 5.xx), as an R5-8 (6.xx) wants it.
QString ConvertedOrvaFileText(WorkingSet set, const QDateTime& savedAt);

struct OrvaFileReading {
  enum Verdict { Good, OtherKind, OtherFamily, OtherVersion, Damaged };
  Verdict verdict = Good;
  QString detail = {};  // the other family's code, or what is damaged
  WorkingSet set = {};  // of a good file only
};

enum class FileConversion { None, ToR58 };  // a file that is converted may be of any version

// The file's bytes as those of the shown device: all of them, or none.
OrvaFileReading ReadOrvaFile(const QString& text, const WorkingSet& shown,
                             FileConversion conversion = FileConversion::None);

QString OrvaKindText(OrvaDevice::Kind kind);     // "VRX", "NTC", "CS", "ZL"
QString OrvaTypeText(const OrvaDevice& device);  // the same, but "CSZ" for a sensor that runs zoning
