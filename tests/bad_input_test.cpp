// Whatever arrives on the line: noise, damaged frames, and sound frames that say anything at all. The target
// "fuzz" runs this with millions of frames; build it with the build type "Sanitize".
#include <QRandomGenerator>

#include "bus/frame_parser.h"
#include "bus/send.h"
#include "core/unit_tables.h"
#include "router_support.h"

namespace {

class BadInput : public RouterTest {
 protected:
  int Random(int below) { return static_cast<int>(random.bounded(below)); }
  int Byte() { return Random(256); }
  template <size_t Count>
  int OneOf(const int (&values)[Count]) {
    return values[Random(Count)];
  }

  QByteArray Noise(int size) {
    QByteArray noise(size, 0);
    for (char& byte : noise) byte = static_cast<char>(Random(8) ? Byte() : OneOf({0xAA, 0x55}));
    return noise;
  }

  // Mostly from devices that exist, in groups that mean something.
  Frame AnyFrame() {
    constexpr int Groups[] = {0, 1, 2, 4, 4, 6, 6, 6, 0xC0, 0xC0, 0xE0, 0xFE};
    Frame frame;
    frame.receiver = Random(4) ? OwnAddress : Byte();
    frame.sender = Random(4) ? 1 + Random(130) : OneOf({0, 93, 97, 127, 176, 255});
    frame.group = Random(8) ? OneOf(Groups) : Byte();
    frame.command = Byte();
    frame.data = Noise(Random(3) ? OneOf({0, 1, 2, 4, 13, 29, 30, 32, 72, 99, 161, 201}) : Random(249));
    if (frame.group == GroupNetworkService && Random(2)) {
      frame.command = NetworkService::CmdForwardReply;
      const int inner[] = {97 + Random(32), OneOf({0xC0, 0xE0}),
                           OneOf({0x06, 0x14, 0x23, 0x44, 0x45, 0xC1, 0xC3, 0xC9, 0xCB})};
      for (int i = 0; i < 3 && i < frame.data.size(); ++i) frame.data[i] = static_cast<char>(inner[i]);
    }
    return frame;
  }

  QByteArray AnyBytes() {
    if (Random(10) == 0) return Noise(Random(300));
    QByteArray bytes = AnyFrame().Bytes();
    if (Random(10) == 0) bytes[Random(static_cast<int>(bytes.size()))] = static_cast<char>(Byte());
    if (Random(10) == 0) bytes.chop(Random(static_cast<int>(bytes.size())));
    return bytes;
  }

  void AnyState() {
    SelectedAddress = Random(95);
    SelectedZone = Random(32);
    NetworkControllerMaster = Random(2);
    SingleSensorMode = Random(10) == 0;
    EconomizerDetailActive = Random(2);
  }

  QRandomGenerator random{20260701};
};

}  // namespace

TEST_F(BadInput, NeitherHarmsNorDeafensTheTool) {
  constexpr int Round = 1000;
  const int rounds = qMax(20, qEnvironmentVariableIntValue("FUZZ_FRAMES") / Round);
  FrameParser parser;
  const auto hear = [&](const QByteArray& bytes) {
    parser.Append(bytes);
    while (const auto frame = parser.Next()) RouteFrame(*frame);
  };
  for (int round = 0; round < rounds; ++round) {
    AnyState();
    for (int i = 0; i < Round; ++i) hear(AnyBytes());
    Elapse(1000);
    ClearQueues();
    dialogs.asked.clear();

    const int type = 0x30 + round % 16;
    hear(QByteArray(256, 0) + Frame{OwnAddress, GroupStatusReply, type, 5}.Bytes());
    ASSERT_EQ(GetDeviceType(5), type)
        << "a good frame is found behind whatever came before it, round " << round;
  }
}
