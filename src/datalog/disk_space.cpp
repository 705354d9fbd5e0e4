#include "datalog/disk_space.h"

#include <filesystem>

#include "core/text_helpers.h"

namespace {

constexpr int BytesOfSample = 110;

QString SizeText(qint64 bytes) {
  constexpr const char* Units[] = {"B", "KB", "MB", "GB", "TB"};
  double size = bytes;
  size_t unit = 0;
  for (; size >= 1024 && unit + 1 < std::size(Units); ++unit) size /= 1024;
  return FormatNumber(size, "##0.00") + Units[unit];
}

}  // namespace

// Not by QStorageInfo: it finds no disk that the table of mounts lacks, as in a chroot.
std::optional<DiskSpace> FindDiskSpace(const QString& folder) {
  std::error_code failure;
  const std::filesystem::space_info disk = std::filesystem::space(folder.toStdU16String(), failure);
  if (failure || disk.capacity == 0) return std::nullopt;
  return DiskSpace{static_cast<qint64>(disk.capacity), static_cast<qint64>(disk.available)};
}

qint64 EstimatedSize(qint64 samples, qsizetype entries) { return samples * entries * BytesOfSample; }

QString SizeLines(qint64 estimate, const DiskSpace& disk) {
  return QString("Est. log file size: %1\nTotal disk space: %2\nFree disk space: %3")
      .arg(Fits(estimate, disk) ? SizeText(estimate) : QString::number(estimate), SizeText(disk.total),
           SizeText(disk.free));
}
