#include "tests/bus/bus_support.h"

#include "bus/line/frame_parser.h"
#include "core/shared_state.h"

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
      const std::optional<Frame> said = answer(frame);
      if (said)
        Clock::After(20, [this, said] {
          if (link) Say(*said);
        });
    };
    link = made.get();
    return made;
  });
  answer = [this](const Frame& question) { return AnswerOfUnit(question); };
}

std::optional<Frame> BusTest::AnswerOfUnit(const Frame& question) const {
  const auto found = units.find(question.receiver);
  if (found == units.end()) return std::nullopt;
  const Unit& unit = found->second;
  QByteArray status(72, 0);
  status[27] = static_cast<char>(unit.mode);
  status[59] = static_cast<char>(unit.zoneConfig);
  switch (question.group << 8 | question.command) {
    case 0x0290:
      return Answer(question.receiver, 0x00, unit.type);
    case 0x06C0:
      return Answer(question.receiver, 0x06, 0x40, unit.version);
    case 0x0291:
      return Answer(question.receiver, 0x02, 0x66, unit.boards + '\0');
    case 0x0680:
      return Answer(question.receiver, 0x06, 0x00, status.left(30));
    case 0x0686:
      return Answer(question.receiver, 0x06, 0x05, status);
  }
  return std::nullopt;
}

void BusTest::ConnectTo(const QString& listed, ConnectionChoice choice) {
  PutFile("NetworkDatabase/Shop_Initial.dat",
          QString::number(listed.split(',').size()) + "," + listed + "\n");
  choice.networkName = "Shop";
  Connect(choice);
}

void BusTest::ConnectEstablished(const QString& polled) {
  for (const QString& unit : polled.split(',')) units.try_emplace(unit.toInt());
  ConnectTo(polled);
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60000));
  Elapse(5000);
  TakeSent();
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
