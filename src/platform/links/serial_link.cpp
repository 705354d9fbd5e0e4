#include "platform/links/serial_link.h"

namespace {

QString ReasonOf(const QSerialPort& port) {
  switch (port.error()) {
    case QSerialPort::DeviceNotFoundError:
      return "Port not found";
    case QSerialPort::PermissionError:
      return "The port is used by another program, or you have no right to use it.";
    default:
      return port.errorString();
  }
}

}  // namespace

SerialLink::SerialLink(const QString& device) {
  port_.setPortName(device);
  port_.setBaudRate(QSerialPort::Baud9600);
  port_.setParity(QSerialPort::NoParity);
  port_.setDataBits(QSerialPort::Data8);
  port_.setStopBits(QSerialPort::OneStop);
  connect(&port_, &QSerialPort::errorOccurred, this, &SerialLink::OnError);
  connect(&hangUp_, &QSocketNotifier::activated, this, &SerialLink::OnGone);
  // Queued, so that whoever handles the bytes may run the event loop and get the next ones.
  connect(
      &port_, &QSerialPort::readyRead, this, [this] { OnBytes(port_.readAll()); }, Qt::QueuedConnection);
}

bool SerialLink::OpenPort() {
  if (port_.portName().isEmpty()) {
    status_ = "Port not found";
    return false;
  }
  if (!port_.open(QIODevice::ReadWrite)) {
    status_ = ReasonOf(port_);
    return false;
  }
#ifdef Q_OS_UNIX
  hangUp_.setSocket(port_.handle());
  hangUp_.setEnabled(true);
#endif
  return true;
}

void SerialLink::Open() {
  if (OpenPort()) {
    emit Opened();
  } else {
    emit Failed(port_.error(), status_);
  }
}

void SerialLink::Close() {
  if (!port_.isOpen()) return;
  port_.waitForBytesWritten(100);
  hangUp_.setEnabled(false);
  port_.close();
}

void SerialLink::Write(const QByteArray& bytes) {
  port_.write(bytes);
  if (port_.isOpen()) port_.flush();
}

void SerialLink::Flush() {
  if (port_.isOpen()) port_.clear();
}

Link::State SerialLink::CurrentState() const { return port_.isOpen() ? State::Open : State::Closed; }

void SerialLink::OnError(QSerialPort::SerialPortError error) {
  if (error == QSerialPort::ResourceError || error == QSerialPort::ReadError ||
      error == QSerialPort::WriteError)
    OnGone();
}

// A converter that was pulled out. Left open, the port would report the same error without an end.
void SerialLink::OnGone() {
  if (!port_.isOpen()) return;
  hangUp_.setEnabled(false);
  port_.close();
  emit ClosedByPeer();
}
