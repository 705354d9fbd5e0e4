// Whether the logs of a run have room, and how that is said.
#pragma once

#include <QString>
#include <optional>

struct DiskSpace {
  qint64 total = 0, free = 0;
};
std::optional<DiskSpace> FindDiskSpace(const QString& folder);

qint64 EstimatedSize(qint64 samples, qsizetype entries);
inline bool Fits(qint64 estimate, const DiskSpace& disk) { return disk.free > estimate; }

// Three lines. An estimate that doesn't fit stands as a number of bytes.
QString SizeLines(qint64 estimate, const DiskSpace& disk);
