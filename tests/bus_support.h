// A line on which the test itself is the bus: it sees each frame of the program with its time, and says what it
// likes.
#pragma once

#include "bus/bus_events.h"
#include "bus/connect.h"
#include "bus/messages.h"
#include "support.h"

class TestLink : public Link {
 public:
  void Open() override;
  void Close() override { state = State::Closed; }
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override { return state; }
  QString StatusText() const override { return refusal; }

  State state = State::Closed;
  QString refusal;  // when set, the link can't be opened
  std::function<void(const Frame&)> onFrame = [](const Frame&) {};
};

struct SentFrame {
  qint64 time;
  Frame frame;
};

class BusTest : public ToolTest {
 protected:
  BusTest();

  static ConnectionChoice Network(const QString& units, ConnectionChoice::Road road = {});  // "5,9"
  void Say(const Frame& frame) { Bring(frame.Bytes()); }
  void Bring(const QByteArray& bytes) { emit link->BytesArrived(bytes); }

  // The program has found its devices, and other masters are listened to.
  void ConnectEstablished();

  // What was sent since the last call, each as receiver:group/command and data, such as "5:06/C0".
  QStringList TakeSent();

  QPointer<TestLink> link;  // the one that was opened last
  QString refusal;          // for the next one
  QList<SentFrame> sent;
  std::function<void(const Frame&)> onFrame = [](const Frame&) {};
};

inline Frame Announcement(Address master) { return {AnnouncementReceiver, 0x02, 0x90, master}; }
inline Frame Grant(Address master) { return {OwnAddress, 0x02, 0x62, master}; }
inline Frame Answer(Address sender, int group, int command, const QByteArray& data = {}) {
  return {OwnAddress, group, command, sender, data};
}
