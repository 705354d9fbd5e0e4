// Finds the frames in what the tool sends.
#pragma once

#include <QList>

#include "bus/frame.h"

class FrameReader {
 public:
  QList<Frame> Read(const QByteArray& bytes);  // the frames that are whole now
  int DamagedCount() const { return damaged_; }

 private:
  QByteArray rest_;
  int damaged_ = 0;
};
