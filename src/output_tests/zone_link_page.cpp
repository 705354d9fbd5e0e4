// The test of a zone link's two inputs and two relays. What is set here stays when the tab is left.
#include <span>
#include "bus/bus_events.h"
#include "bus/questions.h"
#include "bus/zone_commands.h"
#include "core/byte_tables.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "output_tests/expected_state.h"
#include "output_tests/pages.h"
#include "output_tests/test_commands.h"
#include "output_tests/test_states.h"
#include "platform/timer.h"

namespace {

// The link's data: the mode of its dampers, mode and status of each point, then what the inputs are for.
constexpr int Points = 4, Inputs = 2, DataSize = 11;
constexpr int ModeByte(int point) { return 1 + 2 * point; }
constexpr int StatusByteOf(int point) { return 2 + 2 * point; }
constexpr int PurposeByte(int input) { return 9 + input; }

struct Word {
  const char* text;
  Color colour;
};
constexpr Word Modes[] = {{"Normal", Black}, {"On", OnColour}, {"Off", OffColour}};  // as the buttons stand
constexpr Word Statuses[] = {{"Off", OffColour}, {"On", OnColour}};
constexpr Word Purposes[] = {
    {"Time Clock", Black}, {"Purge", Black}, {"Shutdown", Black}, {"Smoke Alarm", Black}};

enum Column { TitleColumn, ModeColumn, StatusColumn, FirstButton };
const FrameTable PointRows = {{"fraZLPoints", "Zone Link"},
                              {"Digital Input 2 - Smoke Alarm    ", "Normal    ", "Current Status    "},
                              {{Wider, {"lblZLTest(10)", "Mode"}, {"lblZLTest(11)", "Current Status"}},
                               {{"lblZLTest(0)", "Digital Input 1"},
                                {"lblZLTest(1)"},
                                {"lblZLTest(2)"},  //
                                {"cmdZLTest1(0)", "Normal"},
                                {"cmdZLTest1(1)", "On"},
                                {"cmdZLTest1(2)", "Off"}},
                               {{"lblZLTest(3)", "Digital Input 2"},
                                {"lblZLTest(4)"},
                                {"lblZLTest(5)"},  //
                                {"cmdZLTest2(0)", "Normal"},
                                {"cmdZLTest2(1)", "On"},
                                {"cmdZLTest2(2)", "Off"}},
                               {{"lblZLTest(12)", "Relay 1 "},
                                {"lblZLTest(6)"},
                                {"lblZLTest(7)"},  //
                                {"cmdZLTest3(0)", "Normal"},
                                {"cmdZLTest3(1)", "On "},
                                {"cmdZLTest3(2)", "Off"}},
                               {{"lblZLTest(13)", "Relay 2"},
                                {"lblZLTest(8)"},
                                {"lblZLTest(9)"},  //
                                {"cmdZLTest4(0)", "Normal"},
                                {"cmdZLTest4(1)", "On"},
                                {"cmdZLTest4(2)", "Off"}}}};
const QList<StartCell>& RowOf(int point) { return PointRows.rows[1 + point]; }

const PageTable Page = {
    "fraZLTest",
    {{Banner,
      "TEST: On and Off STAY when you leave this tab. Set every row back to Normal when you are done."}},
    {{Wider, {{PointRows}}}}};

bool CanBeTested(int point, Address unit) {
  if (point < Inputs) return !NetworkControllerMaster;
  if (NetworkControllerMaster) return IsRunByZones(unit);
  const int config = GetZoneDeviceConfig(unit);
  return config & ZoneLinkBit && config & ZoneBlockBits;
}

// A value without a word leaves its label as it was.
Screen ZoneLinkScreen(Address unit, const QByteArray& data, Screen screen) {
  const auto show = [&](const StartCell& label, int byte, std::span<const Word> words, const QString& front) {
    if (byte >= data.size() || ByteAt(data, byte) >= std::ssize(words)) return;
    const Word& word = words[ByteAt(data, byte)];
    screen.Say(label.control, front + word.text, {}, word.colour);
  };
  const bool allModesKnown = data.size() > ModeByte(Points - 1);  // each command carries them all
  for (int point = 0; point < Points; ++point) {
    const QList<StartCell>& row = RowOf(point);
    if (point < Inputs)
      show(row[TitleColumn], PurposeByte(point), Purposes, row[TitleColumn].caption + QString(" - "));
    show(row[ModeColumn], ModeByte(point), Modes, {});
    show(row[StatusColumn], StatusByteOf(point), Statuses, {});
    for (const StartCell& cell : row)
      screen[cell.control].enabled = allModesKnown && CanBeTested(point, unit);
  }
  return screen;
}

class ZoneLinkPage : public TestPage {
 public:
  ZoneLinkPage(DevicePanel& panel, const ZoneContact& link)
      : TestPage(panel, Page),
        link_(link),
        question_(FrameFor(link, GroupNetworkService, NetworkService::AskZoneLinkData)) {
    for (int point = 0; point < Points; ++point) {
      for (int mode = 0; mode < std::ssize(Modes); ++mode)
        OnClick(RowOf(point)[FirstButton + mode].control, [=, this] { Set(point, mode); });
    }
    connect(&OnBus(), &BusEvents::FrameHeard, this, [this](const Frame& frame) { Hear(frame); });
    Ask();
    Say("ZL Test settings will stay as selected until set back to Normal.");
  }

 private:
  static constexpr int AskEvery = 3500, AskAfterCommand = 1000;

  Screen Now(const Screen& before) const override { return ZoneLinkScreen(link_.unit, data_, before); }

  void Ask() {
    asked_ = asked_ || lastQuestion_.Left();
    if (!lastQuestion_.Waits()) lastQuestion_ = Send(question_);
    nextQuestion_.SetInterval(AskEvery);
    nextQuestion_.SetEnabled(true);
  }

  // From the frame itself: behind a short answer, the stored data are older.
  void Hear(const Frame& frame) {
    if (!(asked_ || lastQuestion_.Left()) || !IsAnswer(question_, frame)) return;
    const QByteArray data = frame.data.mid(link_.road == Road::Straight ? 0 : 3, DataSize);
    data_ = data + data_.mid(data.size());
    dataAt_ = Clock::Milliseconds();
    Refresh();
  }

  void Set(int point, int mode) {
    if (TellsOf(dataAt_, lastCommand_)) {
      told_ = data_.left(1);
      for (int each = 0; each < Points; ++each) told_ += data_[ModeByte(each)];
    }
    told_[1 + point] = static_cast<char>(mode);
    Withdraw(lastCommand_);  // this one says all that it did
    lastCommand_ =
        SendFrame(High, FrameFor(link_, GroupNetworkService, NetworkService::SetZoneLinkModes, told_));
    nextQuestion_.SetInterval(AskAfterCommand);
  }

  const ZoneContact link_;
  const Frame question_;
  Receipt lastQuestion_, lastCommand_;
  bool asked_ = false;  // since this entry
  QByteArray data_, told_;
  qint64 dataAt_ = 0;
  Timer nextQuestion_{AskEvery, [this] { Ask(); }};
};

}  // namespace

std::unique_ptr<TestPage> MakeZoneLinkPage(DevicePanel& panel, const ZoneContact& link) {
  return std::make_unique<ZoneLinkPage>(panel, link);
}
