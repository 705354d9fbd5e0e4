// The editor without its window: limits, labels, and the byte that it would store.
#include "orva/editor/parameter_edit.h"

#include <QSet>

#include "orva/values/shown_value.h"
#include "tests/orva/editor_support.h"

namespace {

using ParameterEditTest = ToolTest;

QString LabelsOf(const ParameterEdit& edit, const QString& unit) {
  const EditLabels labels = edit.Labels(unit);
  return (QStringList{labels.minimum, labels.maximum, labels.value} + labels.readings).join('|');
}

// Each shipped row once for every way in which it is edited, however many versions share it.
void ForEveryShippedRow(const std::function<void(WorkingSet, const OrvaRow&)>& check) {
  QList<std::pair<int, QString>> devices = {{NTCType, "1.00"}, {NTCType, "1.10"}, {NTCType, "2.90"}};
  for (const int type : {GasUnit, ElectricUnit, HeatPump}) {
    for (const char* version : {"1.00", "2.99", "3.03", "3.04", "4.00", "4.10", "5.00", "5.21", "6.01"})
      devices.append({type, version});
  }
  QSet<QString> seen;
  for (const auto& [type, version] : devices) {
    const WorkingSet set = DefaultSet(type, version);
    const OrvaTables tables(set.Owner());
    ASSERT_TRUE(tables.Exist());
    for (const int block : set.Owner().Blocks()) {
      for (const OrvaRow& row : tables.Rows(block)) {
        const ParameterEdit edit = ParameterEdit::Begin(set, row.place).value();
        const QString way = row.ParamNumber + row.TypeCode + LabelsOf(edit, "F");
        if (seen.contains(way)) continue;
        seen << way;
        SCOPED_TRACE(qPrintable(row.ParamNumber + " of " + version));
        check(set, row);
      }
    }
  }
  EXPECT_GT(seen.size(), 14 * ParametersInBlock);
}

}  // namespace

TEST_F(ParameterEditTest, EveryByteOfEveryRowIsKeptUntilTheBarMoves) {
  ForEveryShippedRow([](WorkingSet set, const OrvaRow& row) {
    const QString version = set.Owner().version;
    for (int raw = 0; raw <= 255; ++raw) {
      set.SetRaw(row.place, raw);
      const ParameterEdit edit = ParameterEdit::Begin(set, row.place).value();
      ASSERT_EQ(edit.Raw(), raw);
      for (const char* unit : {"F", "C"}) {
        const ShownValue listed = ShowOrvaValue(row, version, raw, unit);
        const QString shown = edit.Labels(unit).value;
        ASSERT_NEAR(shown.section(' ', 0, 0).toDouble(), listed.value, 0.5) << raw;
        ASSERT_EQ(shown.section(' ', 1), listed.unit) << raw;
      }
    }
  });
}

TEST_F(ParameterEditTest, EveryPositionOfEveryRowStoresAValueWithinTheLimits) {
  ForEveryShippedRow([](const WorkingSet& set, const OrvaRow& row) {
    ParameterEdit edit = ParameterEdit::Begin(set, row.place).value();
    EXPECT_FALSE(edit.IsOutsideLimits());
    EXPECT_TRUE(edit.MoveToDefault());
    EXPECT_FALSE(edit.MoveTo(edit.Minimum() - 1) || edit.MoveTo(edit.Maximum() + 1));
    for (int position = edit.Minimum(); position <= edit.Maximum(); ++position) {
      ASSERT_TRUE(edit.MoveTo(position) && edit.Raw()) << position;
      edit.Rest(*edit.Raw());
      ASSERT_FALSE(edit.IsOutsideLimits()) << position;
    }
  });
}

TEST_F(ParameterEditTest, LimitsFollowTheNeighbours) {
  const struct {
    int type;
    const char* version;
    OrvaNumber number;
    int minimum, maximum;
  } cases[] = {
      {HeatPump, "2.99", {1, 7}, -31, 55},     {HeatPump, "2.99", {1, 8}, 40, 132},
      {HeatPump, "3.03", {1, 7}, 40, 132},     {HeatPump, "3.03", {1, 8}, -31, 0},
      {HeatPump, "3.03", {1, 6}, -31, 55},     {HeatPump, "3.03", {1, 9}, 0, 132},
      {HeatPump, "3.03", {1, 18}, 50, 200},    {GasUnit, "3.03", {4, 6}, -31, 55},
      {GasUnit, "3.03", {4, 9}, 0, 132},       {GasUnit, "3.03", {4, 10}, 0, 132},
      {GasUnit, "3.03", {4, 11}, 0, 132},      {GasUnit, "5.00", {4, 9}, 0, 80},
      {HeatPump, "3.03", {1, 19}, 150, 6375},  {HeatPump, "5.00", {1, 19}, 200, 6375},
      {HeatPump, "5.00", {1, 18}, 50, 200},    {GasUnit, "2.99", {4, 7}, -31, 55},
      {GasUnit, "4.10", {4, 8}, -31, 132},     {GasUnit, "5.00", {4, 8}, -31, 80},
      {GasUnit, "5.00", {4, 10}, 0, 80},       {GasUnit, "5.00", {4, 11}, 0, 132},
      {GasUnit, "4.10", {6, 2}, 36, 71},       {GasUnit, "5.00", {6, 5}, 63, 100},
      {GasUnit, "5.00", {6, 7}, 0, 200},       {GasUnit, "5.00", {6, 12}, 50, 200},
      {GasUnit, "5.00", {6, 13}, 150, 250},    {GasUnit, "5.00", {6, 14}, 200, 6375},
      {GasUnit, "4.10", {6, 15}, 200, 400},    {GasUnit, "5.00", {6, 15}, 200, 1000},
      {NTCType, "1.10", {BlockA1, 1}, 36, 71}, {NTCType, "1.10", {BlockA2, 1}, 73, 100},
      {NTCType, "1.10", {BlockA2, 5}, 0, 200}, {NTCType, "1.10", {BlockA4, 3}, 200, 400},
  };
  for (const auto& [type, version, number, minimum, maximum] : cases) {
    const ParameterEdit edit = ParameterEdit::Begin(DefaultSet(type, version), number).value();
    EXPECT_EQ(std::pair(edit.Minimum(), edit.Maximum()), std::pair(minimum, maximum))
        << qPrintable(OrvaNumberText(number)) << " of " << version;
  }

  WorkingSet heatPump = DefaultSet(HeatPump, "5.00");
  heatPump.SetRaw({1, 18}, 40);
  EXPECT_EQ(ParameterEdit::Begin(heatPump, {6, 10})->Maximum(), 1000);
  EXPECT_EQ(ParameterEdit::Begin(DefaultSet(GasUnit, "5.00"), {6, 10})->Maximum(), 150);
}

TEST_F(ParameterEditTest, NothingMovesTowardsANeighbourThatNeverCame) {
  for (const auto& [block, labels] : {std::pair(BlockA1, "36|70|70 deg.F"), {BlockA2, "70|100|70 deg.F"}}) {
    WorkingSet set({OrvaDevice::Thermostat, NTCType, "1.10"});
    set.SetBlock(block, QByteArray(ParametersInBlock, 120));
    EXPECT_EQ(LabelsOf(ParameterEdit::Begin(set, {block, 1}).value(), "F"), labels);
    EXPECT_FALSE(ParameterEdit::Begin(set, {BlockA4, 3}));
  }
}

TEST_F(ParameterEditTest, APositionReadsAsItsValueAndBecomesItsByte) {
  const struct {
    int type;
    const char* version;
    OrvaNumber number;
    int position;
    const char *unit, *labels;
    int raw;
  } cases[] = {
      {GasUnit, "5.21", {0, 2}, 112, "F", "0|255|112 counts|2.2 InWC|1.1 InWC|0.55 InWC|100 %", 112},
      {GasUnit, "5.21", {0, 13}, 113, "C", "0|5|1.25 InWC", 58},
      {GasUnit, "5.21", {7, 24}, 51, "C", "0|255|51 counts|400 ppm|51 %|32 deg.F|27 mins", 51},
      {GasUnit, "5.21", {9, 24}, 51, "F", "0|255|51 counts|2 volt|400 ppm|51 %|99 deg.F|0.2 InWC|1 InWC", 51},
      {GasUnit, "5.00", {5, 17}, 100, "F", "0|255|100 counts|784 ppm|3.92 volt", 100},
      {GasUnit, "4.10", {5, 17}, 784, "F", "0|2000|784 ppm", 100},
      {GasUnit, "4.10", {6, 1}, 4, "F", "0|12|4 option", 4},
      {GasUnit, "5.21", {6, 2}, 68, "C", "2|22|20 deg.C", 128},
      {GasUnit, "5.21", {6, 7}, 37, "C", "0|1|0.12 deg.C", 1},
      {GasUnit, "5.21", {6, 25}, 175, "F", "0|63.75|1.75 deg.F", 7},
      {GasUnit, "4.10", {6, 18}, -30, "F", "-5|58.75|-0.25 deg.F", 255},
      {HeatPump, "2.99", {1, 18}, 7, "F", "0|255|7 counts", 7},
      {NTCType, "1.10", {BlockA4, 9}, 7, "C", "0|86.5|3.5 deg.C", 10},
  };
  for (const auto& [type, version, number, position, unit, labels, raw] : cases) {
    ParameterEdit edit = ParameterEdit::Begin(DefaultSet(type, version), number).value();
    ASSERT_TRUE(edit.MoveTo(position)) << labels;
    EXPECT_EQ(LabelsOf(edit, unit), labels);
    EXPECT_EQ(edit.Raw(), raw) << labels;
  }
}

TEST(OptionLines, BeginAtEachNumber) {
  EXPECT_EQ(OptionLines("Mode. 0: Off 1: On", 4), "Mode.\n0: Off\n1: On");
  EXPECT_EQ(OptionLines("Stages 9:Nine 10:Ten", 7), "Stages\n9:Nine\n10:Ten");
  EXPECT_EQ(OptionLines("Stages 9:Nine 10:Ten", 6), "Stages\n9:Nine \n0:Ten");
  EXPECT_EQ(OptionLines("0: Off 1: On", 9), "0: Off\n1: On");
  EXPECT_EQ(OptionLines("Many" + QString(" 1: a").repeated(25), 4).count('\n'), 21);
}
