// The line through a network Ethernet converter.
#pragma once

#include <QTcpSocket>

#include "platform/links/link.h"

class TcpLink : public Link {
  Q_OBJECT

 public:
  TcpLink(const QString& host, int port);

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override;

 private:
  void OnError(QAbstractSocket::SocketError error);

  QString host_;
  int port_;
  QTcpSocket socket_;
};
