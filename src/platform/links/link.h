// The line to the bus: a serial port, a modem or a TCP connection behind one interface.
#pragma once

#include <QByteArray>
#include <QObject>

class Link : public QObject {
  Q_OBJECT

 public:
  enum class State { Closed, Opening, Open };
  static constexpr int ConnectionRefused = 10061;  // of Failed, as technicians know it

  virtual void Open() = 0;  // the outcome comes as Opened or Failed
  virtual void Close() = 0;
  virtual void Write(const QByteArray& bytes) = 0;
  virtual void Flush() {}  // drops what has arrived or waits to leave
  virtual State CurrentState() const = 0;
  virtual QString StatusText() const { return {}; }  // of the last attempt to open, such as "Busy"

  bool IsOpen() const { return CurrentState() != State::Closed; }

 signals:
  void Opened();
  void BytesArrived(const QByteArray& bytes);  // from the event loop, never while bytes are being read
  void ClosedByPeer();
  void Failed(int number, const QString& description);
};
