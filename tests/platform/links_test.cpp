// The real lines: a socket, a serial port and a modem, each with a far end on this machine. They run on the
// real clock.
#include <fcntl.h>
#include <termios.h>
#include <unistd.h>

#include <QTcpServer>
#include <QTcpSocket>

#include "platform/links/modem_link.h"
#include "platform/links/tcp_link.h"
#include "simulator/terminal_end.h"
#include "tests/support/support.h"

namespace {

constexpr int Patience = 5000;

// What a link has told.
struct Listener {
  explicit Listener(Link& link) {
    QObject::connect(&link, &Link::Opened, [this] { opened = true; });
    QObject::connect(&link, &Link::ClosedByPeer, [this] { closedByPeer = true; });
    QObject::connect(&link, &Link::Failed, [this](int number, const QString&) { failure = number; });
    QObject::connect(&link, &Link::BytesArrived, [this](const QByteArray& bytes) { received += bytes; });
  }
  bool opened = false, closedByPeer = false;
  std::optional<int> failure;
  QByteArray received;
};

}  // namespace

TEST(TcpLink, BringsBytesBothWaysAndTellsWhenThePeerLeaves) {
  QTcpServer converter;
  ASSERT_TRUE(converter.listen(QHostAddress::LocalHost));
  TcpLink link("127.0.0.1", converter.serverPort());
  Listener heard(link);
  link.Open();
  ASSERT_TRUE(WaitUntil([&] { return heard.opened && converter.hasPendingConnections(); }, Patience));
  QTcpSocket* peer = converter.nextPendingConnection();
  link.Write("question");
  EXPECT_TRUE(WaitUntil([&] { return peer->bytesAvailable() == 8; }, Patience));
  peer->write("answer");
  EXPECT_TRUE(WaitUntil([&] { return heard.received == "answer"; }, Patience));
  peer->close();
  EXPECT_TRUE(WaitUntil([&] { return heard.closedByPeer; }, Patience));
  EXPECT_FALSE(link.IsOpen());
  EXPECT_FALSE(heard.failure);
}

TEST(TcpLink, NumbersItsErrorsAsTechniciansKnowThem) {
  QTcpServer nobody;
  ASSERT_TRUE(nobody.listen(QHostAddress::LocalHost));
  const quint16 port = nobody.serverPort();
  nobody.close();
  TcpLink link("127.0.0.1", port);
  Listener heard(link);
  link.Open();
  EXPECT_TRUE(WaitUntil([&] { return heard.failure == 10061; }, Patience));
}

class TerminalTest : public ::testing::Test {
 protected:
  void SetUp() override {
    far.Open();
    QObject::connect(&far, &Link::BytesArrived, [this](const QByteArray& bytes) {
      received += bytes;
      if (received.endsWith('\r')) far.Write(modemAnswer);
    });
  }

  TerminalEnd far;
  QByteArray received, modemAnswer;
};

TEST_F(TerminalTest, ASerialPortBringsEveryByteAsItIs) {
  SerialLink link(far.ToolsDevice());
  Listener heard(link);
  link.Open();
  ASSERT_TRUE(heard.opened) << link.StatusText().toStdString();
  ASSERT_TRUE(WaitUntil([&] { return far.CurrentState() == Link::State::Open; }, Patience));
  QByteArray all;
  for (int byte = 0; byte < 256; ++byte) all += static_cast<char>(byte);
  link.Write(all);
  EXPECT_TRUE(WaitUntil([&] { return received == all; }, Patience));
  far.Write(all);
  EXPECT_TRUE(WaitUntil([&] { return heard.received == all; }, Patience));
  link.Close();
  EXPECT_FALSE(link.IsOpen());
}

TEST_F(TerminalTest, TheLineRunsAt9600BaudWithOneStopBit) {
  const int terminal = open(qPrintable(far.ToolsDevice()), O_RDONLY | O_NOCTTY);  // the link locks it
  SerialLink link(far.ToolsDevice());
  link.Open();
  termios settings = {};
  ASSERT_EQ(tcgetattr(terminal, &settings), 0);
  EXPECT_EQ(cfgetospeed(&settings), speed_t{B9600});
  EXPECT_FALSE(settings.c_cflag & CSTOPB);
  close(terminal);
}

TEST_F(TerminalTest, APortThatIsPulledOutIsNoLongerOpen) {
  SerialLink link(far.ToolsDevice());
  Listener heard(link);
  link.Open();
  ASSERT_TRUE(WaitUntil([&] { return far.CurrentState() == Link::State::Open; }, Patience));
  far.Close();
  EXPECT_TRUE(WaitUntil([&] { return heard.closedByPeer; }, Patience));
  EXPECT_FALSE(link.IsOpen());
}

TEST_F(TerminalTest, APortThatIsntThereSaysWhy) {
  SerialLink link("/dev/ttyNowhere");
  Listener heard(link);
  link.Open();
  EXPECT_TRUE(heard.failure);
  EXPECT_EQ(link.StatusText(), "Port not found");
}

TEST_F(TerminalTest, AModemTellsWhyNobodyCanBeReached) {
  modemAnswer = "ATDT9, 555-0199\r\r\nBUSY\r\n";
  ModemLink link(far.ToolsDevice(), "9, 555-0199\rATZ");
  Listener heard(link);
  link.Open();
  ASSERT_TRUE(WaitUntil([&] { return heard.failure.has_value(); }, Patience));
  EXPECT_EQ(received, QByteArray("ATDT9, 555-0199AT\r")) << "one command, whatever the number holds";
  EXPECT_EQ(link.StatusText(), "Busy");
  EXPECT_FALSE(link.IsOpen());
}

TEST_F(TerminalTest, AModemIsALineOnceTheCallIsThrough) {
  modemAnswer = "\r\nCONNECT 9600\r\n\xAA\x55";
  ModemLink link(far.ToolsDevice(), "5550199");
  Listener heard(link);
  link.Open();
  EXPECT_EQ(link.CurrentState(), Link::State::Opening);
  ASSERT_TRUE(WaitUntil([&] { return heard.opened; }, Patience));
  EXPECT_EQ(heard.received, "\xAA\x55");
  far.Write("\x06\r\nNO CARRIER\r\n");
  EXPECT_TRUE(WaitUntil([&] { return heard.closedByPeer; }, Patience));
}
