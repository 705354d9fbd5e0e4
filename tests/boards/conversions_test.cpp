// What a box accepts, what the rows say of it, and which bytes go back to the unit.
#include "boards/boards_screen.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "tests/support/support.h"

namespace {

constexpr Address Unit = 5;
const QByteArray Volts = Hex("0000 0064 0064") + "V   ", Psi = Hex("0000 03E8 0064") + "PSI ";
const QByteArray Nothing(10, '\0'), Lead(2, '\0');

UnitConversions GPBoardWith(const QByteArray& stored) {
  GPBoardPresent[Unit] = true;
  GPBoardReply[Unit] = {};
  StoreBytes(GPBoardReply[Unit], stored);
  return UnitConversions(Unit);
}

}  // namespace

TEST(ConversionBoxes, RefuseWhatTheUnitCannotStore) {
  const char *number = "This field must be a number.", *range = "The number must be between -1000 and 1000.",
             *decimal = "The number can only contain one decimal digit.",
             *positive = "The number must be greater than 0.";
  const struct {
    ConversionField field;
    const char *text, *said;
  } cases[] = {{LowValue, "-1000", ""},
               {LowValue, "1001", range},
               {LowValue, "1000.9", ""},
               {LowValue, "3276.7", ""},
               {LowValue, "3276.8", range},
               {HighValue, "-3276,9", range},
               {LowValue, "5.", ""},
               {LowValue, "+,5", ""},
               {LowValue, "12,55", decimal},
               {LowValue, "", number},
               {LowValue, "1e2", number},
               {LowValue, "-", number},
               {SpanVolts, "0", positive},
               {SpanVolts, "-3", positive},
               {SpanVolts, "0.05", decimal},
               {UnitText, "  ", ""},
               {UnitText, "", "Unit must be 1 to 4 characters long."},
               {UnitText, "µ°€", ""},
               {UnitText, "kΩ", "The controller can't store \"kΩ\". Please use other letters."},
               {UnitText, "inWC2", "Unit is limited to 4 characters."}};
  for (const auto& [field, text, said] : cases) EXPECT_EQ(WhyRefused(field, text).value_or(""), said) << text;
}

TEST(Conversions, WhatNobodyChangedGoesBackAsItCame) {
  const QByteArray odd = Hex("8000 7FFF 0100 41 00 81 0A");  // no box would accept it; its span is 25.6
  const UnitConversions unit = GPBoardWith(odd + Psi + odd + Volts);
  BoxTexts texts = unit.FirstTexts();
  EXPECT_EQ(texts[0][0][LowValue], "-3276.8");
  EXPECT_EQ(texts[0][0][SpanVolts], "25.6");
  EXPECT_EQ(unit.ChangesIn(texts).data, "");

  texts[0][1] = {"-0,5", "0.5", "20", "°F"};
  texts[0][2][HighValue] = "1";
  EXPECT_EQ(unit.ChangesIn(texts).data,
            Lead + odd + Hex("FFFB 0005 00C8 B0 46 20 20") + Hex("8000 000A 0100 41 00 81 0A") + Volts);
}

TEST(Conversions, BehindTheDefaultsStayUnlessTheyHaveNoSpan) {
  const UnitConversions unit = GPBoardWith(Psi + Psi + Nothing);  // and the fourth didn't come
  BoxTexts texts = unit.FirstTexts();
  EXPECT_EQ(texts[0][0], (Conversion{"0", "10", "10", "V"}));
  texts[0][1][LowValue] = "1";
  EXPECT_EQ(unit.ChangesIn(texts).data, Lead + Psi + Hex("000A 0064 0064") + "V   " + Volts + Volts);
}

TEST(BoardRows, FollowTheBoxesAndTheKindOfBoard) {
  MGVBoardPresent[Unit] = VAVBoardPresent[Unit] = true;
  const QByteArray record = Hex("0C 00 00 A2 64 64 64 3C 2D 4B 00 00");  // 3.92 V thrice; 4.5 V and 7.5 V out
  StoreBytes(UnitExpandedTable[Unit], record + record);
  const UnitConversions unit(Unit);
  BoxTexts texts = unit.FirstTexts();
  const Screen first = BoardsScreen(unit, texts);
  const auto rows = [](const Screen& screen, int board) {
    QStringList said{screen.Caption(FrameOf(board))};
    for (const int row : RowsFromTop) said << screen.Caption(ValueOf(board, row));
    return said.join('|');
  };
  EXPECT_EQ(rows(first, 0), "MGV|Yes|Yes|No|3.92 V|3.92 V|3.92 V|2.35 V|On|Off|45 %|7.5 V");
  EXPECT_EQ(rows(first, 1), "VAV|Yes|Yes|No|1.96 inW|-0.11 inW|3.92 V|2.35 V|On|Off|4.5 V|75 %");
  EXPECT_EQ(first["lblGP2Data(8)"].toolTip, "VFD Blower = 45 % or Bypass Damper = 69 %");
  EXPECT_FALSE(first[FrameOf(2)].visible);

  texts[0][0] = {"-50", "50", "10", "%"};
  texts[0][1][SpanVolts] = "";  // is being typed
  texts[0][3][UnitText] = "X";
  EXPECT_EQ(rows(BoardsScreen(unit, texts, first), 0),
            "MGV|Yes|Yes|No|-10.8 %|3.92 V|3.92 V|2.35 V|On|Off|45 %|7.5 V");
}
