// The line over a telephone modem, which is told by AT commands whom to call.
#pragma once

#include "platform/links/serial_link.h"
#include "platform/timer.h"

// The modems of this PC: keys "Modems/<name>" of the settings, each with the device that it hangs on.
QStringList GetModemNames();
QString ModemDeviceOf(const QString& name);

class ModemLink : public SerialLink {
  Q_OBJECT

 public:
  ModemLink(const QString& device, const QString& number);

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override;

 protected:
  void OnBytes(const QByteArray& bytes) override;

 private:
  void OnLine(const QByteArray& line);
  void GiveUp(const QString& status);

  QString number_;
  QByteArray answer_;  // of the modem, until the call is through
  bool connected_ = false;
  Timer patience_;
};
