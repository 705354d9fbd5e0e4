#include "bus_support.h"

#include "bus/frame_parser.h"

void TestLink::Open() {
  if (refusal.isEmpty()) {
    state = State::Open;
    emit Opened();
  } else {
    emit Failed(10061, refusal);
  }
}

void TestLink::Write(const QByteArray& bytes) {
  FrameParser parser;
  parser.Append(bytes);
  const auto frame = parser.Next();
  ASSERT_TRUE(frame && !parser.HasBytes()) << bytes.toHex(' ').toStdString();
  onFrame(*frame);
}

BusTest::BusTest() {
  UseLinkForTests([this](const ConnectionChoice&) {
    auto made = std::make_unique<TestLink>();
    made->refusal = refusal;
    made->onFrame = [this](const Frame& frame) {
      sent.append({Clock::Milliseconds(), frame});
      onFrame(frame);
    };
    link = made.get();
    return made;
  });
}

void BusTest::ConnectTo(const QString& units, ConnectionChoice choice) {
  PutFile("NetworkDatabase/Shop_Initial.dat", QString::number(units.split(',').size()) + "," + units + "\n");
  choice.networkName = "Shop";
  Connect(choice);
}

QStringList BusTest::TakeSent() {
  QStringList texts;
  for (const SentFrame& each : std::exchange(sent, {})) {
    const Frame& frame = each.frame;
    QString text = QStringLiteral("%1:%2/%3")
                       .arg(frame.receiver)
                       .arg(frame.group, 2, 16, QLatin1Char('0'))
                       .arg(frame.command, 2, 16, QLatin1Char('0'))
                       .toUpper();
    if (!frame.data.isEmpty()) text += ' ' + frame.data.toHex(' ').toUpper();
    texts.append(text);
  }
  return texts;
}
