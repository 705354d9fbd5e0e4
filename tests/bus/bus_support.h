// A line on which the test itself is the bus: it sees each frame of the program with its time, and says what
// it likes.
#pragma once

#include "bus/bus_events.h"
#include "bus/line/connect.h"
#include "bus/messages.h"
#include "tests/support/support.h"

#include <map>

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

  // To a network whose list names these units, such as "5,9".
  void ConnectTo(const QString& listed, ConnectionChoice choice = {});
  // The same with the search over. The bus had no master.
  void ConnectEstablished(const QString& listed = "5");

  void Say(const Frame& frame) { Bring(frame.Bytes()); }
  void Bring(const QByteArray& bytes) { emit link->BytesArrived(bytes); }

  // What was sent since the last call, each as receiver:group/command and data, such as "5:06/C0".
  QStringList TakeSent();

  QPointer<TestLink> link;  // the one that was opened last
  QString refusal;          // for the next one
  QList<SentFrame> sent;

  // The frame is answered after 20 ms; nothing stays silent. As it is, it answers for the units below.
  std::function<std::optional<Frame>(const Frame&)> answer;

  struct Unit {
    quint8 type = 0x30;
    QByteArray version = "4.00";
    quint8 zoneConfig = 0;
    quint8 mode = 0;
    QByteArray boards = QByteArray(1, 0x30);  // codes
  };
  std::map<Address, Unit> units;

 private:
  std::optional<Frame> AnswerOfUnit(const Frame& question) const;
};

inline Frame Announcement(Address master) { return {AnnouncementReceiver, 0x02, 0x90, master}; }
inline Frame Grant(Address master) { return {OwnAddress, 0x02, 0x62, master}; }
inline Frame Answer(Address sender, int group, int command, const QByteArray& data = {}) {
  return {OwnAddress, group, command, sender, data};
}
