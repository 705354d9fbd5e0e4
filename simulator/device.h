// Anything on the bus that answers questions and obeys commands.
#pragma once

#include <QByteArray>
#include <optional>

#include "bus/messages.h"
#include "core/address.h"

struct Message {
  int group = 0;
  int command = 0;
  QByteArray data;
};

// Puts the data over the first bytes and never beyond the last one.
inline void Overwrite(QByteArray& bytes, const QByteArray& data) {
  bytes.replace(0, data.size(), data.left(bytes.size()));
}

// Behind parameters stands their sum, and 1 more: when they are written, and in a block that is read.
inline QByteArray WithSum(const QByteArray& parameters) {
  return parameters + static_cast<char>(CalcChecksum(parameters) + 1);
}
inline bool ParametersAreSound(const QByteArray& written) {
  return written.size() > 1 && written == WithSum(written.chopped(1));
}

class Device {
 public:
  virtual ~Device() = default;

  // Nothing when the device only obeys, or doesn't know the message.
  virtual std::optional<Message> Answer(const Message& message) = 0;
};
