// Whatever arrives on the line: noise, damaged frames, and sound frames that say anything at all. The target
// "fuzz" runs this with millions of frames; build it with the build type "Sanitize".
#include <QLineEdit>
#include <QRandomGenerator>

#include "bus/economizer_loop.h"
#include "bus/line/frame_parser.h"
#include "bus/line/send.h"
#include "bus/router/follow_up.h"
#include "bus/router/router.h"
#include "connection/start_window.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/controls/lists.h"
#include "platform/controls/tree.h"
#include "tests/support/diagnostic_support.h"

namespace {

class AnyInput {
 public:
  int Number(int below) { return static_cast<int>(random_.bounded(below)); }
  bool OneIn(int times) { return Number(times) == 0; }

  QByteArray Noise(int size) {
    QByteArray noise(size, 0);
    for (char& byte : noise) byte = static_cast<char>(OneIn(8) ? OneOf({0xAA, 0x55}) : Number(256));
    return noise;
  }

  // Mostly from devices that exist, in groups that mean something. Never from a second PC, which would end
  // the program.
  Frame AnyFrame() {
    if (OneIn(100)) return AnyMaster();
    Frame frame;
    frame.receiver = OneIn(4) ? Number(256) : OwnAddress;
    frame.sender = OneIn(4) ? OneOf({0, 93, 97, 127, 176, 255}) : 1 + Number(130);
    frame.group = OneIn(8) ? Number(256) : OneOf({0, 1, 2, 4, 4, 6, 6, 6, 0xC0, 0xC0, 0xE0, 0xFE});
    frame.command = Number(256);
    frame.data = Noise(OneIn(3) ? Number(249) : OneOf({0, 1, 2, 4, 13, 29, 30, 32, 72, 99, 161, 201}));
    if (frame.group == GroupNetworkService && OneIn(2)) {
      frame.command = NetworkService::CmdForwardReply;
      const int inner[] = {97 + Number(32), OneOf({0xC0, 0xE0}),
                           OneOf({0x06, 0x14, 0x23, 0x44, 0x45, 0xC1, 0xC3, 0xC9, 0xCB})};
      for (int i = 0; i < 3 && i < frame.data.size(); ++i) frame.data[i] = static_cast<char>(inner[i]);
    }
    return frame;
  }

  QByteArray AnyBytes() {
    if (OneIn(10)) return Noise(Number(300));
    QByteArray bytes = AnyFrame().Bytes();
    if (OneIn(10)) bytes[Number(static_cast<int>(bytes.size()))] = static_cast<char>(Number(256));
    if (OneIn(10)) bytes.chop(Number(static_cast<int>(bytes.size())));
    return bytes;
  }

 private:
  Frame AnyMaster() {
    const Address master = OneOf({130, 176});
    if (OneIn(2)) return {AnnouncementReceiver, GroupBusControl, BusControl::AskIdentity, master};
    return {OwnAddress, GroupBusControl, BusControl::GrantBus, master};
  }

  int OneOf(std::initializer_list<int> values) {
    return values.begin()[Number(static_cast<int>(values.size()))];
  }

  QRandomGenerator random_{static_cast<quint32>(20260701 + qEnvironmentVariableIntValue("FUZZ_SEED"))};
};

int Rounds(int framesOfRound, int atLeast) {
  return qMax(atLeast, qEnvironmentVariableIntValue("FUZZ_FRAMES") / framesOfRound);
}

class BadInput : public DiagnosticTest {
 protected:
  AnyInput any;
};

}  // namespace

TEST_F(BadInput, NeitherHarmsNorDeafensTheTool) {
  constexpr int FramesOfRound = 1000;
  FrameParser parser;
  const auto hear = [&](const QByteArray& bytes) {
    parser.Append(bytes);
    while (const auto frame = parser.Next()) RouteFrame(*frame);
  };
  for (int round = 0; round < Rounds(FramesOfRound, 20); ++round) {
    const Address watched = any.Number(95);
    WatchUnit(watched);
    NetworkControllerMaster = any.OneIn(2);
    SingleSensorMode = any.OneIn(10);
    any.OneIn(2) ? BeginEconomizerLoop(watched) : EndEconomizerLoop();
    for (int i = 0; i < FramesOfRound; ++i) hear(any.AnyBytes());
    Elapse(1000);
    ClearQueues();
    dialogs.asked.clear();

    const int type = 0x30 + round % 16;
    hear(QByteArray(256, 0) + Frame{OwnAddress, GroupStatusReply, type, 5}.Bytes());
    ASSERT_EQ(GetDeviceType(5), type)
        << "a good frame is found behind whatever came before it, round " << round;
  }
}

// Each window shows what it is told, however odd, while the user looks at one device after the other and
// masters come and go.
TEST_F(BadInput, DoesNotHarmTheWindows) {
  constexpr int FramesOfRound = 500;
  network = std::make_unique<SimulatedNetwork>(ShippedNetwork("small"));
  (new StartWindow)->AskForConnection();
  Click("frmStartUp", "cmdDoneParameters");
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 600'000));
  for (const char* hidden : {"frmKVSWSplash", "frmKVSWPoll_Log_Tab", "frmZVNetwork"}) {
    ASSERT_TRUE(FindWindow(hidden)) << hidden;
    FindWindow(hidden)->Present();
  }
  OpenOn(3);
  auto& tree = Find<Tree>(Diagnostic, "tvwControllers");
  auto& tabs = Find<TabStrip>(Diagnostic, "UnitInfo");
  // The parameter tab of a zone device opens a window that hides this one.
  const auto comeBack = [] {
    for (const char* inFront : {"frmZV_DZSORVASetup", "frmZV_ZLORVASetup"}) UnloadWindow(inFront);
  };
  for (int round = 0; round < Rounds(FramesOfRound, 30); ++round) {
    comeBack();
    QList<QTreeWidgetItem*> nodes;
    for (QTreeWidgetItemIterator node(&tree); *node; ++node) nodes.append(*node);
    if (!nodes.isEmpty()) ClickNode(Tree::KeyOf(nodes[any.Number(static_cast<int>(nodes.size()))]));
    comeBack();
    ClickTab(tabs.KeyOf(1 + any.Number(tabs.count())));
    for (int i = 0; i < FramesOfRound; ++i) emit network->Said(any.AnyFrame().Bytes());
    Elapse(4000);
    dialogs.asked.clear();
    ASSERT_TRUE(window.Get()) << "round " << round;
  }
}

namespace {

// The way from the diagnostic window into one of the windows behind it.
struct WayIn {
  const char *window, *node, *tab;
  const char* button = nullptr;  // without one, the tab opens it
};
void PrintTo(const WayIn& way, std::ostream* out) { *out << way.window; }

const WayIn WaysIn[] = {
    {"frmZV_BCConfigurations", "Controller5", "status", "cmdBCSetup"},
    {"frmZV_DZSORVASetup", "3Zone2", "orva"},
    {"frmZV_ZLORVASetup", "ZL3", "orva"},
    {"frmZVSaveParameters", "Controller3", "orva", "cmdORVA(4)"},
    {"frmZVSensorControlStaging", "Controller3", "equipment", "cmdControlStaging(0)"},
    {"frmZVDischargeControlStaging", "Controller1", "equipment", "cmdControlStaging(2)"},
    {"frmZVFATControlStaging", "Controller1", "equipment", "cmdControlStaging(3)"},
    {"frmZVThermostatControlStaging", "Controller7", "equipment", "cmdControlStaging(1)"},
    {"frmZV_NTCSensorStaging", "Controller4", "equipment", "cmdControlStaging(0)"},
};

class OwnWindows : public BadInput, public testing::WithParamInterface<WayIn> {
 protected:
  // All the while, so that it reads whatever the frames leave in the tables.
  void StartLogging() {
    const QString setup = "frmZV_DLogSetup";
    Find<QAction>(Diagnostic, "mnuAction(3)").setVisible(true);
    Choose(Diagnostic, "mnuAction(3)");
    Find<QLineEdit>(setup, "txtFilename").setText("noise");
    auto& list = Find<ListBox>(setup, "lstUnitInfo");
    for (QListWidgetItem* unit : list.findItems("VRX", Qt::MatchContains)) {
      unit->setCheckState(Qt::Checked);
      list.setCurrentItem(unit);
    }
    Click(setup, "chkPCTime");
    Click(setup, "cmdSelectall");
    Click(setup, "cmdstartlogging");
    ASSERT_TRUE(FindWindow("frmZV_DLogProgress")) << dialogs.AskedTexts().join('\n').toStdString();
  }
};

bool WritesParameters(const Frame& frame) {
  const bool relayed = frame.group == GroupNetworkService && frame.command == NetworkService::CmdForward;
  const int group = relayed ? ByteAt(frame.data, 1) : frame.group;
  const int command = relayed ? ByteAt(frame.data, 2) : frame.command;
  if (group == GroupZoneDevice) return command == ZoneDevice::WriteParameters;
  return !IsQuestion(frame) && (group == GroupOrvaBlock || group == GroupNetworkService);
}

}  // namespace

TEST_P(OwnWindows, AreNotHarmedAndWriteNothing) {
  constexpr int FramesOfRound = 500;
  const WayIn& way = GetParam();
  ConnectTo(ShippedNetwork("demo"));
  OpenOn(1);
  StartLogging();
  ClickNode(way.node);
  ClickTab(way.tab);
  Elapse(20'000);
  if (way.button) Click(Diagnostic, way.button);
  Elapse(20'000);
  ASSERT_TRUE(FindWindow(way.window));
  for (int round = 0; round < Rounds(FramesOfRound * std::size(WaysIn), 6); ++round) {
    const Window* own = FindWindow(way.window);
    if (auto* tabs = own ? own->findChild<TabStrip*>() : nullptr) tabs->Select(1 + any.Number(tabs->count()));
    network->ForgetHeard();
    for (int i = 0; i < FramesOfRound; ++i) {
      Frame frame = any.AnyFrame();
      if (any.OneIn(3) && frame.group != GroupBusControl) frame.sender = SelectionOf(way.node).unit;
      emit network->Said(frame.Bytes());
    }
    Elapse(4000);
    dialogs.asked.clear();
    ASSERT_TRUE(std::ranges::none_of(network->Heard(), &WritesParameters)) << "round " << round;
  }
}
INSTANTIATE_TEST_SUITE_P(BadInput, OwnWindows, testing::ValuesIn(WaysIn));
