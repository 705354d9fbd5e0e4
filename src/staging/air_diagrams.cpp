// Discharge air control and fresh-air tempering: all stages share one differential, and come on one after the
// other, that far apart.
#include "core/status_accessors.h"
#include "staging/chart.h"
#include "staging/diagrams.h"

namespace {

struct AirChart {
  Side side;
  const char* name;  // of the set point
  OrvaNumber occupiedSetpoint, unoccupiedSetpoint, deadband, differential, stageUp, stageDown;
  std::optional<OrvaNumber> minimumCycle = {};
};

constexpr OrvaNumber A4(int index) { return {BlockA4, index}; }

// clang-format off
constexpr AirChart
    //                                         set points        deadband differ.  up       down     cycle
    DischargeCooling   {Side::Cooling, "DACC", {7, 16}, {7, 17}, {7, 18}, {7, 21}, {7, 19}, {7, 20}},
    DischargeHeating   {Side::Heating, "DACH", {7, 10}, {7, 11}, {7, 12}, {7, 15}, {7, 13}, {7, 14}},
    NTCDischargeCooling{Side::Cooling, "DACC", A4(13),  A4(13),  A4(14),  A4(17),  A4(15),  A4(16)},
    NTCDischargeHeating{Side::Heating, "DACH", A4(8),   A4(8),   A4(9),   A4(12),  A4(10),  A4(11)},
    FreshAirCooling    {Side::Cooling, "FAC",  {7, 6},  {7, 6},  {7, 7},  {7, 9},  {7, 19}, {7, 20}, {{7, 8}}},
    FreshAirHeating    {Side::Heating, "FAH",  {6, 20}, {6, 20}, {6, 21}, {7, 1},  {7, 13}, {7, 14}, {{6, 22}}};
// clang-format on
constexpr OrvaNumber AutoChangeoverDelay{7, 5};

constexpr double DegreesInStep = 10;
constexpr int ColumnSpacing = 600;

StagingSetting Whole(const StagedUnit& unit, OrvaNumber number) {
  return Rounded({number, unit.Value(number, LetterReading::PulledOntoLimits)});
}

// Not all that have the heat board.
int HeatStages(const StagedUnit& unit) {
  static const QList<int> fourStages = {53, 54, 55, 60, 63, 68, 69, 71, 76, 77, 78, 79};
  if (unit.code == "THx") return 1;
  return fourStages.contains(unit.type) ? 4 : 2;
}

void AddColumns(Chart& chart, const AirChart& design, const StagedUnit& unit) {
  static constexpr const char* Fires[] = {"Gas Heat 1 Low Fire", "Gas Heat 2 Low Fire",
                                          "Gas Heat 1 High Fire", "Gas Heat 2 High Fire"};
  const bool cooling = design.side == Side::Cooling;
  const int stages = cooling ? unit.Compressors() : HeatStages(unit);
  const std::optional<double> apart = Whole(unit, design.differential).value;
  for (int i = 0; i < 4; ++i) {
    std::optional<Stage> stage;
    if (i < stages && (apart || i == 0)) stage = {i * apart.value_or(0), Whole(unit, design.deadband).value};
    if (cooling) {
      chart.AddCompressorColumn(i, ColumnSpacing, stage);
    } else {
      chart.AddColumn({2040 + i * ColumnSpacing, HeatColours[i], 42 + i, QString("H%1").arg(i + 1), Fires[i]},
                      stage);
    }
  }
  const bool electric = unit.code == "TCx" || unit.code == "THx" || unit.code == "EHT";
  if (!cooling) chart.AddNote(46, electric ? "Electric Heat" : "Gas Heat", 2760);
}

void AddValues(Chart& chart, const AirChart& design, const StagedUnit& unit) {
  const bool cooling = design.side == Side::Cooling;
  const int label = cooling ? 49 : 53;
  const QString side = chart.SideName(), name = "lbl" + side;
  const auto degrees = [&](OrvaNumber number) { return ShownDifference(Whole(unit, number), 0); };
  const auto seconds = [&](OrvaNumber number) { return ShownTime(Whole(unit, number), "secs"); };
  chart.AddValue(0, DegreesPlace, label, side + " Deadband:", name + "Deadband", degrees(design.deadband));
  chart.AddValue(1, DegreesPlace, label + 1, "Differential", name + "Diff1", degrees(design.differential));
  chart.AddValue(0, StageDownPlace, label + 2, "Stage-down Timer", name + "StageDownTimer",
                 seconds(design.stageDown));
  chart.AddValue(1, TimerPlace, label + 3, "Stage-up Timer", name + "StageUpTimer2", seconds(design.stageUp));
  if (!design.minimumCycle) return;
  chart.AddValue(2, TimerPlace, cooling ? 58 : 59, "Min. Cyle Time",
                 QString("lbl%1MinCycleTime").arg(design.name),
                 ShownTime(Whole(unit, *design.minimumCycle), "mins"));
}

DiagramFrame FrameOf(const AirChart& design, const StagedUnit& unit) {
  const bool cooling = design.side == Side::Cooling;
  const QString name = design.name;
  const OrvaNumber number = IsOccupied(unit.address) ? design.occupiedSetpoint : design.unoccupiedSetpoint;
  ShownSetting setpoint = ShownSetpoint(name + "_SP-", Whole(unit, number));
  if (setpoint.text.isEmpty()) setpoint.text = name + " Setpoint";

  const QRect place(cooling ? 120 : 5280, 480, 5055, design.minimumCycle ? 6375 : 6255);
  Chart chart(design.side, place, DegreesInStep, setpoint, cooling ? 47 : 48);
  AddColumns(chart, design, unit);
  AddValues(chart, design, unit);
  return chart.Frame();
}

}  // namespace

Diagram DischargeAirDiagram(const StagedUnit& unit) {
  Diagram diagram{{FrameOf(unit.IsThermostat() ? NTCDischargeCooling : DischargeCooling, unit)}};
  if (unit.IsHeatPump()) {
    diagram.texts << DiagramText{
        .name = "Label1",
        .caption = "Discharge air control staging is not available for heat pump unit. ",
        .place = {7200, 1800},
        .lettering = {.bold = true},
        .wrapWidth = 2655};
  } else {
    diagram.frames << FrameOf(unit.IsThermostat() ? NTCDischargeHeating : DischargeHeating, unit);
  }
  return diagram;
}

Diagram FreshAirDiagram(const StagedUnit& unit) {
  const ShownSetting delay = ShownTime(Whole(unit, AutoChangeoverDelay), "mins");
  Diagram diagram{{FrameOf(FreshAirCooling, unit), FrameOf(FreshAirHeating, unit)},
                  {{LabelName(57), "Auto-Changeover Delay", {3840, 6960}},
                   {"lblAutoChangeoverDelay", delay.text, {5640, 6960}, delay.toolTip}}};
  if (!unit.HasSent({FreshAirCooling.deadband.block, FreshAirHeating.deadband.block})) diagram.RemoveBars();
  return diagram;
}
