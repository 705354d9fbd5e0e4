// One message on the bus, and its bytes on the line.
#pragma once

#include <QByteArray>

#include "core/address.h"

struct Frame {
  Address receiver = 0;
  int group = 0;
  int command = 0;
  Address sender = OwnAddress;
  QByteArray data = {};  // at most MaximumData bytes
  // Not on the line: the unit whose comfort sensor or zone link is meant.
  Address forUnit = 0;

  // The length byte counts itself, the four above, the data and the checksum.
  static constexpr int LengthWithoutData = 6;
  static constexpr int MaximumData = 255 - LengthWithoutData;

  // From the lead-in to the checksum.
  QByteArray Bytes() const;

  bool operator==(const Frame& other) const;  // the same on the line
};

// The sum of all bytes, modulo 256.
quint8 CalcChecksum(const QByteArray& bytes);
