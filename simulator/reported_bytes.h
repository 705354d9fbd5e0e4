// The bytes that a device reports of itself, written through the very rows with which the tool reads them.
#pragma once

#include <QByteArray>

#include "core/board_accessors.h"
#include "core/status_accessors.h"
#include "core/zone_tables.h"

class ReportedBytes {
 public:
  explicit ReportedBytes(int size) : bytes_(size, '\0') {}

  void Set(const StatusBit& row, bool on = true);
  void Set(const StatusByte& row, int value) { Put(row.byte, value); }
  void Set(const StatusValue& row, double value);
  void Set(const ZoneByte& row, int value) { Put(row.byte, value); }
  void Set(const ZoneBit& row, bool on) { Set(StatusBit{row.byte, row.mask}, on); }
  void Set(const ZoneValue& row, double value);
  void Set(const BoardBit& row, bool on);
  void Set(const BoardValue& row, double value);

  bool Is(const StatusBit& row) const { return (At(row.byte) & row.mask) == row.wanted; }
  int At(int byte) const { return static_cast<quint8>(bytes_[byte]); }
  void Put(int byte, int value) { bytes_[byte] = static_cast<char>(value); }
  const QByteArray& Bytes() const { return bytes_; }

 private:
  QByteArray bytes_;
};
