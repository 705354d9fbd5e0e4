// Control by a zone sensor: each stage has a differential of its own, and all but the first may be latched.
#include "core/device_types.h"
#include "core/versions.h"
#include "orva/values/orva_device.h"
#include "staging/chart.h"
#include "staging/diagrams.h"

namespace {

// A stage's row below the chart.
struct StageRow {
  OrvaNumber differential;
  std::optional<OrvaNumber> latch = {}, stageUp = {};
  bool latchSaidAbove = false;
};
constexpr bool LatchSaidAbove = true;

struct Staging {
  OrvaNumber deadband, stageDown;
  QList<StageRow> stages;

  Staging First(int count) const { return {deadband, stageDown, stages.first(count)}; }
};

constexpr OrvaNumber A1(int index) { return {BlockA1, index}; }
constexpr OrvaNumber A2(int index) { return {BlockA2, index}; }
constexpr OrvaNumber Of(int block, int index) { return {block, index}; }

// clang-format off
const Staging
    //              deadband  stage-down  differential latch      stage-up
    RooftopCooling {Of(6, 8), Of(4, 23), {{Of(6, 10)},
                                          {Of(6, 12),  Of(4, 17), Of(4, 20)},
                                          {Of(6, 13),  Of(4, 18), Of(4, 21)},
                                          {Of(6, 14),  Of(4, 19), Of(4, 22)}}},
    GasHeating     {Of(6, 7), Of(3, 12), {{Of(6, 9)},
                                          {Of(6, 11),  Of(3, 10), Of(3, 11)},
                                          {Of(6, 24),  Of(3, 10)},
                                          {Of(6, 25),  Of(3, 10)}}},
    ElectricHeating{Of(6, 7), Of(2, 8),  {{Of(6, 9)},
                                          {Of(6, 11),  Of(2, 6),  Of(2, 7)},
                                          {Of(6, 24),  Of(2, 6)},
                                          {Of(6, 25),  Of(2, 6)}}},
    HeatPumpHeating{Of(6, 7), Of(1, 24), {{Of(6, 9)},
                                          {Of(1, 18),  Of(1, 20), Of(1, 22)},
                                          {Of(1, 19),  Of(1, 21), Of(1, 23)}}},
    NTCCooling     {A2(5),    A2(8),     {{A2(2)},
                                          {A2(3),      A2(6),     A2(7)},
                                          {A2(4),      A2(6),     A2(7), LatchSaidAbove}}},
    NTCHeating     {A1(4),    A1(7),     {{A1(2)},
                                          {A1(3),      A1(5),     A1(6)}}};
// clang-format on
constexpr OrvaNumber RooftopChangeover{6, 15}, NTCChangeover{BlockA4, 3};

// The numbers of the titles' labels, by stage where each stage has one.
struct TitleLabels {
  int deadband, stageDown, differential[4], stageUp[4], latch[4];
};
constexpr TitleLabels CoolingTitles{55, 69, {51, 52, 53, 54}, {0, 66, 67, 68}, {0, 56, 57, 58}};
constexpr TitleLabels HeatingTitles{61, 72, {59, 60, 64, 84}, {0, 70, 71, 83}, {0, 62, 63, 85}};

struct HeatLegend {
  const char* captions[4];
  const char* toolTips[4] = {};
};
constexpr HeatLegend GasLegend{
    {"G1-L", "G2-L", "G1-H", "G2-H"},
    {"Gas Heat 1 - Low Fire", "Gas Heat 2 - Low Fire", "Gas Heat 1 - High Fire", "Gas Heat 2 - High Fire"}};
constexpr HeatLegend ElectricLegend{{"E1-1", "E1-2", "E2-1", "E2-2"},
                                    {"Electric Heat 1 - Section 1", "Electric Heat 1 - Section 2",
                                     "Electric Heat 2 - Section 1", "Electric Heat 2 - Section 2"}};
constexpr HeatLegend NumberedLegend{{"H1", "H2", "H3", "H4"}};

// What the bars stand for while the outdoor air is suitable; the usual captions say it for when it isn't.
const DiagramText EconomizerLegend[] = {
    {LabelName(75), "Economizer/ Compressor", {1800, 5295}, {}, SmallLetters, Qt::AlignLeft, 915},
    {LabelName(76), "OAS", {240, 4440}, "Outdoor Air Suitable"},
    {LabelName(77), "YES", {840, 4320}},
    {LabelName(78), "NO", {840, 4560}},
    {LabelName(79), "Free Cooling", {1680, 4320}, "Free Cooling"},
    {LabelName(80), "C1", {2880, 4320}, "Compressor 1"},
    {LabelName(81), "C2", {3720, 4320}, "Compressor 2"},
    {LabelName(82), "C3 + C4", {4440, 4320}, "Compressors 3 and 4"}};

constexpr int CompressorSpacing = 840;
constexpr QRgb HeatPumpColours[] = {0xFFC0C0, 0xFF8080};

class SensorChart : public Chart {
 public:
  SensorChart(Side side, const StagedUnit& unit, const Staging& staging)
      : Chart(side, {side == Side::Cooling ? 120 : 5760, 360, 5415, 6855}, 0.5,
              {side == Side::Cooling ? "Cool Setpoint" : "Heat Setpoint"}, side == Side::Cooling ? 48 : 50),
        cooling_(side == Side::Cooling),
        unit_(unit),
        staging_(staging) {}

  // Counted from 0. Nothing for a stage that the unit lacks.
  std::optional<Stage> StageAt(int index) const {
    if (index >= staging_.stages.size()) return std::nullopt;
    const StageRow& row = staging_.stages[index];
    return Stage{unit_.Value(row.differential), unit_.Value(staging_.deadband),
                 row.latch ? unit_.Value(*row.latch) : 0};
  }

  void AddValues(bool wholeMinutes) {
    const TitleLabels& titles = cooling_ ? CoolingTitles : HeatingTitles;
    const QString name = "lbl" + SideName();
    const auto minutes = [&](OrvaNumber number) {
      return ShownTime(wholeMinutes ? Rounded(Read(number)) : Read(number), "mins");
    };
    const qsizetype stages = staging_.stages.size();
    if (stages > 0 || !unit_.IsThermostat()) {
      AddValue(0, DegreesPlace, titles.deadband, SideName() + " Deadband:", name + "Deadband",
               stages > 0 ? ShownDifference(Read(staging_.deadband), 2) : ShownSetting());
    }
    if (stages > 1)
      AddValue(0, StageDownPlace, titles.stageDown, "Stage-down Timer", name + "StageDownTimer",
               minutes(staging_.stageDown));
    for (int i = 0; i < stages; ++i) {
      const StageRow& row = staging_.stages[i];
      const QString stage = QString::number(i + 1);
      AddValue(i + 1, DegreesPlace, titles.differential[i], "Stage " + stage + ": Differential",
               name + "Diff" + stage, ShownDifference(Read(row.differential), 2));
      if (row.stageUp)
        AddValue(i + 1, TimerPlace, titles.stageUp[i], "Stage-up Timer", name + "StageUpTimer" + stage,
                 minutes(*row.stageUp));
      if (row.latch && !row.latchSaidAbove) {
        AddValue(i + 1, LatchPlace, titles.latch[i], "Latch",
                 name + "Latch" + (cooling_ ? stage : QString::number(i)), ShownLatch(Read(*row.latch)));
      }
    }
  }

 private:
  StagingSetting Read(OrvaNumber number) const { return {number, unit_.Value(number)}; }

  bool cooling_;
  const StagedUnit& unit_;
  Staging staging_;
};

// As in the list of boards, where a heat pump that claims a second compressor board has none at all.
bool HasEconomizer(const StagedUnit& unit) {
  return HasBoard(unit.type, EconomizerBoard) &&
         !(unit.IsHeatPump() && HasBoard(unit.type, CompressorBoard2));
}

// Free cooling is a stage before the compressors.
DiagramFrame RooftopCoolingFrame(const StagedUnit& unit) {
  const int compressors = unit.Compressors();
  const bool economizer = compressors > 0 && HasEconomizer(unit);
  SensorChart chart(Side::Cooling, unit, RooftopCooling.First(std::min(compressors + economizer, 4)));
  for (int i = 0; i < 4; ++i) chart.AddCompressorColumn(i, CompressorSpacing, chart.StageAt(i));
  chart.AddNote(74, "Compressors", economizer ? 3360 : 3000);
  if (economizer)
    for (const DiagramText& text : EconomizerLegend) chart.AddText(text);
  // Of all rooftop units only this one shows its timers unrounded.
  const bool keepsFractions = unit.code == "TCx" && compressors == 2 && economizer &&
                              !IsFrom(unit.address, FirstWith::ConversionCodes);
  chart.AddValues(!keepsFractions);
  return chart.Frame();
}

using ColumnStages = std::array<std::optional<Stage>, 4>;

void AddHeatColumns(Chart& chart, const HeatLegend& legend, const ColumnStages& stages, const char* kind) {
  for (int i = 0; i < 4; ++i) {
    chart.AddColumn({3000 + 480 * i, HeatColours[i], 44 + i, legend.captions[i], legend.toolTips[i]},
                    stages[i]);
  }
  chart.AddNote(73, kind, 3360);
}

// Two stages, whose second sections come on with the first.
ColumnStages InSections(const std::optional<Stage>& low, const std::optional<Stage>& high, bool twoSections) {
  if (twoSections) return {low, low, high, high};
  return {low, std::nullopt, high, std::nullopt};
}

// The heat board brings a second section of each stage; from software 5.00, two more stages.
DiagramFrame GasOrElectricFrame(const StagedUnit& unit) {
  const bool gas = unit.code == "TGx", board = HasBoard(unit.type, HeatBoard);
  const bool numbered = IsFrom(unit.address, FirstWith::FourStages);
  const int stages = unit.Compressors() == 0 ? 0 : board && numbered ? 4 : 2;
  SensorChart chart(Side::Heating, unit, (gas ? GasHeating : ElectricHeating).First(stages));
  const char* kind = gas ? "Gas Heat" : "Electric Heat";
  if (numbered) {
    AddHeatColumns(chart, NumberedLegend,
                   {chart.StageAt(0), chart.StageAt(1), chart.StageAt(2), chart.StageAt(3)}, kind);
  } else {
    AddHeatColumns(chart, gas ? GasLegend : ElectricLegend,
                   InSections(chart.StageAt(0), chart.StageAt(1), board), kind);
  }
  chart.AddValues(true);
  return chart.Frame();
}

// All compressors are the first stage; electric heat is the second and the third.
DiagramFrame HeatPumpFrame(const StagedUnit& unit) {
  SensorChart chart(Side::Heating, unit, HeatPumpHeating.First(unit.Compressors() == 0 ? 0 : 3));
  const int compressors = unit.Compressors() <= 2 ? unit.Compressors() : 0;  // more have no columns
  const auto pump = [&](int number) { return number <= compressors ? chart.StageAt(0) : std::nullopt; };
  chart.AddColumn({1920, HeatPumpColours[0], 42, "C1", "Compressor 1"}, pump(1));
  chart.AddColumn({2160, HeatPumpColours[1], 43, "C2", "Compressor 2"}, pump(2));
  chart.AddNote(49, "Compressors", 1680);

  std::optional<Stage> second = chart.StageAt(1);
  if (second && compressors == 0) second->latch = 0;  // it is latched only behind a compressor
  const bool twoSections = unit.type == 85 || unit.type == 93;
  AddHeatColumns(chart, ElectricLegend, InSections(second, chart.StageAt(2), twoSections), "Electric Heat");
  chart.AddValues(true);
  return chart.Frame();
}

QList<DiagramText> Changeover(const StagedUnit& unit, OrvaNumber number, const QString& title, int left) {
  const ShownSetting shown = ShownDifference({number, unit.Value(number)}, 2);
  return {{LabelName(65), title, {left, 7320}},
          {"lblAutochangeoverDeadband", shown.text, {6480, 7320}, shown.toolTip}};
}

}  // namespace

QList<int> RooftopSensorBlocks(const StagedUnit& unit) {
  constexpr int CoolingBlock = 4, System1Block = 6;
  QList<int> blocks = {System1Block, CoolingBlock};
  if (unit.Compressors() > 0) blocks << HeatingBlockOf(unit.type);
  return blocks;
}

// Without a compressor both charts stay empty.
Diagram RooftopSensorDiagram(const StagedUnit& unit) {
  Diagram diagram{
      {RooftopCoolingFrame(unit), unit.IsHeatPump() ? HeatPumpFrame(unit) : GasOrElectricFrame(unit)}};
  if (unit.Compressors() > 0)
    diagram.texts = Changeover(unit, RooftopChangeover, "Min. Autochangeover Deadband", 3960);
  if (!unit.HasSent(RooftopSensorBlocks(unit))) diagram.RemoveBars();
  return diagram;
}

Diagram NTCSensorDiagram(const StagedUnit& unit) {
  SensorChart cooling(Side::Cooling, unit, NTCCooling.First(unit.Compressors()));
  for (int i = 0; i < 3; ++i) cooling.AddCompressorColumn(i, CompressorSpacing, cooling.StageAt(i), 'Y');
  cooling.AddValues(false);

  SensorChart heating(Side::Heating, unit, NTCHeating.First(unit.ThermostatHeatStages()));
  heating.AddColumn({1920, HeatPumpColours[0], 42, "Y1/W1", "Compressor 1"}, heating.StageAt(0));
  heating.AddColumn({3000, HeatColours[0], 44, "W1/W2", "Gas Heat 1 Low Fire"}, heating.StageAt(1));
  heating.AddValues(false);
  Diagram diagram{{cooling.Frame(), heating.Frame()},
                  Changeover(unit, NTCChangeover, "Autochangeover Deadband:", 4320)};
  if (!unit.HasSent({BlockA1, BlockA2})) diagram.RemoveBars();
  return diagram;
}
