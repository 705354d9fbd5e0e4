#include "bus/line/frame_parser.h"

#include "core/byte_tables.h"

namespace {

constexpr char LeadIn[] = "\xAA\x55";
constexpr int LeadInSize = 2;
constexpr int LongestAccepted = 201;  // data bytes; no device sends more

Frame FrameOf(const QByteArray& bytes) {
  Frame frame;
  frame.receiver = ByteAt(bytes, 3);
  frame.group = ByteAt(bytes, 4);
  frame.command = ByteAt(bytes, 5);
  frame.sender = ByteAt(bytes, 6);
  frame.data = bytes.mid(7, bytes.size() - 8);
  return frame;
}

bool ChecksumFits(const QByteArray& bytes) {
  const QByteArray body =
      QByteArray::fromRawData(bytes.constData() + LeadInSize, bytes.size() - LeadInSize - 1);
  return CalcChecksum(body) == static_cast<quint8>(bytes.back());
}

}  // namespace

void FrameParser::SkipToLeadIn() {
  const qsizetype start = bytes_.indexOf(LeadIn);
  if (start >= 0) {
    bytes_.remove(0, start);
  } else {
    bytes_ = bytes_.endsWith('\xAA') ? bytes_.right(1) : QByteArray();
  }
}

bool FrameParser::IsGoodFrameAt(qsizetype start) const {
  const int length = ByteAt(bytes_, start + LeadInSize);
  const bool isWhole = bytes_.size() >= start + LeadInSize + length;
  return isWhole && length >= Frame::LengthWithoutData &&
         ChecksumFits(bytes_.mid(start, LeadInSize + length));
}

void FrameParser::GiveUpUnfinished() {
  errors_ += HasBytes();
  Clear();
}

// Its rest can still come, until a good frame has come in its place.
bool FrameParser::IsFirstBrokenOff() const {
  for (qsizetype next = 0; (next = bytes_.indexOf(LeadIn, next + LeadInSize)) > 0;)
    if (IsGoodFrameAt(next)) return true;
  return false;
}

std::optional<Frame> FrameParser::Next() {
  for (SkipToLeadIn(); bytes_.size() > LeadInSize; SkipToLeadIn()) {
    const int length = ByteAt(bytes_, LeadInSize);
    if (bytes_.size() < LeadInSize + length && !IsFirstBrokenOff()) return std::nullopt;
    if (IsGoodFrameAt(0)) {
      const QByteArray frame = bytes_.left(LeadInSize + length);
      bytes_.remove(0, frame.size());
      if (length - Frame::LengthWithoutData <= LongestAccepted) return FrameOf(frame);
    } else {
      ++errors_;
      bytes_.remove(0, LeadInSize);  // its length may be what is wrong, and cover good frames
    }
  }
  return std::nullopt;
}
