#include "simulator/frame_reader.h"

#include "core/byte_tables.h"

QList<Frame> FrameReader::Read(const QByteArray& bytes) {
  constexpr int LeadIn = 2, ShortestLength = 6, DataStart = 7;
  rest_ += bytes;
  QList<Frame> frames;
  while (true) {
    const qsizetype start = rest_.indexOf("\xAA\x55");
    // The last byte may be the first half of the next lead-in.
    rest_.remove(0, start < 0 ? std::max<qsizetype>(0, rest_.size() - 1) : start);
    const int length = ByteAt(rest_, LeadIn);
    if (start < 0 || rest_.size() <= LeadIn || rest_.size() < LeadIn + length) return frames;
    const Frame frame{ByteAt(rest_, 3), ByteAt(rest_, 4), ByteAt(rest_, 5), ByteAt(rest_, 6),
                      rest_.mid(DataStart, length - ShortestLength)};
    const bool good = length >= ShortestLength && rest_.startsWith(frame.Bytes());
    if (good) frames.append(frame);
    damaged_ += !good;
    rest_.remove(0, good ? LeadIn + length : LeadIn);
  }
}
