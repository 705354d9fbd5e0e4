// The line over a serial port or a USB converter.
#pragma once

#include <QSerialPort>
#include <QSocketNotifier>

#include "platform/links/link.h"

class SerialLink : public Link {
  Q_OBJECT

 public:
  explicit SerialLink(const QString& device);  // as the system names it

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  void Flush() override;
  State CurrentState() const override;
  QString StatusText() const override { return status_; }

 protected:
  bool OpenPort();  // false when the port can't be used; the status text says why
  virtual void OnBytes(const QByteArray& bytes) { emit BytesArrived(bytes); }

  QString status_;

 private:
  void OnError(QSerialPort::SerialPortError error);
  void OnGone();

  QSerialPort port_;
  QSocketNotifier hangUp_{QSocketNotifier::Exception};  // Qt 6.8 itself notices only at the next write
};
