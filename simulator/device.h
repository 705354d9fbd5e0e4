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

// Whoever writes parameters puts their sum, and 1 more, behind them.
inline bool ParametersAreSound(const QByteArray& written) {
  return written.size() > 1 &&
         static_cast<quint8>(written.back()) == static_cast<quint8>(CalcChecksum(written.chopped(1)) + 1);
}

class Device {
 public:
  virtual ~Device() = default;

  // Nothing when the device only obeys, or doesn't know the message.
  virtual std::optional<Message> Answer(const Message& message) = 0;
};
