#include "platform/links/tcp_link.h"

namespace {

// The numbers by which technicians know these errors.
int NumberOf(QAbstractSocket::SocketError error) {
  switch (error) {
    case QAbstractSocket::ConnectionRefusedError:
      return Link::ConnectionRefused;
    case QAbstractSocket::SocketTimeoutError:
      return 10060;
    case QAbstractSocket::HostNotFoundError:
      return 11001;
    case QAbstractSocket::NetworkError:
      return 10051;
    default:
      return error;
  }
}

}  // namespace

TcpLink::TcpLink(const QString& host, int port) : host_(host), port_(port) {
  connect(&socket_, &QTcpSocket::connected, this, &Link::Opened);
  connect(&socket_, &QTcpSocket::errorOccurred, this, &TcpLink::OnError);
  // Queued, so that whoever handles the bytes may run the event loop and get the next ones.
  connect(
      &socket_, &QTcpSocket::readyRead, this, [this] { emit BytesArrived(socket_.readAll()); },
      Qt::QueuedConnection);
}

void TcpLink::Open() {
  socket_.connectToHost(host_, static_cast<quint16>(port_));
  socket_.setSocketOption(QAbstractSocket::LowDelayOption, 1);
}

// What waits to leave, such as the release of the bus, still does.
void TcpLink::Close() {
  if (socket_.state() == QAbstractSocket::ConnectedState) {
    socket_.disconnectFromHost();
    if (socket_.state() != QAbstractSocket::UnconnectedState) socket_.waitForDisconnected(500);
  }
  socket_.abort();
}

void TcpLink::Write(const QByteArray& bytes) {
  socket_.write(bytes);
  socket_.flush();
}

Link::State TcpLink::CurrentState() const {
  switch (socket_.state()) {
    case QAbstractSocket::ConnectedState:
      return State::Open;
    case QAbstractSocket::UnconnectedState:
      return State::Closed;
    default:
      return State::Opening;
  }
}

void TcpLink::OnError(QAbstractSocket::SocketError error) {
  if (error == QAbstractSocket::RemoteHostClosedError) {
    emit ClosedByPeer();
  } else {
    emit Failed(NumberOf(error), socket_.errorString());
  }
}
