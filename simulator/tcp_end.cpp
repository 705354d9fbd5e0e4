#include "simulator/tcp_end.h"

TcpEnd::TcpEnd(quint16 port) : wantedPort_(port) {
  connect(&server_, &QTcpServer::newConnection, this, &TcpEnd::TakeTool);
}

TcpEnd::~TcpEnd() {
  if (tool_) tool_->disconnect(this);
}

void TcpEnd::Open() {
  if (!server_.listen(QHostAddress::LocalHost, wantedPort_))
    emit Failed(server_.serverError(), server_.errorString());
}

void TcpEnd::TakeTool() {
  QTcpSocket* socket = server_.nextPendingConnection();
  if (tool_) {
    socket->abort();
    socket->deleteLater();
    return;
  }
  tool_ = socket;
  connect(socket, &QTcpSocket::readyRead, this, [this, socket] { emit BytesArrived(socket->readAll()); });
  connect(socket, &QTcpSocket::disconnected, this, [this, socket] {
    tool_.clear();
    socket->deleteLater();
    emit ClosedByPeer();
  });
  emit Opened();
}

void TcpEnd::Close() {
  server_.close();
  if (tool_) tool_->disconnectFromHost();
}

void TcpEnd::Write(const QByteArray& bytes) {
  if (tool_) tool_->write(bytes);
}

Link::State TcpEnd::CurrentState() const {
  return tool_ ? State::Open : server_.isListening() ? State::Opening : State::Closed;
}
