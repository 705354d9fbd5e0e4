// A parameter's byte, its value, and what the user reads of it.
#include "orva/values/code_codec.h"
#include "orva/values/orva_value.h"
#include "orva/values/shown_value.h"
#include "tests/support/support.h"

namespace {

const QString Old = "4.10", New = "5.20";

OrvaRow Row(OrvaNumber place, const char* code, double factor1 = 0, double factor2 = 0,
            const char* units = "deg.F") {
  return {place, OrvaNumberText(place), "", -1000, 0, 1000, factor1, factor2, code, 0, 255, units};
}

struct Conversion {
  OrvaRow row;
  QString version;
  int raw;  // -1: there is none
  double value;
};

std::string Name(const OrvaRow& row) { return (row.ParamNumber + ' ' + row.TypeCode).toStdString(); }

}  // namespace

TEST(OrvaCodec, EveryByteOfEveryCodeComesBack) {
  for (const QChar code : QString("012@ABCDEFGHIJLMNOPQRSTUVWXYZ"))
    for (const char* version : {"5.20", "5.21"})
      for (int raw = 0; raw <= (code == 'P' ? 100 : 255); ++raw)
        ASSERT_EQ(ConvertOrvaValueToRaw(code, ConvertOrvaRawToValue(code, raw, version), version), raw)
            << code.toLatin1();
}

TEST(OrvaCodec, GivesTheValueOfAByte) {
  const Conversion cases[] = {
      {Row({7, 1}, "E"), "5.20", 255, 544},
      {Row({7, 1}, "E"), "5.21", 225, 8},
      {Row({7, 1}, "H"), New, 100, 100},
      {Row({7, 1}, "M"), New, 0, -0.5},
      {Row({7, 1}, "P"), New, 150, 100},
      {Row({7, 1}, "S"), New, 128, -32},
      {Row({7, 1}, "X"), New, 255, -8.746},
      {Row({7, 1}, "K"), New, 9, 0},
      {Row({4, 1}, "c"), New, 9, 0},
      {Row({4, 1}, "X"), Old, 9, 0},
      {Row({BlockA2, 1}, "c"), New, 9, 9},
      {Row({1, 1}, "d", 0.5), Old, 5, 2.5},
      {Row({4, 1}, "d", 0.5), Old, 5, 2},
      {Row({6, 21}, "d", 0.5), Old, 5, 2},
      {Row({1, 1}, "i", 0.5), Old, 7, 4},
      {Row({BlockA1, 1}, "i", 0.5), Old, 5, 2.5},
      {Row({1, 1}, "i", 200), Old, 255, 0},
      {Row({1, 1}, "m", 10, 1), Old, 30, 5},
      {Row({1, 1}, "h", 100, 1), Old, 36, 1},
      {Row({1, 1}, "s", 2, 5), Old, 3, 30},
      {Row({1, 1}, "t", 0, 0.5), Old, 3, 2},
      {Row({5, 1}, "t", -4, 0.5), Old, 3, -3},
      {Row({BlockA2, 1}, "t", 0, 0.5), Old, 3, 1},
      {Row({BlockA2, 1}, "t", -4, 0.5), Old, 3, -2},
      {Row({6, 18}, "d", 0.25), Old, 236, -5},
      {Row({6, 17}, "d", 0.25), Old, 236, 59},
      {Row({SensorBlock, 4}, "d", 4, 1), "", 255, -0.25},
      {Row({SensorBlock, 7}, "d", 1, 10), "", 246, -100},
      {Row({SensorBlock, 3}, "d", 4, 1), "", 9, 0},
      {Row({SensorBlock, 1}, "e", 2), "", 5, 2},
      {Row({SensorBlock, 1}, "a", 0), "", 5, 0},
      {Row({ZoneLinkBlock, 1}, "y"), "", 100, 68},
      {Row({ZoneLinkBlock, 1}, "a", 1, 0, "deg.C"), "", 68, 20},
      {Row({TimeClockBlock, 1}, "c"), "", 100, 75},
  };
  for (const Conversion& c : cases)
    EXPECT_NEAR(OrvaValue(c.row, c.version, c.raw), c.value, 1e-9) << Name(c.row);
}

TEST(OrvaCodec, GivesTheByteOfAValueOrNone) {
  const Conversion cases[] = {
      {Row({7, 1}, "A"), New, 2, 5},
      {Row({7, 1}, "A"), New, 4, 7},
      {Row({7, 1}, "M"), New, 128, 0},
      {Row({7, 1}, "T"), New, 255, 300},
      {Row({7, 1}, "U"), New, 0, -60},
      {Row({7, 1}, "S"), New, 127, 40},
      {Row({7, 1}, "S"), New, 128, -40},
      {Row({7, 1}, "K"), New, -1, 5},
      {Row({4, 1}, "C"), Old, -1, 5},
      {Row({4, 1}, "i", 0), Old, -1, 5},
      {Row({4, 1}, "i", 0), Old, -1, 0},
      {Row({4, 1}, "c"), Old, 255, 300},
      {Row({4, 1}, "m", 10, 1), Old, 15, 2.5},
      {Row({4, 1}, "t", 0, 1), Old, 9, 9.74},
      {Row({4, 1}, "t", 0, 1), Old, 10, 9.75},
      {Row({BlockA2, 1}, "t", 0, 1), Old, 9, 9.99},
      {Row({6, 7}, "d", 0.25), Old, 4, -3},
      {Row({6, 8}, "d", 0.25), Old, 4, 0},
      {Row({6, 18}, "d", 0.25), Old, 255, -0.3},
      {Row({6, 18}, "d", 0.25), Old, -1, -5.25},
      {Row({BlockA4, 2}, "d", 0.25), Old, 236, -5},
      {Row({6, 19}, "t", 0, 1), Old, 161, 170},
      {Row({6, 20}, "t", 0, 1), Old, 138, 100},
      {Row({SensorBlock, 6}, "d", 2, 1), "", 236, -10},
      {Row({SensorBlock, 7}, "d", 1, 10), "", 246, -100},
      {Row({SensorBlock, 1}, "a", 0), "", -1, 5},
      {Row({SensorBlock, 1}, "c"), "", -1, 256},
      {Row({ZoneLinkBlock, 1}, "a", 1, 0, "deg.C"), "", 68, 20},
      {Row({TimeClockBlock, 1}, "c"), "", 100, 75},
  };
  for (const Conversion& c : cases) {
    const std::optional<int> raw = OrvaRaw(c.row, c.version, c.value);
    EXPECT_EQ(raw.value_or(-1), c.raw) << Name(c.row) << ' ' << c.value;
  }
}

TEST(OrvaCodec, PullsANearValueOntoItsLimitAndInBlock5Any) {
  OrvaRow row = Row({1, 1}, "c");
  row.MaxValue = 100;
  EXPECT_EQ(OrvaValue(row, Old, 101), 100);
  EXPECT_EQ(OrvaValue(row, Old, 102), 102);
  row.place.block = 5;
  EXPECT_EQ(OrvaValue(row, Old, 200), 100);
}

TEST(OrvaCodec, TheBarCountsHundredthsOfTheFineParameters) {
  EXPECT_EQ(DisplayCount(Row({0, 13}, "N"), New, 100), 51);
  EXPECT_EQ(DisplayCount(Row({0, 14}, "0"), New, 100), 100);
  EXPECT_EQ(DisplayCount(Row({1, 18}, "d", 0.25), "3.03", 25), 1);
  EXPECT_EQ(DisplayCount(Row({1, 18}, "d", 0.25), "2.99", 25), 100);
}

TEST(OrvaShownValue, InBothTemperatureUnits) {
  const struct {
    OrvaRow row;
    QString version;
    int raw;
    const char *inF, *inC;
  } cases[] = {
      {Row({1, 18}, "W"), New, 6, "1.5 deg.F", "0.75 deg.C"},
      {Row({1, 18}, "d", 0.25), Old, 6, "1.5 deg.F", "0.75 deg.C"},
      {Row({6, 18}, "S"), New, 255, "-0.25 deg.F", "-0.12 deg.C"},
      {Row({6, 21}, "V"), New, 10, "7 deg.F", "3 deg.C"},
      {Row({8, 1}, "O"), New, 8, "5 deg.F", "2.5 deg.C"},
      {Row({7, 1}, "T"), New, 5, "5 deg.F", "2.5 deg.C"},
      {Row({7, 10}, "X"), New, 139, "70 deg.F", "21 deg.C"},
      {Row({3, 1}, "X"), New, 139, "70 deg.F", "70 deg.F"},
      {Row({4, 1}, "t", 100, -0.25), Old, 120, "70 deg.F", "21 deg.C"},
      {Row({0, 21}, "N"), New, 10, "0.2 InWC", "0.2 InWC"},
      {Row({0, 1}, "M"), New, 100, "0 InWC", "0 InWC"},
      {Row({5, 24}, "A"), New, 37, "37 secs", "37 secs"},
      {Row({BlockA1, 9}, "d", 0.6792), "1.10", 3, "2.0376 deg.F", "1.02 deg.C"},
      {Row({BlockA4, 9}, "d", 0.6792), "1.10", 10, "7 deg.F", "3.4 deg.C"},
      {Row({BlockA1, 6}, "d", 0.5, 0, "mins"), "1.10", 3, "1.5 mins", "1.5 mins"},
  };
  for (const auto& c : cases) {
    for (const auto& [unit, expected] : {std::pair{"F", c.inF}, {"C", c.inC}}) {
      const ShownValue shown = ShowOrvaValue(c.row, c.version, c.raw, unit);
      EXPECT_EQ(shown.ValueText() + ' ' + shown.unit, expected) << Name(c.row);
    }
  }
}
