#include "boards/boards_screen.h"

#include <cmath>

#include "core/shared_state.h"
#include "core/text_helpers.h"

namespace {

constexpr int Rows = std::size(RowsFromTop);

// Those that are empty here come with the kind of board.
constexpr const char* CommonTitles[Rows] = {
    "Analog Ch1 PID Enabled", "Analog Ch2 PID Enabled", "", "", "Analog Input 3",        "Analog Input 4",
    "Digital Input 1",        "Digital Input 2",        "", "", "Relay Output Engerized"};

// A screen doesn't own the names of its controls.
struct FrameNames {
  explicit FrameNames(int number) : frame(QString("fragpboard(%1)").arg(number).toLatin1()) {
    for (int row = 0; row < Rows; ++row) {
      titles[row] = QString("lblGP%1Title(%2)").arg(number).arg(row).toLatin1();
      values[row] = QString("lblGP%1Data(%2)").arg(number).arg(row).toLatin1();
    }
  }
  QByteArray frame, titles[Rows], values[Rows];
};
const FrameNames Names[BoardFrames] = {FrameNames(1), FrameNames(2), FrameNames(3)};

// The byte of the board data that chooses for each frame when an input's row may keep its text.
constexpr int TestedByte[BoardFrames] = {1, 25, 49};

class FrameWriter {
 public:
  FrameWriter(Screen& screen, const UnitConversions& unit, int board)
      : screen_(screen), unit_(unit.Unit()), board_(board), kind_(*unit.Boards()[board]) {}

  // False when it had to stop at a conversion.
  bool Write(const BoardConversions& conversions) {
    WriteTitles();
    if (!HasBoardReported(kind_.board, unit_)) return true;
    WriteFlag(RelayRow, IsGPRelayOutputOn, "Yes", "No");
    WriteFlag(Pid1Row, IsGPAnalogCh1PidEnabled, "Yes", "No");
    WriteFlag(Pid2Row, IsGPAnalogCh2PidEnabled, "Yes", "No");
    for (int channel = 0; channel < Channels; ++channel)
      if (!WriteInput(channel, conversions[channel])) return false;
    WriteFlag(Digital1Row, IsGPDigitalInput1On, "On", "Off");
    WriteFlag(Digital2Row, IsGPDigitalInput2On, "On", "Off");
    for (const int output : {0, 1}) WriteOutput(output);
    return true;
  }

 private:
  void WriteTitles() {
    screen_.Say(FrameOf(board_), kind_.caption);
    screen_[FrameOf(board_)].visible = true;
    for (const int i : {0, 1}) {
      screen_.Say(TitleOf(board_, FirstInputRow + i), kind_.inputs[i].title, kind_.inputs[i].designator);
      screen_.Say(TitleOf(board_, FirstOutputRow + i), kind_.outputs[i].title, kind_.outputs[i].designator);
    }
  }

  // All boards have their bits where the GP board has them.
  void WriteFlag(int row, BoardBit bit, const char* set, const char* clear) {
    bit.board = kind_.board;
    screen_.Say(ValueOf(board_, row), bit(unit_) ? set : clear);
  }

  bool WriteInput(int channel, const Conversion& conversion) {
    const auto volts = static_cast<float>(BoardInput(kind_.board, channel + 1)(unit_));
    const std::optional<double> value = ScaledValue(conversion, volts);
    if (!value) return false;
    QString& text = screen_[ValueOf(board_, FirstInputRow + channel)].caption;
    const bool mayKeep = GPBoardReply[unit_][TestedByte[board_]] == 0 ? conversion == kind_.defaults[channel]
                                                                      : text.right(3) == conversion[UnitText];
    if (!mayKeep || HasMoved(text, *value)) text = ShortestText(*value) + ' ' + conversion[UnitText];
    return true;
  }

  // By more than a hundredth, so that the last digit doesn't flicker.
  static bool HasMoved(const QString& shown, double value) {
    const std::optional<double> number = NumberInBox(shown.section(' ', 0, 0));
    return !number || std::abs(std::round((*number - value) * 100)) > 1;
  }

  void WriteOutput(int output) {
    const double volts = BoardOutput(kind_.board, output + 1)(unit_);
    const QString percent = ShortestText(volts * 10) + " %";
    const BoardTerminal::Reading reading = kind_.outputs[output].reading;
    ScreenCell& cell = screen_[ValueOf(board_, FirstOutputRow + output)];
    cell.caption = reading == BoardTerminal::Percent ? percent : ShortestText(volts) + " V";
    if (reading != BoardTerminal::BlowerOrBypass) return;
    const QString damper = ShortestText(RoundHalfEven(125 - 12.5 * volts));
    cell.toolTip = "VFD Blower = " + percent + " or Bypass Damper = " + damper + " %";
  }

  Screen& screen_;
  Address unit_;
  int board_;
  const BoardKind& kind_;
};

Screen MakeStart() {
  QList<StartCell> cells;
  for (int board = 0; board < BoardFrames; ++board) {
    cells << StartCell{.control = FrameOf(board), .visible = false};
    for (int row = 0; row < Rows; ++row)
      cells << StartCell{TitleOf(board, row), CommonTitles[row]} << StartCell{ValueOf(board, row)};
  }
  Screen start(cells);
  start.Say(TitleOf(0, RelayRow), "Relay Output Energized");
  return start;
}

}  // namespace

const char* FrameOf(int board) { return Names[board].frame.constData(); }
const char* TitleOf(int board, int row) { return Names[board].titles[row].constData(); }
const char* ValueOf(int board, int row) { return Names[board].values[row].constData(); }

const Screen& NoBoards() {
  static const Screen start = MakeStart();
  return start;
}

Screen BoardsScreen(const UnitConversions& unit, const BoxTexts& texts, const Screen& last) {
  Screen screen = last;
  for (int board = 0; board < unit.Boards().size(); ++board)
    if (!FrameWriter(screen, unit, board).Write(texts[board])) break;
  return screen;
}
