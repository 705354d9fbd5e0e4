// The ends through which the simulated network is reached, and the faults that it can play.
#include <QSerialPort>

#include "simulator/tcp_end.h"
#include "simulator/terminal_end.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

using SimulatorLineTest = ToolTest;

namespace {

const QByteArray AskUnit5 = Frame{5, GroupBusControl, BusControl::AskIdentity, OwnAddress, {}}.Bytes();
const QByteArray Unit5 = QByteArray::fromHex("aa5506a1003d05e9");

// Puts the network behind one end and sends a question into the other.
void ExpectAnswer(Link& end, QIODevice& tool) {
  SimulatedNetwork network("5 TGx 5.01");
  QObject::connect(&end, &Link::BytesArrived, &network, &SimulatedNetwork::Hear);
  QObject::connect(&network, &SimulatedNetwork::Said, &end, &Link::Write);
  tool.write(AskUnit5);
  QByteArray answer;
  for (int i = 0; i < 200 && answer.size() < Unit5.size(); ++i) {
    tool.waitForBytesWritten(1);
    Elapse(10);
    tool.waitForReadyRead(5);
    answer += tool.readAll();
  }
  EXPECT_EQ(answer.toHex(), Unit5.toHex());
}

}  // namespace

TEST_F(SimulatorLineTest, ALinkCanBeSilentDamagedJoinedAndLost) {
  SimulatedNetwork network("5 TGx 5.01");
  SimulatedLink link(network);
  QList<QByteArray> arrived;
  QObject::connect(&link, &Link::BytesArrived, [&](const QByteArray& bytes) { arrived.append(bytes); });
  bool lost = false;
  QObject::connect(&link, &Link::ClosedByPeer, [&] { lost = true; });
  const auto ask = [&] {
    link.Write(AskUnit5);
    EXPECT_TRUE(arrived.isEmpty()) << "never from within a write";
    Elapse(50);
    return std::exchange(arrived, {});
  };
  EXPECT_EQ(ask(), QList<QByteArray>()) << "it isn't open yet";
  link.Open();
  Elapse(50);
  EXPECT_EQ(ask(), QList{Unit5});
  network.faults.swallowed = 1;
  EXPECT_EQ(ask(), QList<QByteArray>());
  network.faults.damaged = 1;
  EXPECT_NE(ask(), QList{Unit5});
  network.faults.joined = 1;
  EXPECT_EQ(ask(), QList<QByteArray>());
  EXPECT_EQ(ask(), QList{Unit5 + Unit5});
  network.Unplug(5);
  EXPECT_EQ(ask(), QList<QByteArray>());
  EXPECT_EQ(network.HeardBy(5).size(), 6);
  network.HangUp();
  EXPECT_TRUE(lost);
  EXPECT_FALSE(link.IsOpen());
}

TEST_F(SimulatorLineTest, AMasterAnnouncesItselfAndLendsTheBus) {
  SimulatedNetwork network("176 Master 1.02\n97 CS 1.05");
  SimulatedLink link(network);
  QByteArray said;
  QObject::connect(&link, &Link::BytesArrived, [&](const QByteArray& bytes) { said += bytes; });
  link.Open();
  Elapse(1900);
  EXPECT_EQ(std::exchange(said, {}).toHex(), "aa5506df0290b027");
  link.Write(Frame{176, GroupBusControl, BusControl::RequestBus, OwnAddress, {}}.Bytes());
  Elapse(50);
  EXPECT_EQ(std::exchange(said, {}).toHex(), "aa5506a10262b0bb");
  link.Write(
      Frame{176, GroupNetworkService, NetworkService::AskZonePresence, OwnAddress, QByteArray(1, 5)}.Bytes());
  Elapse(50);
  EXPECT_EQ(said.mid(7, 3).toHex(), "050100") << "unit 5 was asked for; zone 1 is there, zone 2 isn't";
}

TEST_F(SimulatorLineTest, ItAnswersOverTcp) {
  TcpEnd end(0);
  end.Open();
  QTcpSocket tool;
  tool.connectToHost(QHostAddress::LocalHost, end.Port());
  ASSERT_TRUE(tool.waitForConnected());
  ExpectAnswer(end, tool);
}

TEST_F(SimulatorLineTest, ItAnswersOnAPseudoTerminal) {
  TerminalEnd end;
  end.Open();
  QSerialPort tool(end.ToolsDevice());
  ASSERT_TRUE(tool.open(QIODevice::ReadWrite)) << tool.errorString().toStdString();
  ExpectAnswer(end, tool);
  tool.close();
  Elapse(100);
  EXPECT_EQ(end.CurrentState(), Link::State::Opening) << "it waits for the next tool";
}
