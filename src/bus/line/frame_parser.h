// Finds the frames in what the line brings, however the bytes are cut into pieces.
#pragma once

#include <optional>

#include "bus/line/frame.h"

class FrameParser {
 public:
  void Append(const QByteArray& bytes) { bytes_ += bytes; }
  void GiveUpUnfinished();

  // Takes out the next whole frame with a good checksum. What stands behind it waits for the next call.
  std::optional<Frame> Next();

  bool HasBytes() const { return !bytes_.isEmpty(); }
  qint64 Errors() const { return errors_; }  // frames dropped as damaged, since the program started
  void Clear() { bytes_.clear(); }

 private:
  void SkipToLeadIn();
  bool IsGoodFrameAt(qsizetype start) const;
  bool IsFirstBrokenOff() const;

  QByteArray bytes_;
  qint64 errors_ = 0;
};
