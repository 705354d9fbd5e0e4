#include "bus/line/frame.h"

#include <numeric>
#include <tuple>

quint8 CalcChecksum(const QByteArray& bytes) {
  return std::accumulate(bytes.begin(), bytes.end(), quint8{0}, [](quint8 sum, char byte) {
    return static_cast<quint8>(sum + static_cast<quint8>(byte));
  });
}

bool Frame::operator==(const Frame& other) const {
  return std::tie(receiver, group, command, sender, data) ==
         std::tie(other.receiver, other.group, other.command, other.sender, other.data);
}

QByteArray Frame::Bytes() const {
  QByteArray body;
  const int length = static_cast<int>(data.size()) + LengthWithoutData;
  body.reserve(length);
  for (const int value : {length, receiver, group, command, sender}) {
    body += static_cast<char>(value);
  }
  body += data;
  return QByteArray("\xAA\x55", 2) + body + static_cast<char>(CalcChecksum(body));
}
