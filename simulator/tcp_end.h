// The far end of a TCP connection, on this machine only. It takes one tool at a time, and the next one when
// that has left.
#pragma once

#include <QPointer>
#include <QTcpServer>
#include <QTcpSocket>

#include "platform/links/link.h"

class TcpEnd : public Link {
  Q_OBJECT

 public:
  explicit TcpEnd(quint16 port);  // 0: any free one
  ~TcpEnd() override;

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override;
  quint16 Port() const { return server_.serverPort(); }

 private:
  void TakeTool();

  const quint16 wantedPort_;
  QTcpServer server_;
  QPointer<QTcpSocket> tool_;
};
